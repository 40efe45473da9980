// What lots are drawn from: eggs, boxes, cards, wheels, lamps and the lucky cat.
import { animsOf, n, polar, sparkle, times, wave, type Effect } from '../effects';
import { blankCoin, shape } from '../icons';
import { both, spikes } from '../motifs';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';
import { aura } from '../scenery';

const line = (width = 3) => stroke(C.line, width);
const ground = (x: number, y: number, rx: number) => oval(x, y, rx, rx * .16, C.line, "opacity='.22'");
const star = (r: number, fill = 'url(#gold)', width = 2.4) => path(spikes(5, r, r * .46), fill, line(width));

// Eggs, 180 by 210, on their nests

const SHELL = 'M0 -150 Q62 -112 62 -54 Q62 0 0 0 Q-62 0 -62 -54 Q-62 -112 0 -150Z';
const nest = () => oval(0, 4, 72, 20, '#8a5426', line()) + times(9, i => path(`M${-66 + i * 16} ${i % 2 ? 2 : 8} q8 -12 18 -4`, 'none', stroke(i % 2 ? '#e3b27c' : '#c08a52', 4)));
function egg(tone: Tone, state: 'whole' | 'cracked' | 'open'): string {
    const [pale, main, deep] = TONE[tone], isGold = tone === 'gold';
    const band = path('M-61 -46 L-40 -66 L-20 -46 L0 -66 L20 -46 L40 -66 L61 -46 V-30 L40 -50 L20 -30 L0 -50 L-20 -30 L-40 -50 L-61 -30Z', isGold ? C.red2 : '#fff7e0', stroke(deep, 2));
    const whole = path(SHELL, `url(#t-${tone})`, line(3.6)) + `<clipPath id='egg'>${path(SHELL, '#000')}</clipPath><g clip-path='url(#egg)'>${band}${[[-26, -96, 8], [22, -104, 10], [4, -84, 6], [-30, -14, 8], [30, -14, 7]].map(([x, y, r]) => dot(x, y, r, isGold ? '#fff7d0' : pale, stroke(deep, 1.6)))
        .join('')}${path('M20 -6 Q58 -30 52 -90 Q78 -60 62 -10Z', deep, "opacity='.35'")}</g>` + path('M-42 -84 Q-34 -116 -12 -128', 'none', stroke('#ffffff', 7, .9)) + dot(-46, -68, 3.6, '#ffffff');
    const cracks = 'M-16 -149 L-4 -124 L-18 -108 L2 -88 L-12 -66 M-4 -124 L22 -116 L30 -92 L48 -86 M2 -88 L20 -74';
    const half = path('M-62 -54 L-44 -70 L-30 -50 L-12 -74 L4 -52 L22 -74 L38 -50 L62 -62 Q66 0 0 0 Q-66 0 -62 -54Z', `url(#t-${tone})`, line(3.6)) + path('M-50 -34 Q-46 -16 -28 -10', 'none', stroke('#ffffff', 5, .8));
    return svg(180, 210, ground(90, 194, 78) + aura(90, 110, 88, isGold ? C.gold1 : pale, state === 'whole' ? .5 : .8) + at(90, 184, nest()
        + (state === 'open' ? aura(0, -70, 70, '#ffffff', .9) + times(7, i => at(0, -56, path('M0 0 L-8 -100 H8Z', C.gold1, "opacity='.75'"), 1, -60 + i * 20)) + at(0, -76, shape('box', 'red'), .95) + half
            + at(-62, -96, path('M-20 10 L-14 -12 L6 -20 L18 0 L4 4 L0 14Z', main, line()), 1, -20) + at(64, -104, path('M-16 10 L-18 -8 L4 -18 L18 -2 L8 12Z', main, line()), 1, 24)
            : whole + (state === 'cracked' ? path(cracks, 'none', line(5)) + path(cracks, 'none', stroke('#fffbe0', 2)) : '')))
        + (isGold || state !== 'whole' ? times(4, i => sparkle(26 + i * 42, 34 + i % 2 * 22, 8 + i % 3 * 2)) : ''));
}

/** A mallet, 150 by 150, its head at the upper left. */
const mallet = (tone: Tone) => svg(150, 150, at(75, 75, rect(-8, -20, 16, 88, 7, 'url(#t-brown)', line(3.4)) + path('M-3 0 V58', 'none', stroke('#e3b27c', 3)) + rect(-46, -58, 92, 48, 12, `url(#t-${tone})`, line(3.6))
    + both(rect(28, -62, 15, 56, 6, 'url(#gold)', line(2.8))) + at(0, -34, star(14)) + path('M-26 -50 H16', 'none', stroke('#ffffff', 4, .8)), 1, -38));

// Boxes, 170 by 170

