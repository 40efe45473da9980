import { halo, polar, sparkle, times } from '../effects';
import { figure } from '../figures';
import { shape } from '../icons';
import { moves } from '../moves';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, type Tone } from '../pen';
import { PEOPLE } from '../people';
import type { Art } from '../recipes';

const glitter = (radius: number) => times(7, i => sparkle(...polar(i * 51 + 10, radius - i % 3 * 12), 5 + i % 3 * 3));
const treasure = (name: string, tone: Tone) => svg(250, 250, at(125, 125, halo(110, TONE[tone][0], .5) + at(0, 0, shape(name, tone), 2.5) + glitter(108)));
const companion = (look: string) => svg(250, 250, at(122, 244, figure(PEOPLE[look], moves(PEOPLE[look].weapon).show.poses[0]), 1.75));

const FLAME = 'M0 -30 Q6 -14 18 -4 Q28 16 10 27 Q0 31 -10 27 Q-28 16 -17 -8 Q-12 0 -8 -2 Q-10 -18 0 -30Z';
const DROP = 'M0 -30 Q22 -2 22 9 A22 21 0 0 1 -22 9 Q-22 -2 0 -30Z';
const LEAF = 'M-20 26 Q-30 -20 24 -28 Q32 20 -14 20 L6 -6 L-17 16Z';
const CROWN = 'M-26 20 L-30 -16 L-14 -2 L0 -26 L14 -2 L30 -16 L26 20Z';

/** By the totem's type: the number of its scene, its colour and its sign. */
const TOTEMS: [type: number, scene: number, tone: Tone, sign: string][] = [
    [1, 111, 'red', FLAME], [2, 112, 'blue', DROP], [3, 113, 'green', LEAF],
    ...(['gold', 'white', 'violet', 'red', 'blue', 'jade', 'orange', 'pink'] as const).map((tone, i): [number, number, Tone, string] => [101 + i, 101 + i, tone, CROWN]),
];

const emblem = (tone: Tone, sign: string) => dot(0, 0, 37, 'url(#night)', stroke(TONE[tone][1], 3)) + at(0, 0, path(sign, `url(#t-${tone})`, stroke(TONE[tone][0], 2)), .85);
const mirrored = (body: string) => body + at(0, 0, body, '-1 1');

/** One carved face of a pole. */
const mask = (tone: Tone, width: number) => rect(-width, -38, 2 * width, 76, 16, `url(#t-${tone})`, stroke(C.line, 4))
    + mirrored(path('M8 -12 L36 -24 L32 -4 L10 -2Z', '#fff8d8', stroke(C.line, 3)) + dot(20, -9, 4, C.line) + path(`M${width - 4} 4 h-12 v18 h12`, 'none', stroke(TONE[tone][2], 3)))
    + rect(-22, 12, 44, 15, 5, '#fff8d8', stroke(C.line, 3)) + path('M-11 12 v15 M0 12 v15 M11 12 v15', 'none', stroke(C.line, 2));

const pole = (tone: Tone, sign: string) => oval(0, 4, 130, 26, 'url(#t-dark)', stroke(C.line, 3)) + oval(0, -6, 104, 20, 'url(#goldDeep)', stroke(C.line, 3))
    + mirrored(path('M44 -150 Q110 -160 156 -206 Q156 -170 136 -158 Q140 -146 112 -130 Q112 -116 44 -104Z', `url(#t-${sign === CROWN ? 'gold' : tone})`, stroke(C.line, 4))
        + path('M60 -134 L132 -160 M60 -120 L108 -132', 'none', stroke(C.line, 2, .5)))
    + at(0, -44, mask('brown', 56)) + at(0, -122, mask(tone, 50)) + rect(-60, -89, 120, 12, 6, 'url(#gold)', stroke(C.line, 3))
    + at(0, -206, halo(84, TONE[tone][0], .6) + at(0, 0, emblem(tone, sign), 1.25) + glitter(90));

const shrine = (tone: Tone, sign: string) => svg(648, 388, `<clipPath id='edge'>${rect(0, 0, 648, 388, 18, '#000')}</clipPath><g clip-path='url(#edge)'>`
    + rect(0, 0, 648, 388, 0, 'url(#night)') + oval(324, 230, 270, 170, TONE[tone][1], "opacity='.35' filter='url(#blur10)'")
    + times(30, i => sparkle((i * 151 + 30) % 648, (i * 67 + 16) % 240, 2 + i % 3, TONE[tone][0]))
    + path('M0 300 L80 210 L150 280 L220 230 L330 310 L450 220 L520 270 L590 200 L648 280 V388 H0Z', TONE[tone][2], "opacity='.6'")
    + path('M0 326 Q324 280 648 326 V388 H0Z', '#1b1640') + at(324, 304, pole(tone, sign)) + '</g>' + rect(1.5, 1.5, 645, 385, 17, 'none', stroke(C.gold2, 3)));

const sign = (tone: Tone, mark: string) => svg(80, 80, at(40, 40, emblem(tone, mark)));

export default {
    sheet: () => Object.fromEntries(TOTEMS.map(([type, , tone, mark]) => [`totem_${type}_png`, sign(tone, mark)])),
    singles: () => ({
        ...Object.fromEntries(TOTEMS.map(([, scene, tone, mark]) => [`wdw_37_${scene}_png`, shrine(tone, mark)])),
        soul_bead_png: svg(200, 200, at(100, 100, halo(92, TONE.violet[0], .7) + at(0, 0, shape('orb', 'violet'), 2.1) + glitter(88))),
        line_11_png: treasure('flag', 'red'),
        line_12_png: treasure('armor', 'jade'),
        line_13_png: treasure('book', 'blue'),
        line_15_png: companion('moon_female'),
        line_16_png: companion('fairy_female'),
        line_17_png: companion('fox_female'),
        line_18_png: companion('guard_male'),
    }),
    aliases: {
        vxbg1595_111_png: 'totem_1_png', vxbg1595_112_png: 'totem_2_png', vxbg1595_113_png: 'totem_3_png',
        // attributes
        vxbg1577_1_png: 'heart_png', vxbg1577_2_png: 'sword_png', vxbg1577_3_png: 'shield_png', vxbg1577_11_png: 'bolt_png',
    },
} satisfies Art;
