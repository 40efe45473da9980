import { animsOf, fade, sparkle, times, type Effect } from '../effects';
import { shape } from '../icons';
import { at, C, dot, oval, path, rect, stroke, svg, word } from '../pen';
import type { Art } from '../recipes';

const twinkle = (x: number, y: number, size: number) => at(x, y, path('M0 -10 Q1 -1 10 0 Q1 1 0 10 Q-1 1 -10 0 Q-1 -1 0 -10Z', C.gold1), size);
const rays = (x: number, y: number, reach: number) => Array.from({ length: 12 }, (_, i) => at(x, y, path(`M0 0 L-20 ${-reach} H20Z`, C.gold1, "opacity='.13'"), 1, i * 30)).join('');

/** A night sky in a gold rim, with light from a point. */
const niche = (w: number, h: number, lightY: number, body: string) => svg(w, h, `<clipPath id='niche'>${rect(3, 3, w - 6, h - 6, 18, '#000')}</clipPath>`
    + `<g clip-path='url(#niche)'>${rect(0, 0, w, h, 0, 'url(#night)')}${rays(w / 2, lightY, w * .62)}${dot(w / 2, lightY, 90, C.gold2, "opacity='.4' filter='url(#blur10)'")}`
    + [[.1, .2, 1], [.2, .7, .7], [.84, .25, 1.3], [.92, .6, .8], [.72, .1, .6], [.3, .12, .8]].map(([x, y, size]) => twinkle(x * w, y * h, size)).join('') + `${body}</g>`
    + rect(3, 3, w - 6, h - 6, 18, 'none', stroke(C.gold2, 4)));

const heap = (name: string, tone: Parameters<typeof shape>[1], places: number[][]) => places.map(([x, y, size, turn]) => at(x, y, shape(name, tone), size, turn)).join('');

const bowl = () => niche(520, 264, 86, heap('coin', 'gold', [[92, 232, .7, -10], [138, 240, .6, 20], [424, 230, .7, 12], [380, 242, .55, -20]])
    + rect(204, 228, 112, 22, 8, 'url(#goldDeep)', stroke(C.line, 4)) + path('M140 150 Q146 234 260 236 Q374 234 380 150Z', 'url(#t-red)', stroke(C.line, 4))
    + rect(126, 136, 268, 28, 14, 'url(#gold)', stroke(C.line, 4)) + at(260, 198, rect(-18, -18, 36, 36, 5, 'url(#gold)', stroke(C.line, 3)), 1, 45) + dot(260, 198, 7, C.jade2));

const stage = () => niche(632, 448, 260, oval(316, 404, 190, 34, C.gold3, stroke(C.line, 4)) + oval(316, 386, 190, 34, 'url(#gold)', stroke(C.line, 4)) + oval(316, 382, 150, 23, 'url(#t-red)')
    + heap('chest', 'red', [[76, 392, 1.2, -8]]) + heap('diamond', 'blue', [[140, 420, .55, 14], [506, 424, .5, -16]]));

const title = (text: string) => svg(400, 84, path('M4 22 H60 V78 H4 L24 50Z M396 22 H340 V78 H396 L376 50Z', C.red3, stroke(C.line, 3))
    + rect(40, 6, 320, 64, 12, 'url(#btnRed)', stroke(C.line, 3.5)) + word(text, 40, 200, 53, 'url(#gold)', C.line, 7));

const seal = () => svg(130, 130, at(65, 65, [0, 30, 60].map(turn => at(0, 0, rect(-44, -44, 88, 88, 8, C.red2, stroke(C.gold1, 3)), 1, turn)).join('') + dot(0, 0, 46, 'url(#btnRed)')
    + word('全額', 32, 0, -4, '#fff', C.red3, 6) + word('返還', 32, 0, 30, C.gold1, C.red3, 6), 1, -12));

const pile = (places: number[][]) => svg(170, 134, oval(85, 118, 66, 10, C.line, "opacity='.18'") + dot(85, 70, 46, '#d9a4ff', "opacity='.6' filter='url(#blur10)'") + heap('diamond', 'violet', places));

const hammer = () => svg(160, 160, oval(80, 148, 60, 8, C.line, "opacity='.2'") + rect(22, 124, 92, 22, 8, 'url(#wood)', stroke(C.line, 4)) + rect(32, 112, 72, 16, 6, 'url(#gold)', stroke(C.line, 4))
    + at(66, 58, rect(10, -8, 92, 16, 8, 'url(#t-brown)', stroke(C.line, 4)) + rect(-22, -36, 44, 72, 10, 'url(#t-red)', stroke(C.line, 4))
    + [-42, 28].map(y => rect(-26, y, 52, 14, 6, 'url(#gold)', stroke(C.line, 4))).join(''), 1, 24) + twinkle(18, 92, 1.2) + twinkle(126, 34, 1));

/** Sparks that rise on both sides of the showpiece. */
const sparks: Effect = { count: 16, rate: 8, room: [200, 140, 200, 140], draw: t => times(8, i => {
    const age = (t + i * 3 / 8) % 1;
    return fade(Math.sin(age * Math.PI), sparkle((i % 2 ? 1 : -1) * (100 + i * 11), 120 - 240 * age, 9 + i % 3 * 3, C.gold1));
}) };

export default {
    sheet: () => ({
        treasure_bowl_png: bowl(),
        auction_hammer_png: hammer(),
        zero_stage_png: stage(),
        refund_png: seal(),
        ...Object.fromEntries(['初見好物', '相識好物', '同行好物', '並肩好物'].map((text, i) => [`free_${i + 1}_png`, title(text)])),
        gift_pile_1_png: pile([[85, 76, 1.2, 0]]),
        gift_pile_2_png: pile([[48, 90, .8, -18], [122, 90, .8, 18], [85, 72, 1.2, 0]]),
        gift_pile_3_png: pile([[56, 48, .75, -14], [114, 48, .75, 14], [34, 94, .75, -24], [136, 94, .75, 24], [85, 80, 1.25, 0]]),
    }),
    anims: () => animsOf({ '0yuangou': sparks }),
} satisfies Art;