function box(tone: Tone, state: 'shut' | 'lit' | 'open'): string {
    const body = rect(-56, -64, 112, 64, 6, `url(#t-${tone})`, line(3.4)) + path('M-56 -16 H56 V-6 Q56 0 50 0 H-50 Q-56 0 -56 -6Z', TONE[tone][2], "opacity='.4'") + rect(-11, -64, 22, 64, 0, 'url(#gold)', line(2.6)) + path('M-46 -54 V-24', 'none', stroke('#ffffff', 4, .7));
    const lid = rect(-63, -88, 126, 28, 7, `url(#t-${tone})`, line(3.4)) + rect(-13, -88, 26, 28, 3, 'url(#gold)', line(2.6)) + path('M-54 -80 H-22', 'none', stroke('#ffffff', 4, .7));
    const bow = path('M0 -88 Q-54 -96 -44 -118 Q-26 -132 0 -88 Q26 -132 44 -118 Q54 -96 0 -88Z', 'url(#gold)', line(3)) + path('M-34 -112 Q-18 -112 -6 -96 M34 -112 Q18 -112 6 -96', 'none', stroke(C.gold3, 2.4)) + dot(0, -90, 10, 'url(#gold)', line(2.8));
    const rays = times(9, i => at(0, -60, path('M0 0 L-8 -86 H8Z', C.gold1, "opacity='.7'"), 1, -72 + i * 18));
    return svg(170, 170, (state === 'shut' ? '' : aura(85, 88, 84, C.gold1, .9)) + ground(85, 152, 70) + at(85, 150, state === 'open'
        ? rays + at(34, -112, at(0, 56, lid, .76), 1, 20) + rect(-56, -74, 112, 22, 6, TONE[tone][2], line(3)) + at(-24, -82, shape('diamond', 'violet'), .62, -12) + at(26, -80, shape('coins', 'gold'), .66) + at(0, -96, shape('star', 'gold'), .66) + body
        : body + lid + bow) + (state === 'shut' ? '' : times(5, i => sparkle(...polar(i * 72 + 20, 66).map((v, k) => n(v + (k ? 74 : 85))) as [number, number], 8 + i % 3 * 3))));
}

// Cards, 150 by 200

const cardEdge = (fill: string) => rect(3, 3, 144, 194, 16, 'url(#goldRim)', line()) + rect(11, 11, 128, 178, 10, fill, stroke(C.gold3, 2));
const cardBack = (tone: Tone) => svg(150, 200, cardEdge(`url(#t-${tone})`) + at(75, 100, times(8, i => at(0, 0, path('M0 -16 Q-17 -40 0 -62 Q17 -40 0 -16Z', 'none', stroke(C.gold1, 2.6)), 1, i * 45)) + dot(0, 0, 66, 'none', stroke(C.gold1, 2, .7)) + star(22))
    + [[27, 27], [123, 27], [27, 173], [123, 173]].map(([x, y]) => at(x, y, path('M0 -9 L7 0 L0 9 L-7 0Z', 'url(#gold)', stroke(C.line, 1.6)))).join(''));
const cardFace = (tone: Tone) => svg(150, 200, cardEdge('url(#paper)') + aura(75, 92, 62, TONE[tone][1], .45) + rect(18, 18, 114, 164, 6, 'none', stroke(C.gold2, 2)) + path('M30 160 H120', 'none', stroke(C.paperLine, 2)) + [[27, 27], [123, 27]].map(([x, y]) => at(x, y, star(8, TONE[tone][1], 1.6))).join(''));

// Wheels: a face with any number of places, its first one at the top

