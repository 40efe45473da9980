/** How a run of text looks; what is left out comes from the field that shows it. */
export interface TextStyle {
    textColor?: number;
    size?: number;
    /** Width of the outline around the letters; 0 draws none. */
    stroke?: number;
    strokeColor?: number;
    bold?: boolean;
    italic?: boolean;
    underline?: boolean;
    fontFamily?: string;
    /** "event:" and a word, which the field sends on a tap, or an address to open. */
    href?: string;
    target?: string;
    /** Resource key of a picture that stands in place of each letter, as high as a line. */
    picture?: string;
}

/** A piece of text with one look. */
export interface TextRun {
    text: string;
    style?: TextStyle;
}

/** A colour as code, skins and markup give it: a number, or a text in decimal, with 0x or with a hash sign; NaN for anything else. */
export function toColor(value: number | string | null | undefined): number {
    if (typeof value === 'number') return value;
    const text = String(value ?? '').trim();
    if (!text.startsWith('#')) return text ? Number(text) : NaN;
    const hex = text.length === 4 ? text.replace(/[^#]/g, '$&$&') : text;
    return /^#[\da-f]{6}$/i.test(hex) ? parseInt(hex.slice(1), 16) : NaN;
}

export function cssColor(color: number): string {
    return `#${(color & 0xffffff).toString(16).padStart(6, '0')}`;
}
