import { isWide, textWidth, type TextLook } from './fonts';

export interface TextPiece {
    text: string;
    look: TextLook;
    x: number;
    width: number;
}

export interface TextLine {
    pieces: TextPiece[];
    width: number;
    y: number;
    height: number;
    /** From the line's top to the base line. */
    baseline: number;
}

export interface TextLayout {
    lines: TextLine[];
    width: number;
    height: number;
}

export interface LookedRun {
    text: string;
    look: TextLook;
}

/** What stays in one line: a word, or a letter with the marks that belong to it. */
interface Unit {
    parts: LookedRun[];
    width: number;
    /** Blanks after it, which may hang over the end of the line. */
    blank: number;
}

const CLOSING = /[\p{Pe}\p{Pf}\p{M}，。、；：！？．·…—～,.;:!?%‰℃°”’ーぁぃぅぇぉっゃゅょァィゥェォッャュョ々\u200D\uFE0F]/u;
const OPENING = /[\p{Ps}\p{Pi}“‘$￥¥#@]/u;

export function lineHeight(size: number): number {
    return Math.ceil(size * 1.2);
}

/** Sets the letters' square in the middle of the line. */
export function baselineOf(size: number): number {
    return lineHeight(size) / 2 + size * 0.38;
}

/** Breaks runs into lines of at most the given widths. */
export function layoutText(runs: LookedRun[], firstWidth: number, nextWidth: number, lineSpacing: number): TextLayout {
    const lines: TextLine[] = [];
    let parts: LookedRun[] = [],
        used = 0,
        limit = firstWidth,
        y = 0,
        width = 0;

    const endLine = (look: TextLook, wrapped: boolean) => {
        const last = parts[parts.length - 1];
        if (wrapped && last) last.text = last.text.trimEnd();
        const line: TextLine = { pieces: [], width: 0, y, height: 0, baseline: 0 };
        let below = 0;
        for (const p of parts.length ? parts : [{ text: '', look }]) {
            const w = textWidth(p.text, p.look),
                above = baselineOf(p.look.size);
            line.pieces.push({ text: p.text, look: p.look, x: line.width, width: w });
            line.width += w;
            line.baseline = Math.max(line.baseline, above);
            below = Math.max(below, lineHeight(p.look.size) - above);
        }
        line.height = Math.round(line.baseline + below);
        lines.push(line);
        width = Math.max(width, line.width);
        y += line.height + lineSpacing;
        parts = [];
        used = 0;
        limit = nextWidth;
    };

    const put = (unit: Unit) => {
        for (const p of unit.parts) {
            const last = parts[parts.length - 1];
            if (last?.look === p.look) last.text += p.text;
            else parts.push({ ...p });
        }
        used += unit.width + unit.blank;
    };

    const wrap = (paragraph: LookedRun[]) => {
        for (const unit of splitUnits(paragraph)) {
            const look = unit.parts[0]!.look;
            if (used + unit.width > limit && (used > 0 || limit < nextWidth)) endLine(look, true);
            if (unit.width <= limit) {
                put(unit);
                continue;
            }
            // Longer than a whole line: broken between letters.
            for (const p of unit.parts) {
                for (const c of p.text) {
                    const w = textWidth(c, p.look);
                    if (used > 0 && used + w > limit) endLine(p.look, true);
                    put({ parts: [{ text: c, look: p.look }], width: w, blank: 0 });
                }
            }
        }
    };

    let paragraph: LookedRun[] = [];
    const endParagraph = (look: TextLook) => {
        const whole = paragraph.reduce((w, p) => w + textWidth(p.text, p.look), 0);
        if (whole <= limit + 0.01) parts = paragraph;
        else wrap(paragraph);
        endLine(look, false);
        paragraph = [];
    };

    let look: TextLook | null = null;
    for (const run of runs) {
        look = run.look;
        const rows = run.text.split(/\r\n|\r|\n/);
        rows.forEach((text, i) => {
            if (i) endParagraph(run.look);
            if (text) paragraph.push({ text, look: run.look });
        });
    }
    if (look && (paragraph.length || lines.length)) endParagraph(look);
    return { lines, width: Math.ceil(Math.max(0, width - 0.01)), height: lines.length ? y - lineSpacing : 0 };
}

function splitUnits(paragraph: LookedRun[]): Unit[] {
    const units: Unit[] = [];
    let unit: Unit | null = null,
        before = '';
    for (const { text, look } of paragraph) {
        for (const c of text) {
            const blank = c === ' ' || c === '\t' || c === '\u3000';
            if (!unit || mayBreak(before, c, blank)) units.push((unit = { parts: [], width: 0, blank: 0 }));
            const last = unit.parts[unit.parts.length - 1];
            if (last?.look === look) last.text += c;
            else unit.parts.push({ text: c, look });
            if (blank) unit.blank += textWidth(c, look);
            before = c;
        }
    }
    for (const u of units) u.width = u.parts.reduce((w, p) => w + textWidth(p.text, p.look), 0) - u.blank;
    return units;
}

function mayBreak(before: string, next: string, nextIsBlank: boolean): boolean {
    if (nextIsBlank) return false;
    if (/\s/.test(before)) return true;
    if (CLOSING.test(next) || OPENING.test(before) || before === '\u200D') return false;
    return isWide(before.codePointAt(0)!) || isWide(next.codePointAt(0)!);
}
