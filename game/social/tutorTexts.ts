/** Text of a tutor request's result code. */
export function GetTutorErrorTxt(_code: number): string {
    return '';
}
