import { shape } from '../icons';
import { at, C, dot, oval, path, rect, stroke, svg, word, type Tone } from '../pen';
import type { Art } from '../recipes';

const PRIVILEGE_CARDS: [id: number, tone: Tone, sign: Parameters<typeof shape>[0], signTone: Tone][] = [
    [1, 'blue', 'scroll', 'gold'],
    [4, 'red', 'diamond', 'gold'],
    [101, 'green', 'potion', 'blue'],
    [102, 'blue', 'chest', 'red'],
    [103, 'red', 'gem', 'gold'],
    [104, 'orange', 'egg', 'green'],
    [105, 'violet', 'egg', 'blue'],
];
const [W, H] = [652, 138];

/** A heap of premium money that grows with the package: stones in rows. */
function heap(size: number): string {
    const rows = Math.min(4, 1 + Math.floor(size / 2));
    const stones: string[] = [];
    for (let row = rows; row > 0; row--)
        for (let i = 0; i < row + (size % 2); i++) {
            const width = row + (size % 2);
            stones.push(at((i - (width - 1) / 2) * 27, 28 - (rows - row) * 19, shape('diamond', 'blue'), 0.56));
        }
    return svg(
        150,
        110,
        oval(75, 94, 62, 10, C.line, "opacity='.18'") + oval(75, 56, 58, 46, C.gold1, "opacity='.55' filter='url(#blur10)'") + at(75, 56, stones.join('')),
    );
}

function banner(tone: string, sign: string): string {
    const rays = Array.from({ length: 12 }, (_, i) => at(0, 0, path('M0 0 L-26 -230 H26Z', 'url(#ray)'), 1, i * 30)).join('');
    return svg(
        W,
        H,
        `<radialGradient id='ray' gradientUnits='userSpaceOnUse' cx='0' cy='0' r='225'><stop offset='.4' stop-color='#fff' stop-opacity='.12'/><stop offset='1' stop-color='#fff' stop-opacity='0'/></radialGradient>` +
            `<clipPath id='c'>${rect(2, 2, W - 4, H - 4, 16, '#000')}</clipPath><g clip-path='url(#c)'>` +
            rect(0, 0, W, H, 0, `url(#${tone})`) +
            rect(0, 0, W, H, 0, C.night1, "fill-opacity='.28'") +
            at(440, 76, rays) +
            at(440, 74, sign, 1.35) +
            [20, 90, 300, 350, 610].map((x, i) => dot(x, 24 + ((i * 37) % 90), 3, C.gold1, "fill-opacity='.7'")).join('') +
            '</g>' +
            rect(2, 2, W - 4, H - 4, 16, 'none', stroke(C.gold3, 3)),
    );
}

/** A card of the welfare hall, 240 by 312. */
const card = (tone: Tone, sign: string) =>
    svg(
        240,
        312,
        rect(6, 6, 228, 300, 20, 'url(#gold)', `${stroke(C.gold3, 4)} filter='url(#drop)'`) +
            rect(20, 20, 200, 272, 14, `url(#t-${tone})`, stroke(C.gold3, 3)) +
            oval(120, 146, 80, 80, '#ffffff', "opacity='.35' filter='url(#blur10)'") +
            path('M120 44 L210 146 L120 248 L30 146Z', 'none', stroke('#ffffff', 3, 0.5)) +
            at(120, 146, sign, 1.7) +
            [44, 196].flatMap(x => [44, 268].map(y => dot(x, y, 7, 'url(#gold)', stroke(C.gold3, 2)))).join(''),
    );

const corner = (text: string) =>
    svg(86, 50, path('M3 3 H83 L74 24 L83 45 H3Z', 'url(#btnRed)', stroke(C.red3, 2.5)) + word(text, 26, 39, 33.5, '#ffffff', C.red3, 3));

export default {
    sheet: () => ({
        ...Object.fromEntries([1, 2, 3, 4, 5, 6, 9, 10].map((id, i) => [`recharge_${id}_png`, heap(i)])),
        recharge_double_png: corner('雙倍'),
        recharge_times_png: corner('五倍'),
        recharge_best_png: corner('推薦'),
    }),
    singles: () => ({
        recharge_card_month_png: card('violet', shape('diamond', 'gold')),
        recharge_card_week_png: card('green', shape('chest', 'gold')),
        recharge_card_pet_png: card('pink', shape('egg', 'orange')),
        ...Object.fromEntries(
            PRIVILEGE_CARDS.map(([id, tone, sign, signTone]) => [`card_${id}_png`, card(tone, shape(sign, signTone))]),
        ),
        recharge_first_png: banner('btnRed', at(-34, 6, shape('chest', 'gold')) + at(34, 14, shape('diamond', 'pink'), 0.8)),
        recharge_supreme_png: banner('btnRed', at(-38, 4, shape('chest', 'gold'))),
        recharge_daily_png: banner('blue', shape('box', 'red') + at(52, 16, shape('diamond', 'blue'), 0.6)),
        recharge_weekly_png: banner('jade', shape('chest', 'green') + at(56, 16, shape('diamond', 'violet'), 0.6)),
        recharge_monthly_png: banner('violet', shape('chest', 'violet') + at(56, 16, shape('diamond', 'gold'), 0.6)),
        recharge_material_png: banner('wood', at(-30, 0, shape('stone', 'blue')) + at(34, 8, shape('orb', 'orange'), 0.9)),
    }),
} satisfies Art;