const FIELDS: Record<string, [string, string, string]> = { paper: ['#fffaea', '#ffe3a8', C.red2], night: ['#5a4aa8', '#3a2f7a', C.gold2], rose: ['#ffe9f0', '#ffb8cc', '#b8324e'] };
/** @param r of the fields; the rim with its lamps is 36 wide */
export function wheelFace(places: number, r: number, look: keyof typeof FIELDS): string {
    const [one, two, rim] = FIELDS[look], size = 2 * r + 76, half = 180 / places, tip = (turn: number) => polar(turn, r).join(' ');
    const third = places % 2 ? [C.gold1] : [];
    const field = (i: number) => path(`M0 0 L${tip(i * 360 / places - half)} A${r} ${r} 0 0 1 ${tip(i * 360 / places + half)}Z`, third.length && i === places - 1 ? third[0] : i % 2 ? two : one, stroke(C.gold3, 2.4));
    return svg(size, size, at(size / 2, size / 2, dot(0, 3, r + 34, C.line, "opacity='.3'") + dot(0, 0, r + 33, 'url(#goldRim)', line(3.4)) + dot(0, 0, r + 24, rim, stroke('#5a2f0c', 3)) + times(24, i => at(...polar(i * 15, r + 13), dot(0, 0, 6, i % 2 ? '#ffffff' : C.gold1, stroke('#8a4a12', 1.8))))
        + times(places, field) + dot(0, 0, r, 'none', stroke(C.gold2, 6)) + dot(0, 0, r + 3, 'none', line(2)) + dot(0, 0, r * .3, 'url(#goldRim)', line(3)) + dot(0, 0, r * .25, rim, stroke('#5a2f0c', 2))));
}
/** 84 by 118; it turns about the middle of its round, at 42, 76. */
const pointer = (tone: Tone) => svg(84, 118, at(42, 76, path('M-17 -20 L0 -74 L17 -20Z', `url(#t-${tone})`, line(3.4)) + path('M-4 -28 L0 -58', 'none', stroke('#ffffff', 4, .8)) + dot(0, 0, 37, 'url(#goldRim)', line(3.4)) + dot(0, 0, 28, `url(#t-${tone})`, stroke(TONE[tone][2], 2.4)) + path('M-18 -10 A21 21 0 0 1 2 -21', 'none', stroke('#ffffff', 4, .8))));
/** Around the place that the light has reached, 130. */
const spot = () => svg(130, 130, aura(65, 65, 64, C.gold1, .95) + rect(12, 12, 106, 106, 18, C.gold2, stroke(C.gold3, 4)) + rect(17, 17, 96, 96, 14, 'none', stroke('#fffbe0', 4)) + [[16, 16], [114, 16], [16, 114], [114, 114]].map(([x, y]) => sparkle(x, y, 14)).join(''));

// Lamps, 120 by 170

function lamp(tone: Tone, isLit: boolean): string {
    const fill = isLit ? `url(#t-${tone})` : 'url(#t-dark)', [pale, main] = isLit ? TONE[tone] : ['#8b84b4', '#6d6796'];
    return svg(120, 170, (isLit ? aura(60, 76, 60, pale, 1) : '') + at(60, 76, path('M0 -70 V-44', 'none', line(6)) + path('M0 -70 V-44', 'none', stroke(C.gold2, 2.6)) + path('M0 46 V58 M-8 62 V88 M0 62 V94 M8 62 V88', 'none', stroke(isLit ? main : '#4c4479', 4.4)) + dot(0, 58, 7, 'url(#gold)', line(2.4))
        + oval(0, 0, 46, 40, fill, line(3.4)) + path('M-24 -34 Q-38 0 -24 34 M0 -40 V40 M24 -34 Q38 0 24 34', 'none', stroke(isLit ? C.gold1 : '#8b84b4', 2.6, .75)) + rect(-22, -47, 44, 12, 5, isLit ? 'url(#gold)' : '#8b84b4', line(2.8)) + rect(-22, 35, 44, 12, 5, isLit ? 'url(#gold)' : '#8b84b4', line(2.8))
        + (isLit ? oval(0, 2, 18, 22, '#fffbe0', "opacity='.85' filter='url(#blur4)'") + path('M0 -14 Q11 0 7 9 Q0 17 -7 9 Q-9 0 0 -14Z', '#ffffff') : '') + path('M-34 -14 Q-28 -26 -18 -30', 'none', stroke('#ffffff', 5, isLit ? .9 : .4))) + (isLit ? sparkle(16, 34, 9) + sparkle(106, 50, 11) + sparkle(98, 116, 7) : ''));
}

// The lucky cat, 300 by 330; its raised paw is a picture of its own, which waves about its shoulder

const FUR = '#fffaf0';
const cat = () => svg(300, 330, aura(150, 160, 148, C.gold1, .5) + ground(150, 312, 110) + at(150, 310,
    rect(-104, -30, 208, 34, 14, 'url(#t-red)', line(3.6)) + rect(-110, -36, 220, 14, 7, 'url(#gold)', line(3)) + path('M-96 -36 Q-112 -150 0 -150 Q112 -150 96 -36Z', FUR, line(4)) + path('M-70 -36 Q-66 -104 0 -104 Q66 -104 70 -36Z', '#fff0d0')
    + both(oval(54, -38, 36, 18, FUR, line(3.6)) + path('M44 -44 v10 M58 -46 v11 M72 -42 v8', 'none', line(2.4))) + both(path('M34 -254 L78 -298 L92 -214Z', FUR, line(4)) + path('M50 -252 L74 -278 L82 -226Z', '#ff9fb4'))
    + path('M-94 -194 Q-98 -272 0 -272 Q98 -272 94 -194 Q88 -128 0 -128 Q-88 -128 -94 -194Z', FUR, line(4)) + path('M-52 -268 Q-34 -236 -6 -244 Q-2 -262 -10 -272 Q-32 -272 -52 -268Z', '#f7a531') + path('M52 -266 Q80 -250 90 -218 Q62 -222 50 -242Z', '#8a5a3a')
    + both(path('M24 -198 q14 -18 28 0', 'none', line(6)) + oval(58, -176, 12, 7, '#ff9fb4', "opacity='.8'") + path('M66 -180 h30 M64 -168 l28 8', 'none', line(2.6))) + path('M-8 -182 H8 L0 -173Z', '#e8607a', line(2.2)) + path('M0 -173 q-3 13 -15 9 M0 -173 q3 13 15 9', 'none', line(3))
    + path('M-78 -142 Q0 -112 78 -142 L74 -126 Q0 -96 -74 -126Z', 'url(#t-red)', line(3.2)) + at(0, -108, dot(0, 0, 15, 'url(#gold)', line(3)) + path('M-14 2 H14 M0 4 V13', 'none', line(2.6)))
    + at(8, -58, rect(-36, -38, 72, 62, 30, 'url(#gold)', line(3.6)) + word('招財', 24, 0, 3, C.red3, '#fff2bd', 3)) + path('M-86 -104 Q-70 -70 -36 -78 Q-24 -64 -40 -52 Q-82 -50 -98 -82Z', FUR, line(3.6))));
