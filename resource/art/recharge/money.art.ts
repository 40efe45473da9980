// What premium money is sold with: growing heaps for the packages, privilege cards, red envelopes.
import { n, polar, sparkle, times } from '../effects';
import { shape } from '../icons';
import { around, crown, flame, leaf, mountain, sun } from '../motifs';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';
import { aura } from '../scenery';

const line = (width = 3) => stroke(C.line, width);
const ground = (x: number, y: number, rx: number) => oval(x, y, rx, rx * .16, C.line, "opacity='.2'");
const light = (x: number, y: number, r: number, color: string = C.gold1) => aura(x, y, r * 1.5, color);

/** An ingot, 60 wide, its foot at 0, 0. */
const ingot = (tone: Tone = 'gold') => path('M-30 -18 Q-24 2 -14 2 H14 Q24 2 30 -18 Q20 -12 12 -14 H-12 Q-20 -12 -30 -18Z', `url(#t-${tone})`, line(2.8))
    + oval(0, -15, 15, 10, `url(#t-${tone})`, line(2.6)) + path('M-8 -19 Q-2 -23 5 -21', 'none', stroke('#ffffff', 2.6, .9)) + path('M-20 -8 Q-16 -4 -10 -3', 'none', stroke(TONE[tone][0], 2.4));
const gem = (size: number, tone: Tone = 'violet', turn = 0) => at(0, -14 * size, shape('diamond', tone), size * .5, turn);

const tray = (w: number) => path(`M${-w} -14 H${w} L${w - 12} 8 H${12 - w}Z`, 'url(#t-red)', line()) + rect(-w - 5, -20, 2 * w + 10, 10, 5, 'url(#gold)', line(2.6)) + path(`M${16 - w} 0 H${w - 16}`, 'none', stroke(C.gold1, 2.4));

/** Rows of ingots, from the back to the front. */
const pile = (rows: [count: number, y: number][], step = 42) => rows.map(([count, y], row) => times(count, i => at((i - (count - 1) / 2) * step, y + (i + row) % 2 * 3, ingot()))).join('');

const HEAPS: (() => string)[] = [
    () => at(0, 0, ingot(), 1.35) + at(-38, 2, gem(.62, 'violet', -12)),
    () => pile([[2, -4]], 56) + at(0, 6, ingot(), 1.1) + at(52, 6, gem(.7, 'violet', 14)) + at(-50, 8, gem(.55, 'pink', -14)),
    () => pile([[2, -34], [3, -6]], 44) + at(0, -58, gem(1, 'violet')) + at(-62, 8, gem(.62, 'pink', -16)) + at(62, 8, gem(.62, 'blue', 16)),
    () => at(0, 6, tray(84)) + pile([[1, -66], [2, -44], [3, -18]], 46) + at(-52, -34, gem(.85, 'violet', -14)) + at(52, -34, gem(.85, 'pink', 14)) + at(0, -84, gem(.9, 'blue')),
    () => light(0, -60, 60) + at(0, -44, shape('chest', 'red'), 1.6) + path('M-48 -50 Q-40 -96 0 -96 Q40 -96 48 -50Z', 'url(#t-dark)', line()) + at(0, -48, pile([[1, -22], [2, -2]], 44)) + at(-24, -76, gem(.7, 'violet', -10)) + at(26, -76, gem(.7, 'pink', 10))
        + rect(-54, -48, 108, 48, 6, 'url(#t-red)', line()) + rect(-58, -54, 116, 14, 5, 'url(#gold)', line(2.6)) + [-36, 28].map(x => rect(x, -40, 9, 40, 0, 'url(#gold)', line(2))).join('') + rect(-13, -46, 26, 28, 5, 'url(#gold)', line(2.6)) + dot(0, -33, 5, C.line)
        + at(-66, 8, ingot(), .9) + at(64, 8, ingot(), .9) + at(34, 12, gem(.55, 'blue')),
    () => light(0, -70, 76) + times(9, i => at(0, -70, path('M0 0 L-9 -88 H9Z', C.gold1, "opacity='.4'"), 1, i * 40)) + at(0, 4, tray(92)) + pile([[1, -88], [2, -68], [3, -44], [4, -18]], 42)
        + at(0, -108, gem(1.3, 'violet')) + at(-48, -62, gem(.95, 'pink', -16)) + at(48, -62, gem(.95, 'blue', 16)) + at(-82, -22, gem(.8, 'violet', -24)) + at(82, -22, gem(.8, 'violet', 24)) + at(-44, 14, ingot(), .8) + at(44, 14, ingot(), .8),
];
/** 200 by 170; the foot of the heap is 24 above the lower edge. */
const heap = (step: number) => svg(200, 170, ground(100, 150, 58 + step * 6) + light(100, 110, 44 + step * 6, '#e6c2ff') + at(100, 146, HEAPS[step](), 1 - Math.max(0, step - 3) * .04)
    + times(2 + step, i => sparkle(...polar(i * 137 + 20, 52 + i * 6).map((v, k) => n(v * .95 + (k ? 84 : 100))) as [number, number], 7 + i % 3 * 2)));

// Privilege cards

