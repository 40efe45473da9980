/*
 * Draws the bag's pictures: an empty cell, a satchel and one tip card for each entry of QUALITY.
 * An entry's three colours go to tipCard, while forQualities makes the names of cards, grids and
 * aliases from the same index, so they stay in step. The zbdb names have no drawing of their own,
 * just an alias to a card and a grid.
 */
import { at, C, dot, oval, path, QUALITY, rect, stroke, svg } from '../pen';
import type { Art } from '../recipes';

/**
 * The fill is see-through and the border is not, so they are two rectangles: one opacity on a
 * single element would fade both.
 */
const emptyCell = () => svg(96, 96, rect(2, 2, 92, 92, 14, '#d9bf88', "opacity='.55'") + rect(2, 2, 92, 92, 14, 'none', stroke(C.paperLine, 2.5))
    + path('M48 34 L62 48 L48 62 L34 48Z', 'none', stroke(C.paperLine, 2.5, .7)));

/**
 * Painted from back to front: the body begins at y 40 and hides the handle's ends at 44.
 */
const satchel = () => svg(180, 180, oval(90, 164, 66, 9, C.line, "opacity='.2'")
    + path('M64 44 Q64 14 90 14 Q116 14 116 44', 'none', stroke(C.line, 13)) + path('M64 44 Q64 14 90 14 Q116 14 116 44', 'none', stroke('#a9683a', 6))
    + rect(12, 92, 30, 54, 12, 'url(#t-brown)', stroke(C.line, 4)) + rect(138, 92, 30, 54, 12, 'url(#t-brown)', stroke(C.line, 4))
    + rect(28, 40, 124, 122, 28, 'url(#wood)', stroke(C.line, 4))
    + path('M28 70 Q28 40 58 40 H122 Q152 40 152 70 V88 Q90 126 28 88Z', 'url(#t-jade)', stroke(C.line, 4))
    + path('M40 82 Q90 112 140 82', 'none', `${stroke(C.gold1, 2.5)} stroke-dasharray='6 6'`) + path('M44 58 Q48 50 62 50', 'none', stroke('#ffffff', 4, .7))
    + rect(80, 84, 20, 54, 6, 'url(#t-brown)', stroke(C.line, 3)) + rect(73, 98, 34, 26, 7, 'url(#gold)', stroke(C.line, 3)) + dot(90, 111, 5, C.red2)
    + at(150, 36, dot(0, 0, 20, 'url(#btnGold)', stroke(C.line, 3.5)) + path('M-10 0 H10 M0 -10 V10', 'none', stroke('#6b3208', 5))));

/** The card behind a tip: paper, with a head in the colour of a quality. The head keeps its height. */
function tipCard([light, main, deep]: string[]): string {
    // Ends at y 156, above the grid's stretched band at 166 to 190. The star's ring spans x 204 to
    // 296, clear of the band's 40 to 190.
    const head = 'M10 26 Q10 10 26 10 H294 Q310 10 310 26 V156 H10Z';
    // The gold edge comes after the head, which would otherwise cover it along the top.
    return svg(320, 220, `<linearGradient id='tint' x1='0' y1='0' x2='0' y2='1'><stop stop-color='${light}'/><stop offset='1' stop-color='${light}' stop-opacity='.15'/></linearGradient>`
        + rect(3, 3, 314, 214, 22, main, stroke(deep, 4)) + rect(10, 10, 300, 200, 16, C.paper1) + path(head, 'url(#tint)', "opacity='.75'")
        + at(250, 82, dot(0, 0, 46, 'none', stroke('#ffffff', 3, .6)) + path('M0 -36 Q4 -4 36 0 Q4 4 0 36 Q-4 4 -36 0 Q-4 -4 0 -36Z', '#ffffff', "opacity='.6'"))
        + rect(10, 10, 300, 200, 16, 'none', stroke(C.gold1, 2.5)) + path('M12 156 H308', 'none', stroke(main, 2, .5)));
}

const forQualities = (entry: (index: number) => [string, string]) => Object.fromEntries(QUALITY.map((_, index) => entry(index)));

export default {
    sheet: () => ({ bag_cell_png: emptyCell(), bag_large_png: satchel() }),
    // Counted from 0: `db_0` is the first quality.
    singles: () => forQualities(i => [`db_${i}_png`, tipCard(QUALITY[i])]),
    grids: { ...forQualities(i => [`db_${i}_png`, '40,166,150,24']), ...forQualities(i => [`zbdb_${i}_png`, '40,166,150,24']) },
    animAliases: { jineng_vx2: 'burst' },
    aliases: { ...forQualities(i => [`zbdb_${i}_png`, `db_${i}_png`]), wld_wd00335_24_png: 'act_day_png', wld_wd00335_29_png: 'act_day_png' },
} satisfies Art;
