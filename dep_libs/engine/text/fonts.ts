import type { TextStyle } from './TextStyle';

export interface FontFamily {
    /** Installed fonts, the best one first. */
    css: string;
    weight: number;
    /** Outline of the letters where a text names none, as a part of its size. */
    outline?: number;
    outlineColor?: number;
    /** Letters are lit from above: the text's colour below, a lighter one on top. */
    lit?: boolean;
}

const SANS = '"PingFang TC", "Noto Sans TC", "Noto Sans CJK TC", "Microsoft JhengHei", "Heiti TC", sans-serif';

/** Families that a text may name; any other name is taken as an installed font. */
export const fontFamilies: Record<string, FontFamily> = {
    sans: { css: SANS, weight: 400 },
    title: {
        css: '"Noto Serif TC", "Noto Serif CJK TC", "Source Han Serif TC", "Songti TC", "Microsoft JhengHei", serif',
        weight: 900,
        outline: 0.075,
        outlineColor: 0x2a1640,
        lit: true,
    },
};

/** A style with all gaps filled, ready to be measured and drawn. */
export interface TextLook {
    font: string;
    size: number;
    color: number;
    stroke: number;
    strokeColor: number;
    underline: boolean;
    lit: boolean;
    href: string;
    target: string;
    picture: string;
}

export function makeLook(base: TextStyle, own?: TextStyle): TextLook {
    const s = own ? { ...base, ...own } : base,
        name = s.fontFamily || 'sans';
    const family: FontFamily = Object.hasOwn(fontFamilies, name) ? fontFamilies[name]! : { css: `"${name}", ${SANS}`, weight: 400 };
    const size = s.size ?? 24;
    return {
        font: `${s.italic ? 'italic ' : ''}${s.bold ? Math.max(700, family.weight) : family.weight} ${size}px ${family.css}`,
        size,
        color: s.textColor ?? 0xffffff,
        stroke: s.stroke ?? Math.round((family.outline ?? 0) * size * 2) / 2,
        strokeColor: s.strokeColor ?? family.outlineColor ?? 0,
        underline: !!s.underline,
        lit: !!family.lit,
        href: s.href ?? '',
        target: s.target ?? '',
        picture: s.picture ?? '',
    };
}

/** Letters that take a full square. */
export function isWide(code: number): boolean {
    return code >= 0x2e80 && !(code >= 0xff61 && code <= 0xffdc);
}

const measured = new Map<string, Map<string, number>>();
let measuring: CanvasRenderingContext2D | null = null;

/** Side of a picture among letters. */
export function inlaySize({ size }: TextLook): number {
    return Math.round(size * 1.2);
}

/** Width of a line of text. Without a page a wide letter is as wide as the font is large, any other half of it. */
export function textWidth(text: string, look: TextLook): number {
    if (!text) return 0;
    if (look.picture) return text.length * inlaySize(look);
    if (typeof document === 'undefined') {
        let halves = 0;
        for (const c of text) halves += isWide(c.codePointAt(0)!) ? 2 : 1;
        return (halves * look.size) / 2;
    }
    let widths = measured.get(look.font);
    if (!widths) measured.set(look.font, (widths = new Map()));
    let width = widths.get(text);
    if (width === undefined) {
        if (widths.size > 3000) widths.clear();
        widths.set(text, (width = measureIn(look).measureText(text).width));
    }
    return width;
}

const baselines = new Map<string, number>();

/** Distance of the base line from the top of a line as the host itself sets text, in a form field for example. */
export function hostBaseline(font: string): number {
    let y = baselines.get(font);
    if (y === undefined) {
        // An empty block stands on the base line.
        const line = document.createElement('div'),
            block = document.createElement('span');
        line.style.cssText = `position:absolute;top:0;font:${font}`;
        block.style.display = 'inline-block';
        line.append('國', block);
        document.body.append(line);
        baselines.set(font, (y = block.getBoundingClientRect().bottom - line.getBoundingClientRect().top));
        line.remove();
    }
    return y;
}

function measureIn(look: TextLook): CanvasRenderingContext2D {
    measuring ??= newCanvas().getContext('2d')!;
    setFont(measuring, look);
    return measuring;
}

export function newCanvas(): HTMLCanvasElement {
    const canvas = document.createElement('canvas');
    canvas.lang = 'zh-Hant';
    canvas.width = canvas.height = 1;
    return canvas;
}

export function setFont(context: CanvasRenderingContext2D, look: TextLook): void {
    context.font = look.font;
    // Letters keep their distances at every scale.
    context.textRendering = 'geometricPrecision';
}
