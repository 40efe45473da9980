import { times } from '../effects';
import { shape } from '../icons';
import { at, C, canvas, dot, oval, path, stroke, svg } from '../pen';
import type { Art } from '../recipes';
import { lights, outburst, show, type Sprite } from '../shows';
import { framed, SEASONS, vista } from '../world/vistas';

/** It winds through the feet of the six passes. */
const ROAD = 'M-20 470 Q40 450 90 452 Q200 490 310 460 Q440 480 540 436 Q640 340 520 244 Q420 240 320 276 Q220 280 120 226 Q60 190 -20 200';

const road = () => framed(640, 520, vista(640, 520, SEASONS.spring, .7, .24)
    + path(ROAD, 'none', stroke('#a9783f', 54)) + path(ROAD, 'none', stroke('#ecd09a', 44)) + path(ROAD, 'none', `${stroke('#ffffff', 4, .7)} stroke-dasharray='4 18'`));

const fence = (y: number) => path(`M0 ${y - 22} H640 M0 ${y - 10} H640`, 'none', stroke('#fff6df', 5)) + times(22, i => path(`M${15 + 29 * i} ${y} v-34`, 'none', stroke('#fffaf0', 8)));
const pennants = () => path('M0 4 Q320 40 640 4', 'none', stroke('#7e451b', 2))
    + times(16, i => at(20 + 40 * i, 4 + 18 * (1 - ((i - 7.5) / 8) ** 2), path('M-10 0 H10 L0 20Z', ['#ff7d6b', '#ffd766', '#6fd0ff'][i % 3])));
const flowers = () => times(40, i => dot((i * 157 + 30) % 640, 220 + (i * 97) % 360, 3, ['#ffffff', '#ffdcea', '#ffe27a'][i % 3]));

const park = () => framed(640, 590, vista(640, 590, SEASONS.spring, .7, .27) + fence(196) + flowers() + pennants());

const pass = () => svg(130, 48, oval(65, 28, 60, 17, 'url(#t-brown)', stroke(C.line, 3)) + oval(65, 20, 60, 17, 'url(#t-paper)', stroke(C.line, 3)));
const passGlow = () => svg(170, 72, oval(85, 36, 76, 28, '#ffe27a', "opacity='.85'") + oval(85, 36, 80, 32, 'none', stroke('#ff9d2e', 4)));

const RUNG = 1;
const print = () => canvas(oval(0, 7, 12, 9, '#fffaf0', stroke('#f57fae', 3)) + times(4, i => at(-13.5 + i * 9, i % 3 ? -11 : -5, oval(0, 0, 4.6, 6, '#fffaf0', stroke('#f57fae', 2.6)))), [22, 22, 22, 20]);
/** A bell rings above a pet until it wakes; paw prints and hearts fly about, and flowers come down. Its middle is at 0, 0. */
const awoken = () => show(3, { ...lights('pink'), print: print(), heart: canvas(shape('heart'), [36, 36, 36, 36], .6), flower: canvas(shape('flower'), [36, 36, 36, 36], .6), bell: canvas(shape('bell'), [36, 36, 36, 36], 1.7) }, [
    ...[.2, .45, .7].map((from): Sprite => ({ picture: 'ring', add: true, y: -150, size: [[from, .2], [from + .6, 1.7, 'out']], alpha: [[0, 0], [from, 0], [from + .05, .9], [from + .6, 0]] })),
    { picture: 'bell', pivot: [.5, .1], y: -185, turn: [[0, 0], [.12, 28, 'both'], [.34, -28, 'both'], [.56, 26, 'both'], [.78, -22, 'both'], [RUNG, 0, 'both']], size: [[0, .3], [.15, 1, 'back'], [RUNG, 1], [RUNG + .2, .2, 'in']], alpha: [[0, 0], [.08, 1], [RUNG, 1], [RUNG + .2, 0]] },
    ...outburst(RUNG, 220, ['print', 'star', 'heart', 'print', 'star'], 20),
    ...Array.from({ length: 10 }, (_, i): Sprite => {
        const from = RUNG + .1 + i % 4 * .12, x = -210 + i * 46;
        return { picture: i % 3 ? 'flower' : 'print', x: [[from, x * .2], [from + .5, x, 'out'], [from + 1.2, x + 24, 'both'], [3, x - 6, 'both']], y: [[from, 0], [from + .5, -110 - i * 53 % 110, 'out'], [3, 70 + i * 71 % 90, 'both']], turn: [[from, i * 40], [3, i * 40 + (i % 2 ? 120 : -120)]], size: .7 + i % 3 * .15, alpha: [[0, 0], [from, 0], [from + .1, 1], [2.4, 1], [3, 0]] };
    }),
]);

export default {
    shows: { pet_awake: awoken },
    singles: () => ({ pet_road_png: road(), pet_park_png: park(), pet_pass_png: pass(), pet_pass_on_png: passGlow() }),
} satisfies Art;
