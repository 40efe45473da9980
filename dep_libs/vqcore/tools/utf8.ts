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

/** Marks of direction, by which one name could look like another. */
const DIRECTIONS = /[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g;
export const withoutDirections = (text: string): string => text.replace(DIRECTIONS, '');

/** What nobody sees; but emoji, Arabic letters and those with marks may need a joiner or a variation selector behind them. */
const HIDDEN =
    /(\d\ufe0f\u20e3|(?!\p{DI})[\p{Extended_Pictographic}\p{Emoji_Modifier}\p{M}\p{Script=Arabic}][\u200c\u200d\ufe0f]+)|\p{DI}/gu;
/** By a hidden mark a name could pass for another that isn't allowed: nobody sends one, and texts are judged without them. */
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
