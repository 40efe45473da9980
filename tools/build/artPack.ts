import { renderAsync } from '@resvg/resvg-js';
import sharp from 'sharp';
import { inTurn } from './queue';

/** A picture to draw: its resource name and its SVG text. */
export interface Picture {
    name: string;
    svg: string;
    /** Middle that stretches: "x,y,width,height". */
    grid?: string;
    /** Keeps transparent edges: the nine-grid counts from them. */
    whole?: boolean;
}

/** Drawn pixels, RGBA. Transparent edges are cut off; `x`, `y` is where the rest sits in the source. */
export interface Pixels {
    data: Uint8Array;
    w: number;
    h: number;
    x: number;
    y: number;
    sourceW: number;
    sourceH: number;
}

export interface Sheet {
    w: number;
    h: number;
    data: Uint8Array;
}

/** Room around each part of a sheet. The nearest pixel repeats the part's edge, so that scaling blends nothing else in. */
const GAP = 2;
const MAX_SIDE = 2048;
const LARGE = 5e5;
const QUALITY = 87;
/** Grounds and backgrounds have few sharp edges, and lie behind everything. */
const BACKDROP_QUALITY = 82;
/** No eye follows the specks of a picture that changes ten times a second. */
const MOVING_QUALITY = 75;
/** How close a palette has to come, by the measure of its maker. */
const PALETTE_QUALITY = 95,
    MOVING_PALETTE_QUALITY = 80;
/** Mean square by which a palette may miss what shows: it has 256 colours, and some sheets need more. */
const PALETTE_ERROR = 20;
/** For words, and for the numbers of the fights. */
export const FONTS = [
    'resource/art/letters.otf',
    'node_modules/@expo-google-fonts/dela-gothic-one/400Regular/DelaGothicOne_400Regular.ttf',
];

/** Draws an SVG text. One unit is one pixel and one point of the stage: a phone's canvas is 720 to 860 pixels wide. */
export async function render({ name, svg, whole }: Picture): Promise<Pixels> {
    const words = svg.includes('<text');
    const font = { loadSystemFonts: false, fontFiles: words ? FONTS : [], defaultFontFamily: 'Dela Gothic One' };
    const image = await inTurn(() => renderAsync(svg, { font })).catch(error => {
        throw new Error(`${name}: ${(error as Error).message}`);
    });
    const { width, height, pixels } = image;
    return cut(pixels, width, height, whole ? { left: 0, top: 0, right: width - 1, bottom: height - 1 } : inked(pixels, width, height));
}

function inked(data: Uint8Array, w: number, h: number): { left: number; top: number; right: number; bottom: number } {
    let left = w,
        right = 0,
        top = h,
        bottom = 0;
    for (let y = 0; y < h; y++) {
        for (let x = 0; x < w; x++) {
            if (data[(y * w + x) * 4 + 3] < 3) continue;
            if (x < left) left = x;
            if (x > right) right = x;
            if (y < top) top = y;
            bottom = y;
        }
    }
    return left > right ? { left: 0, top: 0, right: 0, bottom: 0 } : { left, top, right, bottom };
}

/** Takes a part and turns the renderer's premultiplied colours into plain ones. */
function cut(from: Uint8Array, sourceW: number, sourceH: number, { left, top, right, bottom }: ReturnType<typeof inked>): Pixels {
    const w = right - left + 1,
        h = bottom - top + 1,
        data = new Uint8Array(w * h * 4);
    for (let y = 0, to = 0; y < h; y++) {
        for (let x = 0, at = ((y + top) * sourceW + left) * 4; x < w; x++, at += 4, to += 4) {
            const a = from[at + 3];
            if (!a) continue;
            data[to] = Math.min(255, Math.round((from[at] * 255) / a));
            data[to + 1] = Math.min(255, Math.round((from[at + 1] * 255) / a));
            data[to + 2] = Math.min(255, Math.round((from[at + 2] * 255) / a));
            data[to + 3] = a;
        }
    }
    return { data, w, h, x: left, y: top, sourceW, sourceH };
}

interface Place {
    x: number;
    y: number;
    sheet: number;
}

