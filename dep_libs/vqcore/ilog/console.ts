export function Print(text: string): void {
    console.log(text);
}

export function PrintError(text: string): void {
    console.error(`error: ${text}`);
}
