/*
 * Draws the small pictures that go with a figure: life and mana bars, name plates, speech bubbles
 * and buff signs. Three helpers turn a tone or a pair of colours into a finished picture, and the
 * table at the end gives each its key. Pictures with a flexible middle have a second entry under
 * the same key in the grids.
 */
import { C, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';

const bar = (tone: Tone) => svg(16, 10, rect(0, 0, 16, 10, 0, TONE[tone][1]) + rect(0, 0, 16, 4, 0, TONE[tone][0], "opacity='.8'"));

/** Behind a name. */
const plate = (fill: string, rim: string, opacity: number) => svg(72, 30,
    path('M13 2 H59 L70 15 L59 28 H13 L2 15Z', fill, `fill-opacity='${opacity}' ${stroke(rim, 1.6, .9)}`));

/** The sign of a buff that stacks. */
const buff = (tone: Tone, sign: string) => svg(32, 32, rect(1.5, 1.5, 29, 29, 7, `url(#t-${tone})`, stroke(C.line, 2.4)) + word(sign, 19, 16, 23, '#fff', C.line, 3));

/**
 * The grid numbers read as x, y, width and height of the middle part: for the name plates 16 + 40
 * + 16 makes the width of 72, and 14 + 2 + 14 the height of 30. The bubble's middle ends at x 46
 * and y 30, which keeps its tail, from x 50 to 62, wholly inside the corner. Resizing a picture
 * means working out its grid again.
 */
export default {
    sheet: () => ({
        role_bar_png: svg(24, 16, rect(1, 1, 22, 14, 4, '#241c45', stroke(C.gold2, 1.6))),
        role_bar_life_png: bar('green'),
        role_bar_foe_png: bar('red'),
        role_bar_mana_png: bar('blue'),
        role_bar_shield_png: bar('white'),
        role_boss_png: svg(84, 34, path('M10 5 H74 L82 17 L74 30 H10 L2 17Z', 'url(#t-red)', stroke(C.gold1, 2.4)) + word('首領', 20, 42, 25, C.gold1, C.red3, 4)),
        role_words_png: svg(72, 49, rect(2, 2, 68, 45, 12, 'url(#paper)', stroke(C.ink, 2.4))),
        role_words_tail_png: svg(26, 16, path('M2 2 L13 14 L24 2', C.paper2, stroke(C.ink, 2.4))),
        role_bubble_png: svg(72, 56, path('M12 2 H60 Q70 2 70 12 V34 Q70 44 62 44 V54 L50 44 H12 Q2 44 2 34 V12 Q2 2 12 2Z', '#fffaea', stroke(C.ink2, 2))),
        item_2008099_png: plate('#1b1230', C.gold2, .6),
        vxbg364_png: plate(C.jade3, C.jade1, .85),
        vxbg365_png: plate(C.red3, C.gold1, .85),
        q8bg_0_png: buff('red', '怒'),
        q8bg_10_png: buff('orange', '力'),
        q8bg_20_png: buff('green', '毒'),
        q8bg_30_png: buff('gold', '甲'),
        q8bg_40_png: buff('blue', '冰'),
        q8bg_40570_png: buff('white', '盾'),
    }),
    grids: {
        role_bar_png: '6,5,12,5', role_words_png: '16,16,40,17', role_bubble_png: '14,14,32,16',
        item_2008099_png: '16,14,40,2', vxbg364_png: '16,14,40,2', vxbg365_png: '16,14,40,2',
    },
} satisfies Art;
