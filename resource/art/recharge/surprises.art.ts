// What the surprise offers show, one picture for each line, and the god who presents the funds.
import { polar, sparkle, times } from '../effects';
import { shape } from '../icons';
import { at, C, dot, n, oval, path, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';
import { aura, cloud, dice, sky } from '../scenery';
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
const scene = ([tone, body]: Scene) => svg(320, 230, `<radialGradient id='beam'><stop offset='.45' stop-color='#ffffff'/><stop offset='1' stop-color='#ffffff' stop-opacity='0'/></radialGradient>`
    + at(160, 112, aura(0, 0, 110, TONE[tone][0], .95) + path(times(12, i => `M0 0 L${polar(i * 30 - 5, 108).join(' ')} L${polar(i * 30 + 5, 108).join(' ')}Z `), 'url(#beam)', "fill-opacity='.32'"), '1.35 1')
    + oval(160, 208, 134, 16, C.line, "opacity='.25'") + path('M44 178 V192 A116 22 0 0 0 276 192 V178Z', `url(#t-${tone})`, line(3.2)) + oval(160, 178, 116, 22, 'url(#goldRim)', line(3.2)) + oval(160, 177, 98, 17, TONE[tone][0], stroke(TONE[tone][2], 2)) + at(160, 182, body) + times(6, i => sparkle(34 + i * 50, 30 + i * 67 % 60, 8 + i % 3 * 3)));

/** The presenter of funds and cards, 320 by 420, a hand out to the right. */
const presenter = (name: string, tone: Tone) => svg(320, 420, aura(160, 210, 156, TONE[tone][0], .8) + times(8, i => dot(...polar(i * 45, 140).map((v, k) => n(v + (k ? 210 : 160))) as [number, number], 5, '#ffffff', "opacity='.7'")) + oval(160, 398, 104, 16, C.line, "opacity='.28'") + person(156, 392, name, 'show', 2.7, -1));

/** Light behind a prize, 320 by 320. */
const rays = () => svg(320, 320, `<defs><radialGradient id='ray' gradientUnits='userSpaceOnUse' cx='0' cy='0' r='156'><stop offset='.1' stop-color='#fff6c8' stop-opacity='.8'/><stop offset='1' stop-color='#ffd45a' stop-opacity='0'/></radialGradient></defs>`
    + aura(160, 160, 130, '#ffe9a3', .5) + at(160, 160, times(14, i => path(`M0 0 L${polar(i * 360 / 14 - 6, 156).join(' ')} L${polar(i * 360 / 14 + 6, 156).join(' ')}Z`, 'url(#ray)'))));

/** Behind what an offer shows, 652 by 440. Nothing in it is round, since each window gives it a height of its own. */
function backdrop(): string {
    const roll = dice(11), beam = (x: number, lean: number) => path(`M${x - 26} -10 H${x + 26} L${x + lean + 120} 450 H${x + lean - 120}Z`, '#ffffff', "opacity='.05'");
    return svg(652, 440, sky(652, 440, '#1f1850', '#41307f', '#7a4a9e') + [[110, 150], [326, 0], [542, -150]].map(([x, lean]) => beam(x, lean)).join('') + aura(326, 230, 240, '#d79bff', .45)
        + times(46, () => sparkle(n(roll(0, 652)), n(roll(0, 300)), n(roll(1.5, 5)), '#ffffff')) + cloud(40, 398, 1.25, '#4a3788', '#8f78cf') + cloud(622, 398, 1.25, '#4a3788', '#8f78cf') + cloud(186, 446, 1.2, '#382a70', '#7a66bd') + cloud(470, 446, 1.2, '#382a70', '#7a66bd'));
}

export default {
    sheet: () => ({ rays_png: rays() }),
    singles: () => ({ offer_sky_jpg: backdrop(), ...Object.fromEntries(SCENES.map((look, i) => [`surprise_${i + 1}_png`, scene(look)])), presenter_lady_png: presenter('laobanniang', 'pink'), presenter_god_png: presenter('war_god', 'orange'), presenter_fairy_png: presenter('spring_fairy', 'blue') }),
} satisfies Art;
