// What the surprise offers show, one picture for each line, and the god who presents the funds.
import { polar, sparkle, times } from '../effects';
import { shape } from '../icons';
import { at, C, dot, oval, path, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';
import { aura, n } from '../scenery';
import { beast, person } from '../world/vistas';

const line = (width = 3) => stroke(C.line, width);
type Scene = [tone: Tone, body: string];
const thing = (x: number, y: number, name: string, size: number, tone?: Tone, turn = 0) => at(x, y, shape(name, tone), size, turn);

const SCENES: Scene[] = [
    ['orange', thing(-74, -34, 'box', 1, 'blue', -10) + thing(74, -34, 'box', 1, 'green', 10) + thing(0, -60, 'box', 1.7, 'red')],
    ['violet', thing(-70, -36, 'card', 1.1, 'blue', -16) + thing(70, -36, 'card', 1.1, 'red', 16) + thing(0, -62, 'card', 1.7, 'violet')],
    ['blue', thing(-72, -34, 'gem', .9, 'green') + thing(72, -34, 'gem', .9, 'red') + thing(0, -64, 'diamond', 1.7, 'blue')],
    ['red', thing(-66, -46, 'shield', 1.1, 'red', -10) + thing(66, -46, 'armor', 1.1, 'violet', 8) + thing(0, -70, 'sword', 1.8, 'gold')],
    ['jade', thing(-72, -32, 'egg', 1, 'blue', -8) + thing(72, -32, 'egg', 1, 'violet', 8) + thing(0, -58, 'egg', 1.7, 'gold')],
    ['pink', beast(-4, -6, 'phoenix', 1.25) + thing(88, -30, 'feather', .95, 'red', 12) + thing(-92, -30, 'feather', .95, 'gold', -12)],
    ['gold', thing(-74, -34, 'coins', 1.1) + thing(76, -34, 'coins', 1) + thing(0, -62, 'chest', 1.8, 'red')],
    ['green', person(0, -6, 'sun_god', 'show', 1.1) + thing(-84, -36, 'star', 1, 'gold') + thing(88, -36, 'star', .9, 'violet')],
];
/** 320 by 230. */
const scene = ([tone, body]: Scene) => svg(320, 230, aura(160, 112, 150, TONE[tone][0], .95) + times(12, i => { const [a, b] = polar(i * 30 - 5, 104), [c, d] = polar(i * 30 + 5, 104); return path(`M160 112 L${n(160 + a * 1.3)} ${n(112 + b)} L${n(160 + c * 1.3)} ${n(112 + d)}Z`, '#ffffff', "fill-opacity='.28'"); })
    + oval(160, 208, 134, 16, C.line, "opacity='.25'") + path('M44 178 V192 A116 22 0 0 0 276 192 V178Z', `url(#t-${tone})`, line(3.2)) + oval(160, 178, 116, 22, 'url(#goldRim)', line(3.2)) + oval(160, 177, 98, 17, TONE[tone][0], stroke(TONE[tone][2], 2)) + at(160, 182, body) + times(6, i => sparkle(34 + i * 50, 30 + i * 67 % 60, 8 + i % 3 * 3)));

/** The presenter of funds and cards, 320 by 420, a hand out to the right. */
const presenter = (name: string, tone: Tone) => svg(320, 420, aura(160, 210, 156, TONE[tone][0], .8) + times(8, i => dot(...polar(i * 45, 140).map((v, k) => n(v + (k ? 210 : 160))) as [number, number], 5, '#ffffff', "opacity='.7'")) + oval(160, 398, 104, 16, C.line, "opacity='.28'") + person(156, 392, name, 'show', 2.7, -1));

export default {
    singles: () => ({ ...Object.fromEntries(SCENES.map((look, i) => [`surprise_${i + 1}_png`, scene(look)])), presenter_lady_png: presenter('laobanniang', 'pink'), presenter_god_png: presenter('war_god', 'orange'), presenter_fairy_png: presenter('spring_fairy', 'blue') }),
} satisfies Art;
