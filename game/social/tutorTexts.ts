/** Text of a tutor request's result code. @stub social */
export function GetTutorErrorTxt(_code: number): string {
    return '';
}
