/*
 * Turns a table of totems into two pictures each, a small emblem and a wide night scene with a
 * carved pole that bears the same emblem at its head. Beside these it composes single icons,
 * treasures and companions from shapes and figures drawn elsewhere. Parts are drawn around 0, 0
 * and placed by whoever uses them, which is why emblem and glitter fit pictures of different
 * sizes.
 */
import { halo, polar, sparkle, times } from '../effects';
import { figure } from '../figures';
import { icon, shape, type Draw } from '../icons';
import { robe, rosette, token } from '../items/things';
import { both, drop, flame, ghost, glint, glow, leaf, moon, mountain, sun, taiji, wave, whirl } from '../motifs';
import { moves } from '../moves';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, type Tone } from '../pen';
import { PEOPLE } from '../people';
import type { Art } from '../recipes';

/**
 * Seven sparkles stand 51 degrees apart from 10 on. Remainders vary them: with a radius of 108
 * they lie at 108, 96 and 84 in turn, with sizes 5, 8 and 11.
 */
const glitter = (radius: number) => times(7, i => sparkle(...polar(i * 51 + 10, radius - i % 3 * 12), 5 + i % 3 * 3));
const treasure = (name: string, tone: Tone) => svg(250, 250, at(125, 125, halo(110, TONE[tone][0], .5) + at(0, 0, shape(name, tone), 2.5) + glitter(108)));
/**
 * The person's weapon decides the set of moves, and the first pose of its show is used. The look
 * must be a key of PEOPLE.
 */
const companion = (look: string) => svg(250, 250, at(122, 244, figure(PEOPLE[look], moves(PEOPLE[look].weapon).show.poses[0]), 1.75));

/** By the totem's type: the number of its scene, its colour and its sign. */
const TOTEMS: [type: number, scene: number, tone: Tone, sign: Draw][] = [
    [1, 111, 'red', flame], [2, 112, 'blue', drop], [3, 113, 'green', leaf],
    [101, 101, 'gold', sun], [102, 102, 'white', moon], [103, 103, 'pink', glint], [104, 104, 'violet', tone => shape('bolt', tone)],
    [105, 105, 'jade', whirl], [106, 106, 'orange', mountain], [107, 107, 'blue', wave], [108, 108, 'dark', () => ghost('violet')],
];
/**
 * Totems whose type is below this get wings in their own tone, the others golden ones: type 3 has
 * green wings, type 101 gold.
 */
const FIRST_KING = 101;

/**
 * The sign is a function that gets the tone when it is drawn. A row may ignore it, as type 108
 * does with its violet ghost on a dark emblem.
 */
const emblem = (tone: Tone, sign: Draw) => dot(0, 0, 37, 'url(#night)', stroke(TONE[tone][1], 3)) + glow(tone, 27) + at(0, 0, sign(tone), .8);

/** One carved face of a pole. */
const mask = (tone: Tone, width: number) => rect(-width, -38, 2 * width, 76, 16, `url(#t-${tone})`, stroke(C.line, 4))
    + both(path('M8 -12 L36 -24 L32 -4 L10 -2Z', '#fff8d8', stroke(C.line, 3)) + dot(20, -9, 4, C.line) + path(`M${width - 4} 4 h-12 v18 h12`, 'none', stroke(TONE[tone][2], 3)))
    + rect(-22, 12, 44, 15, 5, '#fff8d8', stroke(C.line, 3)) + path('M-11 12 v15 M0 12 v15 M11 12 v15', 'none', stroke(C.line, 2));

/**
 * The foot is at 0, 0 and the pole grows upwards. The wings come first so that the faces hide
 * their roots. The lower face ends at -82 and the upper begins at -84, and the gold band from -89
 * to -77 covers that seam. The emblem, 37 * 1.25 = 46 in radius around -206, just rests on the
 * upper face's top at -160.
 */
const pole = (tone: Tone, wings: Tone, sign: Draw) => oval(0, 4, 130, 26, 'url(#t-dark)', stroke(C.line, 3)) + oval(0, -6, 104, 20, 'url(#goldDeep)', stroke(C.line, 3))
    + both(path('M44 -150 Q110 -160 156 -206 Q156 -170 136 -158 Q140 -146 112 -130 Q112 -116 44 -104Z', `url(#t-${wings})`, stroke(C.line, 4))
        + path('M60 -134 L132 -160 M60 -120 L108 -132', 'none', stroke(C.line, 2, .5)))
    + at(0, -44, mask('brown', 56)) + at(0, -122, mask(tone, 50)) + rect(-60, -89, 120, 12, 6, 'url(#gold)', stroke(C.line, 3))
    + at(0, -206, halo(84, TONE[tone][0], .6) + at(0, 0, emblem(tone, sign), 1.25) + glitter(90));

/**
 * The pole stands at 304, where the curved ground is highest (303 in the middle). Its glitter
 * reaches 90 above the emblem's middle, up to y 8, so a taller pole would run into the frame.
 */
const shrine = (tone: Tone, wings: Tone, sign: Draw) => svg(648, 388, `<clipPath id='edge'>${rect(0, 0, 648, 388, 18, '#000')}</clipPath><g clip-path='url(#edge)'>`
    + rect(0, 0, 648, 388, 0, 'url(#night)') + oval(324, 230, 270, 170, TONE[tone][1], "opacity='.35' filter='url(#blur10)'")
    + times(30, i => sparkle((i * 151 + 30) % 648, (i * 67 + 16) % 240, 2 + i % 3, TONE[tone][0]))
    + path('M0 300 L80 210 L150 280 L220 230 L330 310 L450 220 L520 270 L590 200 L648 280 V388 H0Z', TONE[tone][2], "opacity='.6'")
    + path('M0 326 Q324 280 648 326 V388 H0Z', '#1b1640') + at(324, 304, pole(tone, wings, sign)) + '</g>' + rect(1.5, 1.5, 645, 385, 17, 'none', stroke(C.gold2, 3)));

export default {
    // One row yields two names: type 1 with scene 111 gives totem_1_png and wdw_37_111_png. Type
    // and scene differ only in the first three rows, so keep both numbers when adding one.
    singles: () => ({
        ...Object.fromEntries(TOTEMS.flatMap(([type, scene, tone, sign]) =>
            [[`totem_${type}_png`, icon(emblem(tone, sign))], [`wdw_37_${scene}_png`, shrine(tone, type < FIRST_KING ? tone : 'gold', sign)]])),
        card_seal_png: icon(token('gold', taiji('dark'))),
        card_robe_png: icon(robe('jade')),
        card_climb_png: icon(rosette('orange', mountain('white'))),
        soul_bead_png: svg(200, 200, at(100, 100, halo(92, TONE.violet[0], .7) + at(0, 0, shape('orb', 'violet'), 2.1) + glitter(88))),
        line_11_png: treasure('flag', 'red'),
        line_12_png: treasure('armor', 'jade'),
        line_13_png: treasure('book', 'blue'),
        line_15_png: companion('azure_maiden'),
        line_16_png: companion('rain_player'),
        line_17_png: companion('swan_dancer'),
        line_18_png: companion('sword_page'),
    }),
    aliases: {
        vxbg1595_111_png: 'totem_1_png', vxbg1595_112_png: 'totem_2_png', vxbg1595_113_png: 'totem_3_png',
        // attributes
        vxbg1577_1_png: 'heart_png', vxbg1577_2_png: 'sword_png', vxbg1577_3_png: 'shield_png', vxbg1577_11_png: 'bolt_png',
    },
} satisfies Art;
