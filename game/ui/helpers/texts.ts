/** A text without its markup. */
export function getPlainText(text: string): string {
    return text.replace(/<[^>]*>/g, '');
}
