import { shape } from '../icons';
import { at, C, dot, oval, path, rect, stroke, svg, word, type Tone } from '../pen';
import type { Art } from '../recipes';

const [W, H] = [652, 138];

/** A heap of premium money that grows with the package: stones in rows, later a chest among them. */
function heap(size: number): string {
    const rows = Math.min(4, 1 + Math.floor(size / 2)),
        tones: Tone[] = ['blue', 'violet', 'pink', 'gold'];
    const stones: string[] = [];
    for (let row = rows; row > 0; row--)
        for (let i = 0; i < row + (size % 2); i++) {
            const width = row + (size % 2);
            stones.push(at((i - (width - 1) / 2) * 27, 28 - (rows - row) * 19, shape('diamond', tones[(i + row) % Math.min(4, 1 + Math.floor(size / 2))]), 0.56));
        }
    const chest = size > 5 ? at(0, 6, shape('chest', size > 6 ? 'gold' : 'red'), 1.15) : '';
    return svg(
        150,
        110,
        oval(75, 94, 62, 10, C.line, "opacity='.18'") + oval(75, 56, 58, 46, C.gold1, "opacity='.55' filter='url(#blur10)'") + at(75, 56, chest + stones.join('')),
    );
}

function banner(tone: string, sign: string): string {
    const rays = Array.from({ length: 12 }, (_, i) => at(0, 0, path('M0 0 L-26 -230 H26Z', '#ffffff', "opacity='.1'"), 1, i * 30)).join('');
    return svg(
        W,
        H,
        `<clipPath id='c'>${rect(2, 2, W - 4, H - 4, 16, '#000')}</clipPath><g clip-path='url(#c)'>` +
            rect(0, 0, W, H, 0, `url(#${tone})`) +
            rect(0, 0, W, H, 0, C.night1, "opacity='.28'") +
            at(440, 76, rays) +
            at(440, 74, sign, 1.35) +
            [20, 90, 300, 350, 610].map((x, i) => dot(x, 24 + ((i * 37) % 90), 3, C.gold1, "opacity='.7'")).join('') +
            '</g>' +
            rect(2, 2, W - 4, H - 4, 16, 'none', stroke(C.gold3, 3)),
    );
}

const corner = (text: string) =>
    svg(86, 50, path('M3 3 H83 L74 24 L83 45 H3Z', 'url(#btnRed)', stroke(C.red3, 2.5)) + word(text, 22, 38, 32, '#ffffff', C.red3, 3));

export default {
    sheet: () => ({
        ...Object.fromEntries([1, 2, 3, 4, 5, 6, 9, 10].map((id, i) => [`recharge_${id}_png`, heap(i)])),
        recharge_double_png: corner('雙倍'),
        recharge_times_png: corner('五倍'),
        recharge_best_png: corner('推薦'),
    }),
    singles: () => ({
        recharge_first_png: banner('btnRed', at(-34, 6, shape('chest', 'gold')) + at(34, 14, shape('diamond', 'pink'), 0.8)),
        recharge_daily_png: banner('blue', shape('box', 'red') + at(52, 16, shape('diamond', 'blue'), 0.6)),
        recharge_weekly_png: banner('jade', shape('chest', 'green') + at(56, 16, shape('diamond', 'violet'), 0.6)),
        recharge_monthly_png: banner('violet', shape('chest', 'violet') + at(56, 16, shape('diamond', 'gold'), 0.6)),
        recharge_material_png: banner('wood', at(-30, 0, shape('stone', 'blue')) + at(34, 8, shape('orb', 'orange'), 0.9)),
    }),
} satisfies Art;