/** 110 by 150; its shoulder, at 40, 130, lies at 228, 218 of the cat. */
const paw = () => svg(110, 150, at(40, 130, path('M-26 4 Q-20 -56 4 -92 Q22 -122 48 -108 Q68 -90 52 -66 Q34 -40 30 4 Q2 26 -26 4Z', FUR) + path('M-26 4 Q-20 -56 4 -92 Q22 -122 48 -108 Q68 -90 52 -66 Q34 -40 30 4', 'none', line(4)) + path('M24 -98 q-6 10 0 18 M38 -100 q-4 10 2 18', 'none', line(2.6)) + oval(36, -78, 10, 8, '#ff9fb4') + path('M-14 -18 Q6 -10 30 -16', 'none', line(10)) + path('M-14 -18 Q6 -10 30 -16', 'none', stroke(C.red2, 5)) + dot(8, -12, 6, 'url(#gold)', line(2))));

/** Light that breathes around a card of 150 by 200. */
const cardLight: Effect = {
    count: 10, rate: 10, room: [94, 119, 94, 119],
    draw: t => {
        const frame = (width: number, color: string, opacity: number) => rect(-74, -99, 148, 198, 14, 'none', stroke(color, n(width), n(opacity)));
        return `<g filter='url(#blur4)'>${frame(14 + 4 * wave(t), '#ffd45a', .8 + .15 * wave(t))}</g>` + frame(5, '#fff2a8', .9)
            + [[-74, -99, 0], [74, -99, .25], [74, 99, .5], [-74, 99, .75]].map(([x, y, at]) => sparkle(x, y, n(11 + 6 * wave(t + at)))).join('');
    },
};

const TONES: Tone[] = ['red', 'orange', 'gold', 'green', 'blue', 'violet', 'pink'];
export default {
    sheet: () => ({ wheel_pointer_png: pointer('red'), wheel_pointer_blue_png: pointer('blue'), wheel_light_png: spot(), egg_hammer_png: mallet('red'), egg_hammer_gold_png: mallet('gold'),
        card_face_1_png: cardFace('blue'), card_face_2_png: cardFace('orange'), card_reverse_1_png: cardBack('violet'), card_reverse_2_png: cardBack('red') }),
    singles: () => ({
        ...Object.fromEntries((['whole', 'cracked', 'open'] as const).flatMap(state => [[`egg_${state}_png`, egg('red', state)], [`egg_gold_${state}_png`, egg('gold', state)]])),
        ...Object.fromEntries((['shut', 'lit', 'open'] as const).flatMap(state => (['red', 'blue', 'violet'] as const).map(tone => [`lucky_box_${tone}_${state}_png`, box(tone, state)]))),
        ...Object.fromEntries([4, 6, 8, 10, 11, 12, 14].map(places => [`wheel_${places}_png`, wheelFace(places, 230, 'paper')])), wheel_night_8_png: wheelFace(8, 230, 'night'), wheel_night_12_png: wheelFace(12, 230, 'night'), wheel_rose_8_png: wheelFace(8, 230, 'rose'),
        ...Object.fromEntries(TONES.map((tone, i) => [`lamp_${i + 1}_png`, lamp(tone, true)])), lamp_dark_png: lamp('red', false), lucky_cat_png: cat(), lucky_cat_paw_png: paw(), lucky_cat_coin_png: svg(108, 108, at(54, 54, blankCoin('gold'), 1.65)),
    }),
    anims: () => animsOf({ fanpai2: cardLight }),
    aliases: { luck_1_png: 'card_face_2_png', luck_2_png: 'card_reverse_2_png' },
} satisfies Art;
