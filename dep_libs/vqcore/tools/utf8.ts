/**
 * The wire's UTF-8 is made per UTF-16 unit: each half of a surrogate pair becomes three bytes of its own. The reader also
 * takes the usual form of four bytes.
 */
export function unicodeToUtf8(text: string): Uint8Array<ArrayBuffer> {
    const out = new Uint8Array(text.length * 3);
    let n = 0;
    for (let i = 0; i < text.length; i++) {
        const u = text.charCodeAt(i);
        if (u <= 0x7f) {
            out[n++] = u;
        } else if (u <= 0x7ff) {
            out[n++] = 0xc0 | (u >> 6);
            out[n++] = 0x80 | (u & 63);
        } else {
            out[n++] = 0xe0 | (u >> 12);
            out[n++] = 0x80 | ((u >> 6) & 63);
            out[n++] = 0x80 | (u & 63);
        }
    }
    return out.subarray(0, n);
}

/** Names are one line, whatever somebody has pasted. */
export const asOneLine = (typed: string): string => typed.replace(/\s*[\r\n\u2028\u2029]\s*/g, ' ');

/** What nobody sees in a text, such as marks of direction; behind an emoji it belongs to that. */
const HIDDEN = /(\p{Emoji}[\ufe0f\u200d]+)|\p{Default_Ignorable_Code_Point}/gu;
/** By hidden marks one name could look like another: nobody sends, judges or reads a text with them. */
export const withoutHiddenMarks = (text: string): string => text.replace(HIDDEN, '$1');

/** Text from a byte on, up to the first zero byte. Broken sequences give some text, never an error. */
export function binayUtf8ToString(bytes: Uint8Array, start = 0, end = bytes.length): string {
    const units: number[] = [];
    let i = start;
    const more = () => (i < end ? bytes[i++] & 63 : (i++, 0));
    while (i < end) {
        const b = bytes[i++];
        if (b === 0) break;
        if (b < 0xc0) {
            units.push(b);
        } else if (b < 0xe0) {
            units.push(((b & 31) << 6) | more());
        } else if (b < 0xf0) {
            units.push(((b & 15) << 12) | (more() << 6) | more());
        } else if (b < 0xf8) {
            const point = ((b & 7) << 18) | (more() << 12) | (more() << 6) | more();
            if (point >= 0x10000 && point <= 0x10ffff) units.push(0xd800 | ((point - 0x10000) >> 10), 0xdc00 | (point & 0x3ff));
            else units.push(point & 0xffff);
        } else {
            // Lead bytes that no text has: five or six bytes, of which the last sixteen bits count.
            const count = b < 0xfc ? 4 : 5;
            let unit = 0;
            for (let k = 0; k < count; k++) unit = (unit << 6) | more();
            units.push(unit & 0xffff);
        }
    }
    let text = '';
    for (let k = 0; k < units.length; k += 8192) text += String.fromCharCode(...units.slice(k, k + 8192));
    return text;
}
