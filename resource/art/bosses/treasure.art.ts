// The treasure map with its island and chests, the relic's hall, and the lairs of bosses.
import { animsOf, fade, out, polar, sparkle, times, wave, type Effect } from '../effects';
import { shape } from '../icons';
import { caption } from '../labels';
import { skull, spikes } from '../motifs';
import { PROPS } from '../land';
import { at, C, dot, n, oval, path, rect, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';
import { aura, dice, sky } from '../scenery';
import { arch, brazier, column, crag } from '../world/buildings';
import { framed, moon, stand } from '../world/vistas';

const line = (width = 3) => stroke(C.line, width);
const both = (draw: (side: number) => string) => draw(-1) + draw(1);
const shade = (x: number, y: number, rx: number) => oval(x, y, rx, rx * .16, C.line, "opacity='.26'");
const cross = (x: number, y: number, size = 1) => at(x, y, path('M-15 -12 L15 12 M15 -12 L-15 12', 'none', stroke('#7a1f1a', 12)) + path('M-15 -12 L15 12 M15 -12 L-15 12', 'none', stroke(C.red2, 7)), size);
const palm = (x: number, y: number, size: number) => at(x, y, path('M0 0 Q10 -40 2 -84', 'none', line(15)) + path('M0 0 Q10 -40 2 -84', 'none', stroke('#a8703c', 9)) + [-80, -48, -14, 20, 52, 84].map(a => at(2, -86, path('M0 0 Q14 -34 2 -56 Q-14 -32 0 0Z', a % 4 ? '#5fb060' : '#82c870', line(2.4)), 1, a)).join('') + dot(-4, -80, 5, '#8a5426', line(2)), size);

/** The island, 680 by 560; nine places to dig in three rows: x 190, 340, 490, y 250, 340, 430. */
function island(isNight: boolean): string {
    const roll = dice(isNight ? 7 : 3), sand = isNight ? ['#8a86b8', '#a8a4d0', '#6a689c'] : ['#e8c98e', '#f6e3b8', '#caa566'];
    return framed(680, 560, (isNight ? sky(680, 560, '#141a44', '#3a3a80', '#2f5a9c') : sky(680, 560, '#7fd0f4', '#bff0f4', '#4fc0dc', '#2f94c8')) + (isNight ? moon(560, 70, 34) : '') + times(50, () => path(`M${n(roll(-10, 660))} ${n(roll(150, 550))} q12 -8 24 0 t24 0`, 'none', stroke('#ffffff', 4, .45)))
        + path('M40 350 Q40 190 200 176 Q340 130 480 176 Q650 190 642 350 Q646 520 340 528 Q36 520 40 350Z', '#ffffff', "opacity='.5'") + path('M58 350 Q60 206 210 192 Q340 150 470 192 Q628 206 622 350 Q626 504 340 510 Q56 504 58 350Z', sand[2], line(3.4)) + path('M66 340 Q68 210 214 198 Q340 158 466 198 Q618 210 614 340 Q614 484 340 490 Q66 484 66 340Z', sand[0]) + path('M110 334 Q116 236 226 224 Q340 190 454 224 Q568 236 570 334 Q566 448 340 454 Q114 448 110 334Z', sand[1], "opacity='.75'")
        + times(26, () => oval(n(roll(110, 570)), n(roll(230, 450)), n(roll(5, 12)), 4, sand[2], "opacity='.6'")) + [250, 340, 430].map(y => [190, 340, 490].map(x => oval(x, y, 48, 17, sand[2], "opacity='.55'") + oval(x, y - 2, 42, 14, isNight ? '#5a588c' : '#d9b06a')).join('')).join('')
        + palm(104, 262, 1.15) + palm(580, 256, 1.2) + palm(548, 214, .8) + palm(140, 214, .85) + stand(90, 440, PROPS.rock, .7) + stand(596, 440, PROPS.rock, .62) + at(340, 176, at(0, 0, crag(isNight ? '#5a588c' : '#a3907a', isNight ? '#8280b4' : '#cdb9a0'), '.7 .46')));
}

/** 300 by 230. */
const chart = () => svg(300, 230, shade(150, 216, 120) + path('M22 30 L46 18 L84 28 L122 16 L166 26 L214 14 L276 28 L268 76 L280 120 L270 164 L280 206 L230 198 L182 210 L136 198 L86 210 L20 200 L30 152 L18 108 L30 66Z', 'url(#t-paper)', line(3.6)) + path('M54 54 Q96 42 116 66 Q150 56 156 92 Q132 122 92 108 Q52 106 54 54Z', '#c9dc98', stroke('#8a7a3a', 3)) + path('M196 120 Q240 104 252 140 Q248 182 204 178 Q176 160 196 120Z', '#c9dc98', stroke('#8a7a3a', 3))
    + path('M84 84 Q130 150 170 128 T222 146', 'none', `${stroke('#8a4a2a', 5)} stroke-dasharray='2 13'`) + cross(224, 148, .9) + path('M70 84 L84 62 L98 84Z', '#a9835a', stroke('#6a4020', 2.6)) + at(64, 166, dot(0, 0, 21, 'none', stroke('#8a5a2c', 3)) + path('M-5 0 L0 -24 L5 0 L0 24Z', C.red2, stroke('#6a2a1a', 2)) + path('M-20 0 H20', 'none', stroke('#8a5a2c', 2.6))));

/** Where the boxes lay, 170 by 150. */
const mound = (isOpen: boolean) => svg(170, 150, shade(85, 136, 74) + at(85, 132, isOpen ? oval(0, -8, 68, 22, '#8a5c2c', line(3)) + oval(0, -10, 52, 14, '#4a2c17') + aura(0, -40, 56, C.gold1, .9) + at(0, -44, shape('chest', 'red'), 1.2) + path('M-70 -4 Q-52 -22 -30 -6 Q0 6 30 -6 Q52 -22 70 -4 Q60 14 0 14 Q-60 14 -70 -4Z', '#d9b06a', line(3)) + sparkle(-50, -86, 11) + sparkle(54, -78, 9)
    : path('M-70 4 Q-50 -12 -34 -34 Q0 -60 34 -34 Q50 -12 70 4 Q0 18 -70 4Z', '#e2bc78', line(3.2)) + path('M-40 -8 q10 -6 18 0 M10 -18 q10 -6 18 0 M-8 2 q9 -5 16 0', 'none', stroke('#b8863c', 3)) + cross(0, -30, .9)));

/** 680 by 460; the relic floats at 340, 190. */
const relicHall = () => framed(680, 460, rect(0, 0, 680, 460, 0, '#231c50') + aura(340, 180, 300, '#8f7ff0', .9) + [0, 1, 2].map(i => both(s => at(340 + s * (300 - i * 74), 350 - i * 34, column(0, 0, 250 - i * 54), 1.2 - i * .2))).join('') + path('M-10 460 L230 300 H450 L690 460Z', '#3a3078') + path('M230 300 H450 L690 460 M230 300 L-10 460 M340 300 V460 M285 300 L160 460 M395 300 L520 460 M150 354 H530 M70 406 H610', 'none', stroke('#6a5fc0', 3, .6))
    + at(340, 340, oval(0, 20, 130, 32, '#1b1640', line(3.2)) + oval(0, 4, 130, 32, 'url(#goldRim)', line(3.2)) + oval(0, 0, 108, 25, '#5a4aa8', stroke(C.gold3, 3)) + oval(0, 0, 70, 15, 'none', `${stroke('#bfe6ff', 3)} stroke-dasharray='9 7'`)) + times(10, i => at(340, 330, path('M-8 0 L-20 -260 H20 L8 0Z', '#bfe6ff', "opacity='.08'"), 1, (i - 4.5) * 9)) + both(s => at(340 + s * 196, 400, brazier(0, 0, 'blue'), 1.4)) + times(16, i => sparkle(...polar(i * 137, 60 + i * 13).map((v, k) => n(v * .9 + (k ? 180 : 340))) as [number, number], 5 + i % 3 * 3)));

/** The mouth of a boss's lair, 200 by 190; a shut one is grey. */
const lair = (tone: Tone, isOpen: boolean) => svg(200, 190, shade(100, 180, 92) + at(100, 178, at(0, 0, isOpen ? crag(TONE[tone][2], TONE[tone][1]) : crag('#6d7292', '#a3a8c0'), '.8 .84') + (isOpen ? aura(0, -48, 64, TONE[tone][0], .9) : '') + arch(0, 44, 92, isOpen ? '#2b1a3a' : '#4c4f6a') + (isOpen ? both(s => brazier(s * 70, 4, 'orange')) : at(0, -46, skull('white'), .95) + path('M-40 -72 L40 -16 M40 -72 L-40 -16', 'none', line(13)) + path('M-40 -72 L40 -16 M40 -72 L-40 -16', 'none', stroke('#a3a8c0', 6)))));
/** A box that waits to be dug out shakes the sand. */
const buried = (tone: Tone): Effect => ({
    count: 12, rate: 12, room: 76,
    draw: t => { const shake = t < .5 ? wave(t * 4) * 9 : 0; return at(0, 8, oval(0, 34, 58, 12, '#d9b06a', line(2.6)) + at(0, 0, shape('chest', tone), 1.2, n(shake)) + path('M-58 34 Q-40 18 -20 32 Q0 40 22 31 Q42 18 58 34 Q50 46 0 46 Q-50 46 -58 34Z', '#e8c98e', line(2.6))) + times(4, i => sparkle(...polar(i * 90 + 40, 52), 12 * Math.max(0, wave(t + i / 4)))); },
});
/** A star flies in and flashes. */
const starUp: Effect = {
    count: 12, rate: 18, room: 70,
    draw: t => { const e = out(Math.min(1, t * 2)); return (t > .4 ? fade(1.6 - t * 1.6, times(8, i => at(0, 0, path('M-3 -18 L0 -64 L3 -18Z', C.gold1), 1, i * 45)) + dot(0, 0, n(20 + 40 * (t - .4)), 'none', stroke('#ffffff', n(6 * (1.1 - t))))) : '') + at(0, 0, path(spikes(5, 22, 10), 'url(#gold)', line(2.6)), n(2.4 - 1.4 * e), n(180 * (1 - e))); },
};
/** Glints along a row of stars. */
const starRow: Effect = { count: 12, rate: 10, room: [150, 40, 150, 40], draw: t => times(7, i => sparkle(-132 + i * 44, i % 2 ? 14 : -14, 13 * Math.max(0, wave(t + i * .21)), i % 2 ? '#ffffff' : C.gold1)) };

const LAIRS: Tone[] = ['red', 'blue', 'green', 'violet', 'orange', 'dark'];

export default {
    singles: () => ({
        treasure_island_png: island(false), treasure_island_night_png: island(true), treasure_chart_png: chart(), treasure_mound_png: mound(false), treasure_found_png: mound(true), relic_hall_png: relicHall(), vxwd082_1_png: caption('藏寶圖', 40), vxwd082_2_png: caption('珍稀藏寶圖', 40),
        ...Object.fromEntries(LAIRS.map((tone, i) => [`boss_lair_${i + 1}_png`, lair(tone, true)])), boss_lair_shut_png: lair('dark', false),
    }),
    anims: () => animsOf({ boss_bx: buried('red'), boss_bx_gold: buried('blue'), shengxing: starUp, jiaxing: starRow }),
    aliases: { vxbg157_1_png: 'treasure_island_png', vxbg157_2_png: 'treasure_island_night_png' },
} satisfies Art;
