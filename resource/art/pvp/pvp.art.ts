// Contests between players: the ring and its pedestals, the road of checkpoints, badges of the tiers.
import { polar, sparkle, times } from '../effects';
import { shape } from '../icons';
import { crown, spikes } from '../motifs';
import { at, C, dot, n, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';
import { aura, dice } from '../scenery';
import { arch, brazier, keep, pennant, plaque, roof } from '../world/buildings';
import { framed, SEASONS, vista } from '../world/vistas';

const line = (width = 3) => stroke(C.line, width);
const both = (draw: (side: number) => string) => draw(-1) + draw(1);

const drum = (x: number, y: number, rx: number, height: number, tone: Tone, sign = '') => at(x, y, oval(0, height + 6, rx + 10, rx * .3, C.line, "opacity='.25'") + path(`M${-rx} 0 V${height} A${rx} ${rx * .28} 0 0 0 ${rx} ${height} V0Z`, `url(#t-${tone})`, line(3.2)) + path(`M${-rx} ${height * .7} A${rx} ${rx * .28} 0 0 0 ${rx} ${height * .7}`, 'none', stroke(C.gold1, 3, .8))
    + oval(0, 0, rx, rx * .28, 'url(#goldRim)', line(3.2)) + oval(0, 0, rx * .84, rx * .22, TONE[tone][0], stroke(TONE[tone][2], 2)) + at(0, height * .55 + rx * .2, sign));

/** 680 by 520. The five pedestals' tops are at 340, 196; 156 and 524, 262; 218 and 462, 382. */
function ring(): string {
    const stones = (r: number, many: number, fills: string[]) => times(many, i => { const p = (k: number, q: number) => { const [x, y] = polar(k * 360 / many, q); return `${n(x)} ${n(y * .5)}`; }; return path(`M${p(i, r)} L${p(i + 1, r)} L${p(i + 1, r - 46)} L${p(i, r - 46)}Z`, fills[i % fills.length], stroke('#a59c86', 2)); });
    return framed(680, 520, vista(680, 520, SEASONS.spring, 1, .36) + at(340, 214, both(s => at(s * 214, 0, keep(0, 0, 40, 84) + pennant(0, -94, 56, s < 0 ? 'red' : 'blue', s))) + keep(0, 0, 120, 70) + arch(0, 36, 60, '#5a3a4a') + roof(-84, 150, 40, 'red') + plaque(-108, 'swords', undefined, 'gold', 26))
        + at(340, 350, oval(0, 20, 320, 160, '#8d8672', line(3.4)) + oval(0, 0, 320, 160, '#d6cdb8', line(3.4)) + stones(312, 36, ['#d6cdb8', '#c6bda6', '#cfc6b0']) + stones(262, 28, ['#cfc6b0', '#dcd3be']) + oval(0, 0, 212, 106, '#c0463c', stroke('#d9b45e', 6)) + oval(0, 0, 196, 98, 'none', stroke('#ffe9a3', 2.4)) + oval(0, 0, 150, 75, '#a8342e', stroke('#d9b45e', 3)) + at(0, 0, shape('swords'), '2 1'))
        + both(s => at(340 + s * 296, 330, brazier(0, 0, 'orange'), 1.2)) + drum(340, 196, 62, 44, 'gold', word('1', 26, 0, 8, '#fff', C.line, 5)) + drum(156, 262, 54, 34, 'white', word('2', 22, 0, 7, '#fff', C.line, 5)) + drum(524, 262, 54, 34, 'brown', word('3', 22, 0, 7, '#fff', C.line, 5)) + drum(218, 382, 52, 28, 'blue') + drum(462, 382, 52, 28, 'blue'));
}
/** 200 by 110; its top is at 100, 34. */
const pedestal = (tone: Tone) => svg(200, 110, drum(100, 34, 88, 42, tone));

/** Ten stops from the lowest up, 680 by 1240. */
const STOPS = Array.from({ length: 10 }, (_, i): [number, number] => [[150, 340, 530, 340][i % 4], 1150 - i * 116]);
function road(): string {
    const roll = dice(63), way = `M${STOPS.map(([x, y]) => `${x} ${y}`).join(' L')}`;
    const peak = (x: number, y: number, size: number, fill: string) => at(x, y, path('M-70 0 L-8 -100 Q0 -110 8 -100 L70 0 Q0 14 -70 0Z', fill, line()) + path('M-24 -70 L-7 -100 Q0 -108 7 -100 L24 -70 L10 -76 L0 -64 L-10 -76Z', '#ffffff'), size);
    const rocks = Array.from({ length: 70 }, () => [n(roll(0, 680)), n(roll(60, 1230))]).filter(([x, y]) => STOPS.every(([a, b]) => Math.hypot(a - x, b - y) > 104)).sort((a, b) => a[1] - b[1]);
    return svg(680, 1240, `<defs><linearGradient id='dusk' x1='0' y1='0' x2='0' y2='1'><stop stop-color='#f7c06a'/><stop offset='.3' stop-color='#d0789a'/><stop offset='.7' stop-color='#6a58a8'/><stop offset='1' stop-color='#3a3478'/></linearGradient></defs>` + rect(0, 0, 680, 1240, 0, 'url(#dusk)')
        + rocks.map(([x, y], i) => i % 3 ? peak(x, y, roll(.5, .9), y < 420 ? '#c8789a' : y < 820 ? '#8a68ac' : '#5a4a94') : at(x, y, dot(-18, 0, 16, '#fff') + dot(4, -8, 22, '#fff') + dot(26, 0, 15, '#fff'), .9).replace('<g', "<g opacity='.35'")).join('')
        + path(way, 'none', stroke('#2b1a3a', 40, .5)) + path(way, 'none', stroke('#e8cf9c', 30)) + path(way, 'none', `${stroke('#a9683a', 5)} stroke-dasharray='3 17'`) + at(340, 44, both(s => sparkle(s * 90, 10, 12)) + at(0, 0, crown('gold'), 1.1)));
}
/** A checkpoint, 150 by 120: ahead, reached, won. */
const stop = (tone: Tone, flag: string) => svg(150, 120, drum(75, 62, 60, 24, tone) + flag);

/** Badges of nine tiers, 180 by 170: wings and crown grow with them. */
const TIERS: Tone[] = ['brown', 'white', 'green', 'jade', 'blue', 'violet', 'pink', 'orange', 'red'];
const tier = (tone: Tone, i: number) => svg(180, 170, (i > 4 ? aura(90, 84, 84, TONE[tone][0], .8) : '') + at(90, 92, times(1 + (i >> 1), k => both(s => at(0, 0, path('M24 10 Q62 -26 88 -18 Q74 20 24 30Z', i > 5 ? 'url(#gold)' : 'url(#t-white)', line(2.6)), `${s} 1`, s * (34 - k * 22)))) + path('M0 -56 L44 -38 V6 Q44 44 0 64 Q-44 44 -44 6 V-38Z', 'url(#goldRim)', line(3.4))
    + path('M0 -46 L35 -31 V5 Q35 36 0 53 Q-35 36 -35 5 V-31Z', `url(#t-${tone})`, stroke(TONE[tone][2], 2.6)) + at(0, 2, i < 3 ? path(spikes(5, 22, 10), 'url(#gold)', line(2.4)) : i < 6 ? at(0, 0, shape('swords'), .78) : at(0, 0, shape('star'), .8)) + (i > 2 ? at(0, -62, crown(i > 5 ? 'gold' : 'white'), .62 + i * .03) : '') + times(i % 3 + 1, k => at((k - i % 3 / 2) * 22, 54, path(spikes(5, 10, 4.6), 'url(#gold)', line(1.8))))));

/** Covers a card that is not shown, 150 by 200. */
const hidden = () => svg(150, 200, rect(3, 3, 144, 194, 16, 'url(#goldRim)', line()) + rect(11, 11, 128, 178, 10, 'url(#night)', stroke(C.gold3, 2)) + aura(75, 96, 66, '#b48cf0', .6) + word('?', 96, 75, 130, 'url(#gold)', C.line, 8) + [[28, 30], [122, 30], [28, 170], [122, 170]].map(([x, y]) => sparkle(x, y, 9, C.gold1)).join(''));

/** Two sides meet, 680 by 360: the rivals stand left and right. */
const duel = () => framed(680, 360, rect(0, 0, 680, 360, 0, '#2a4fa8') + path('M0 0 H410 L270 360 H0Z', '#b8323a') + times(14, i => path(`M${340 + (i - 7) * 96} -20 l-150 400`, 'none', stroke('#ffffff', 10, .07))) + aura(170, 190, 170, '#ff9a7a', .7) + aura(510, 190, 170, '#8fd0ff', .7) + path('M410 0 L270 360', 'none', line(16)) + path('M410 0 L270 360', 'none', stroke(C.gold1, 8))
    + both(s => at(340 + s * 180, 322, oval(0, 0, 104, 24, s < 0 ? '#7a1f2a' : '#1b3478', stroke(C.gold2, 4)))) + at(340, 180, dot(0, 0, 58, 'url(#goldRim)', line(3.6)) + dot(0, 0, 48, C.night2, stroke(C.gold3, 3)) + at(0, 0, shape('swords'), 1.06)));

export default {
    singles: () => ({
        arena_ring_png: ring(), pedestal_gold_png: pedestal('gold'), pedestal_white_png: pedestal('white'), pedestal_brown_png: pedestal('brown'), pedestal_blue_png: pedestal('blue'), checkpoint_road_png: road(), duel_scene_png: duel(), card_hidden_png: hidden(),
        checkpoint_ahead_png: stop('white', ''), checkpoint_here_png: stop('gold', at(75, 60, pennant(0, 0, 50, 'red'))), checkpoint_won_png: stop('jade', at(75, 38, shape('medal'), .62)),
        ...Object.fromEntries(TIERS.map((tone, i) => [`tier_${i + 1}_png`, tier(tone, i)])),
    }),
} satisfies Art;