/** Places parts on sheets of a nearly square shape: the tallest first, each as high up as it fits. */
export function pack(parts: Pixels[]): { places: Place[]; sheets: Sheet[] } {
    const order = parts.map((_, i) => i).sort((a, b) => parts[b].h - parts[a].h || parts[b].w - parts[a].w || a - b);
    const area = parts.reduce((sum, p) => sum + (p.w + GAP) * (p.h + GAP), 0);
    const width = Math.min(MAX_SIDE, Math.max(Math.ceil(Math.sqrt(area * 1.04)), ...parts.map(p => p.w + GAP)) + GAP);
    const places: Place[] = [],
        sheets: Sheet[] = [];
    let left = order;
    while (left.length) {
        const sheet = sheets.length,
            next: number[] = [];
        let free = [{ x: GAP, y: GAP, w: width - GAP, h: MAX_SIDE - GAP }],
            height = 0,
            reach = 0;
        for (const i of left) {
            const w = parts[i].w + GAP,
                h = parts[i].h + GAP;
            const fits = free.filter(f => f.w >= w && f.h >= h);
            if (!fits.length) {
                next.push(i);
                continue;
            }
            const { x, y } = fits.reduce((best, f) => (f.y < best.y || (f.y === best.y && f.x < best.x) ? f : best));
            places[i] = { x, y, sheet };
            height = Math.max(height, y + h);
            reach = Math.max(reach, x + w);
            // What remains free are the largest rectangles around the new part, overlapping each other.
            free = free.flatMap(f =>
                x >= f.x + f.w || x + w <= f.x || y >= f.y + f.h || y + h <= f.y
                    ? [f]
                    : [
                          { ...f, w: x - f.x },
                          { ...f, h: y - f.y },
                          { ...f, x: x + w, w: f.x + f.w - x - w },
                          { ...f, y: y + h, h: f.y + f.h - y - h },
                      ].filter(r => r.w > 0 && r.h > 0),
            );
            free = free.filter(
                (a, n) =>
                    !free.some(
                        (b, m) =>
                            m !== n &&
                            a.x >= b.x &&
                            a.y >= b.y &&
                            a.x + a.w <= b.x + b.w &&
                            a.y + a.h <= b.y + b.h &&
                            (m < n || a.w !== b.w || a.h !== b.h),
                    ),
            );
        }
        if (next.length === left.length) throw new Error(`A picture is larger than ${MAX_SIDE} pixels`);
        const sheetW = Math.ceil(reach / 4) * 4,
            sheetH = Math.ceil(height / 4) * 4,
            data = new Uint8Array(sheetW * sheetH * 4);
        for (const i of left) if (places[i]?.sheet === sheet) place(parts[i], data, sheetW, places[i].x, places[i].y);
        sheets.push({ w: sheetW, h: sheetH, data });
        left = next;
    }
    return { places, sheets };
}

function place(part: Pixels, to: Uint8Array, toW: number, x: number, y: number): void {
    for (let row = -1; row <= part.h; row++) {
        const from = Math.min(Math.max(row, 0), part.h - 1) * part.w * 4;
        const at = ((y + row) * toW + x) * 4,
            end = at + part.w * 4;
        to.set(part.data.subarray(from, from + part.w * 4), at);
        to.copyWithin(at - 4, at, at + 4);
        to.copyWithin(end, end - 4, end);
    }
}

/**
 * Drawings have few colours: with a palette most are smaller than lossy ones, and their edges stay sharp. What shines and large grounds
 * are smaller the lossy way. Nine-grids are `exact`, since stretching shows every speck.
 */
export const encode = (sheet: Sheet, kind: 'exact' | 'moving' | 'any' = 'any'): Promise<Buffer> => inTurn(() => smallest(sheet, kind));

async function smallest({ data, w, h }: Sheet, kind: 'exact' | 'moving' | 'any'): Promise<Buffer> {
    const raw = { width: w, height: h, channels: 4 } as const,
        image = () => sharp(data, { raw });
    if (kind === 'exact') return image().webp({ nearLossless: true, quality: 60, effort: 4 }).toBuffer();
    const moves = kind === 'moving',
        isBackdrop = w * h > LARGE && data.every((value, i) => i % 4 < 3 || value === 255),
        quality = moves ? MOVING_QUALITY : isBackdrop ? BACKDROP_QUALITY : QUALITY,
        soft = await image()
            .webp({ quality, alphaQuality: moves ? 50 : 85, smartSubsample: true, effort: 4 })
            .toBuffer();
    if (isBackdrop) return soft;
    // Few colours do for most of what moves, but not for light that fades out.
    for (const colors of moves ? [MOVING_PALETTE_QUALITY, PALETTE_QUALITY] : [PALETTE_QUALITY]) {
        const drawn = await image().png({ palette: true, quality: colors }).toBuffer(),
            few = await sharp(drawn).ensureAlpha().raw().toBuffer(),
            flat = await sharp(few, { raw }).webp({ lossless: true, effort: 4 }).toBuffer();
        if (flat.length >= soft.length) break;
        if (errorOf(few, data) < PALETTE_ERROR) return flat;
    }
    return soft;
}

/** Mean square of the difference between two pictures, where they aren't clear. */
function errorOf(a: Uint8Array, b: Uint8Array): number {
    let sum = 0,
        count = 0;
    for (let i = 0; i < a.length; i += 4) {
        if (!a[i + 3] && !b[i + 3]) continue;
        count++;
        for (let c = i; c < i + 3; c++) sum += ((a[c] * a[i + 3] - b[c] * b[i + 3]) / 255) ** 2;
    }
    return sum / (count || 1);
}

/** A rectangle of a picture. */
export function crop({ data, w: fromW }: Sheet, x: number, y: number, w: number, h: number): Sheet {
    const part = new Uint8Array(w * h * 4);
    for (let row = 0, at = (y * fromW + x) * 4; row < h; row++, at += fromW * 4) part.set(data.subarray(at, at + w * 4), row * w * 4);
    return { w, h, data: part };
}

/** The page names its pictures with their format. */
export function encodeForPage({ data, w, h }: Sheet, format: 'jpg' | 'png'): Promise<Buffer> {
    const image = sharp(data, { raw: { width: w, height: h, channels: 4 } });
    return format === 'jpg'
        ? image.flatten().jpeg({ quality: 84, mozjpeg: true }).toBuffer()
        : image.png({ palette: true, quality: 92 }).toBuffer();
}
