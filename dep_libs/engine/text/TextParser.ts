import { toColor, type TextRun, type TextStyle } from './TextStyle';

const ATTRIBUTES = /([\w-]+)\s*=\s*("[^"<]*"|'[^'<]*'|[^\s"'<>]+)/g;
const TAG = /<(\/?)(font|a|b|i|u|br)((?:\s+[\w-]+\s*=\s*(?:"[^"<]*"|'[^'<]*'|[^\s"'<>]+))*)\s*\/?>/giy;
const ENTITIES: Record<string, string> = { lt: '<', gt: '>', amp: '&', quot: '"', apos: "'", nbsp: '\u00A0' };

/** Players' words reach this parser too, and a letter of any size would stop the page. */
const MAX_SIZE = 100,
    MAX_STROKE = 10;

/** What a player typed (a name, a chat line, a title) as it stands, for use inside a text with markup. */
export function escapeMarkup(typed: string): string {
    return typed.replace(/&/g, '&amp;').replace(/</g, '&lt;');
}

/** A part of a text with markup in a colour of its own. */
export const coloured = (color: number, text: string | number): string => `<font color=${color}>${text}</font>`;

/**
 * Reads marked-up text: `font` with color, size, stroke, strokecolor, href and target; `a`, `b`, `i`, `u` and `br`. Texts
 * come from tables and players, so whatever is no such tag is shown as it stands.
 */
export class TextParser {
    private static one: TextParser | undefined;

    static get Ins(): TextParser {
        return (TextParser.one ??= new TextParser());
    }

    parse(markup: string): TextRun[] {
        const runs: TextRun[] = [],
            open: { tag: string; style: TextStyle }[] = [];
        let text = '',
            from = 0;
        const style = () => open[open.length - 1]?.style;
        const endRun = () => {
            if (!text) return;
            const s = style();
            runs.push(s && Object.keys(s).length ? { text, style: s } : { text });
            text = '';
        };
        markup = String(markup ?? '');
        for (let at = markup.indexOf('<'); at >= 0; at = markup.indexOf('<', at)) {
            TAG.lastIndex = at;
            const found = TAG.exec(markup);
            if (!found) {
                at++;
                continue;
            }
            text += decode(markup.slice(from, at));
            from = at += found[0].length;
            const tag = found[2]!.toLowerCase();
            if (tag === 'br') {
                text += '\n';
                continue;
            }
            const last = found[1] ? open.findLastIndex(o => o.tag === tag) : open.length;
            if (last < 0) continue;
            endRun();
            if (found[1]) open.length = last;
            else open.push({ tag, style: { ...style(), ...readStyle(tag, found[3]!) } });
        }
        text += decode(markup.slice(from));
        endRun();
        return runs;
    }

    /** The text without its markup. */
    plainText(markup: string): string {
        return this.parse(markup)
            .map(r => r.text)
            .join('');
    }
}

function readStyle(tag: string, attributes: string): TextStyle {
    const style: TextStyle = tag === 'b' ? { bold: true } : tag === 'i' ? { italic: true } : tag === 'u' ? { underline: true } : {};
    for (const [, name, raw] of attributes.matchAll(ATTRIBUTES)) {
        const value = decode(raw!.replace(/^(["'])(.*)\1$/s, '$2')),
            color = toColor(value);
        switch (name!.toLowerCase()) {
            case 'color':
                if (!isNaN(color)) style.textColor = color;
                break;
            case 'strokecolor':
                if (!isNaN(color)) style.strokeColor = color;
                break;
            case 'size':
                if (Number(value) > 0) style.size = Math.min(Number(value), MAX_SIZE);
                break;
            case 'stroke':
                if (Number(value) >= 0) style.stroke = Math.min(Number(value), MAX_STROKE);
                break;
            case 'href':
                style.href = value;
                break;
            case 'target':
                style.target = value;
                break;
        }
    }
    return style;
}

function decode(text: string): string {
    if (!text.includes('&')) return text;
    return text.replace(/&(?:#(\d{1,7})|#x([\da-f]{1,6})|([a-z]+));/gi, (all, decimal, hex, name) => {
        if (name) return Object.hasOwn(ENTITIES, name.toLowerCase()) ? ENTITIES[name.toLowerCase()]! : all;
        const code = decimal ? Number(decimal) : parseInt(hex, 16);
        return code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : all;
    });
}