const CARDS: [tone: Tone, sign: string, title: string][] = [['jade', leaf('gold'), '週卡'], ['violet', sun('gold'), '月卡'], ['red', crown('gold'), '季卡'], ['dark', flame('gold'), '至尊月卡'], ['blue', mountain('gold'), '終身卡'], ['pink', crown('gold'), '至尊終身卡']];
/** 220 by 300. */
function privilege([tone, sign, title]: (typeof CARDS)[number], i: number): string {
    const curl = (x: number, y: number, turn: number) => at(x, y, path('M0 0 H30 Q32 10 22 12 Q14 12 14 5 M0 0 V30 Q10 32 12 22 Q12 14 5 14', 'none', stroke(C.gold1, 3.4)), 1, turn);
    return svg(220, 300, rect(2, 2, 216, 296, 20, 'url(#goldRim)', line()) + rect(10, 10, 200, 280, 14, `url(#t-${tone})`, stroke(TONE[tone][2], 3))
        + `<clipPath id='c'>${rect(11, 11, 198, 278, 13, '#000')}</clipPath><g clip-path='url(#c)'>${times(16, k => at(110, 122, path('M0 0 L-16 -260 H16Z', '#ffffff', "opacity='.1'"), 1, k * 22.5))}${path('M0 250 Q60 214 110 238 T220 226 V300 H0Z', TONE[tone][2], "opacity='.55'")}</g>`
        + [[20, 20, 0], [200, 20, 90], [200, 280, 180], [20, 280, 270]].map(([x, y, turn]) => curl(x, y, turn)).join('')
        + dot(110, 122, 68, 'none', stroke(C.gold1, 2.4, .8)) + at(110, 122, around(12, path('M0 -62 L5 -54 L0 -46 L-5 -54Z', C.gold1))) + dot(110, 122, 46, 'url(#goldRim)', line()) + dot(110, 122, 38, `url(#t-${tone})`, stroke(TONE[tone][2], 2)) + at(110, 122, sign, .92)
        + times(3, k => sparkle(54 + k * 56, 62 + k % 2 * 130, 9 + i)) + path('M26 222 H194 L204 246 L194 270 H26 L16 246Z', 'url(#goldRim)', line()) + path('M32 228 H188 L196 246 L188 264 H32 L24 246Z', C.night1) + word(title, 28, 110, 256, C.gold1, C.line, 4));
}

// Red envelopes

const ENVELOPES: [tone: Tone, sign: string, text: string][] = [['red', shape('coin', 'gold'), '福'], ['orange', shape('flower', 'pink'), '喜'], ['violet', shape('star', 'gold'), '吉']];
/** 150 by 196. */
function envelope([tone, sign, text]: (typeof ENVELOPES)[number], isOpen: boolean): string {
    const [, main, deep] = TONE[tone];
    const body = rect(15, 40, 120, 142, 12, `url(#t-${tone})`, line(3.4)) + path('M15 150 Q75 126 135 150 V170 Q135 182 123 182 H27 Q15 182 15 170Z', deep, "opacity='.45'") + path('M28 166 q10 -12 20 0 q10 -12 20 0 M82 166 q10 -12 20 0 q10 -12 20 0', 'none', stroke(C.gold1, 2.6, .9));
    const seal = (y: number) => dot(75, y, 27, 'url(#goldRim)', line(3)) + dot(75, y, 20, C.red2, stroke(C.red3, 2)) + word(text, 25, 75, y + 9, C.gold1, C.red3, 3.5);
    if (!isOpen) return svg(150, 196, ground(75, 184, 62) + body + path('M15 54 Q15 40 27 40 H123 Q135 40 135 54 V70 Q75 128 15 70Z', main, line(3)) + path('M22 50 Q75 98 128 50', 'none', stroke(TONE[tone][0], 3, .8)) + seal(98));
    return svg(150, 196, light(75, 54, 36) + ground(75, 184, 62) + path('M15 54 L42 12 Q75 -6 108 12 L135 54Z', deep, line(3)) + at(46, 46, shape('coin', 'gold'), .62, -16) + at(104, 44, shape('coin', 'gold'), .62, 16) + at(75, 36, sign, .9)
        + body + path('M15 54 Q75 104 135 54', 'none', line(8)) + path('M15 54 Q75 104 135 54', 'none', stroke(C.gold2, 3.4)) + seal(124) + sparkle(28, 22, 9) + sparkle(124, 20, 11) + sparkle(75, 8, 7));
}

export default {
    singles: () => ({
        ...Object.fromEntries(HEAPS.map((_, i) => [`money_heap_${i + 1}_png`, heap(i)])),
        ...Object.fromEntries(CARDS.map((card, i) => [`privilege_${i + 1}_png`, privilege(card, i)])),
        ...Object.fromEntries(ENVELOPES.flatMap((look, i) => [false, true].map(isOpen => [`envelope_${i + 1}${isOpen ? '_open' : ''}_png`, envelope(look, isOpen)]))),
    }),
    aliases: { wld_wd26_png: 'privilege_5_png', wld_wd00296_png: 'privilege_6_png', vxbg885_png: 'envelope_1_png', vxbg1374_4_png: 'envelope_2_png', vxbg1374_1_png: 'envelope_3_png' },
} satisfies Art;
