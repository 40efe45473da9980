import { times } from '../effects';
import { at, C, dot, oval, path, stroke, svg } from '../pen';
import type { Art } from '../recipes';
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

export default {
    singles: () => ({ pet_road_png: road(), pet_park_png: park(), pet_pass_png: pass(), pet_pass_on_png: passGlow() }),
} satisfies Art;
