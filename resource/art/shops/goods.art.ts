import { shape } from '../icons';
import { at, C, dot, oval, path, rect, stroke, svg, word } from '../pen';
import type { Art } from '../recipes';

const LINE = stroke(C.line, 3);
const SKIN = '#ffe0c2';
const times = (count: number, draw: (i: number) => string) => Array.from({ length: count }, (_, i) => draw(i)).join('');

/** Wall, awning and counter. It may be stretched sideways. */
const stall = () => svg(652, 190, `<clipPath id='c'>${rect(2, 2, 648, 186, 16, '#000')}</clipPath><g clip-path='url(#c)'>`
    + rect(0, 0, 652, 190, 0, 'url(#night)') + times(11, i => rect(i * 62, 0, 3, 140, 0, '#ffffff', "opacity='.07'"))
    + oval(110, 90, 130, 70, C.gold2, "opacity='.4' filter='url(#blur10)'")
    + times(14, i => path(`M${i * 48 - 10} 0 h48 v18 a24 16 0 0 1 -48 0Z`, i % 2 ? C.paper1 : 'url(#red)', `${stroke(C.red3, 2)} filter='url(#low)'`))
    + rect(0, 142, 652, 48, 0, 'url(#t-brown)') + times(8, i => rect(i * 84 + 10, 154, 70, 26, 5, 'none', stroke('#5f3216', 2, .5)))
    + rect(-4, 132, 660, 13, 0, 'url(#wood)', stroke('#5f3216', 2.5)) + '</g>' + rect(2, 2, 648, 186, 16, 'none', stroke(C.gold3, 3)));

/** She leans on the counter of `stall`, whose top is 58 above the foot of the picture. */
function keeper(): string {
    const both = (body: string) => body + at(0, 0, body, '-1 1');
    const head = both(dot(33, -30, 15, '#5a3326', LINE) + path('M24 -19 Q36 -14 45 -22', 'none', stroke(C.red2, 5)))
        + oval(0, -4, 38, 35, '#5a3326', LINE) + oval(0, 4, 31, 27, SKIN, LINE)
        + path('M-34 0 Q-34 -36 0 -36 Q34 -36 34 0 Q16 -6 6 -20 Q-8 -2 -34 0Z', '#5a3326')
        + both(oval(13, 7, 4.5, 6, '#3a2140') + dot(14.5, 4.5, 1.8, '#ffffff') + oval(22, 16, 6, 3.5, '#ff9d96', "opacity='.7'"))
        + path('M-6 17 Q0 27 6 17Z', C.red2, stroke(C.red3, 1.5)) + at(-22, -22, times(5, i => at(0, 0, dot(0, -5, 4, C.gold1), 1, i * 72)) + dot(0, 0, 3, C.red2));
    const body = path('M-40 44 Q-36 4 0 2 Q36 4 40 44Z', 'url(#jade)', LINE) + path('M-14 5 L0 26 L14 5', 'none', stroke(C.gold1, 5));
    const arms = both(path('M34 22 Q54 40 44 48 H14 V34Z', 'url(#jade)', LINE) + oval(10, 42, 9, 7, SKIN, LINE));
    return svg(200, 190, at(96, 90, body + arms) + at(96, 68, head)
        + at(22, 114, shape('potion'), .55) + at(174, 114, shape('chest'), .6));
}

const speech = () => svg(120, 88, path('M34 3 H102 Q117 3 117 18 V70 Q117 85 102 85 H34 Q19 85 19 70 V56 L3 46 L19 36 V18 Q19 3 34 3Z', 'url(#paper)', stroke(C.gold3, 3)));

const tag = () => svg(182, 46, path('M22 3 H170 Q179 3 179 12 V34 Q179 43 170 43 H22 L3 23Z', 'url(#btnGold)', stroke(C.gold3, 2.5))
    + path('M26 8 H170', 'none', stroke('#ffffff', 2, .7)) + dot(18, 23, 4, C.paper1, stroke(C.gold3, 2)));

const ribbon = () => svg(78, 36, path('M2 28 L8 35 V28Z', C.red3) + path('M2 2 H75 L66 15 L75 28 H2Z', 'url(#btnRed)', stroke(C.red3, 2)));

const lock = () => svg(40, 46, path('M11 22 V14 a9 9 0 0 1 18 0 V22', 'none', stroke(C.line, 8)) + path('M11 22 V14 a9 9 0 0 1 18 0 V22', 'none', stroke('#d8e2f2', 3.5))
    + rect(4, 20, 32, 23, 6, 'url(#gold)', LINE) + dot(20, 29, 3.5, C.line) + path('M20 30 V37', 'none', LINE));

/** The cloth that a good lies on. */
const mat = () => svg(160, 108, oval(80, 54, 66, 44, C.gold1, "opacity='.8' filter='url(#blur4)'") + oval(80, 90, 72, 13, C.paper2, stroke(C.paperLine, 2)));

const pedestal = () => svg(220, 240, "<linearGradient id='beam' x2='0' y2='1'><stop stop-color='#ffffff' stop-opacity='0'/><stop offset='1' stop-color='#ffffff' stop-opacity='.2'/></linearGradient>"
    + path('M70 0 H150 L200 200 H20Z', 'url(#beam)', "filter='url(#blur4)'")
    + path('M14 200 V214 A96 22 0 0 0 206 214 V200Z', 'url(#goldDeep)', LINE) + oval(110, 200, 96, 22, 'url(#t-white)', LINE)
    + oval(110, 200, 74, 15, 'none', stroke(C.gold2, 2.5)) + times(5, i => dot(38 + i * 36, 228 - (i - 2) ** 2 * 1.6, 3.5, C.jade1, stroke(C.jade3, 1))));

const showcase = () => svg(80, 80, rect(1, 1, 78, 78, 14, 'url(#night)', stroke(C.gold3, 2)));

const sale = (text: string) => svg(76, 76, times(3, i => at(38, 38, rect(-26, -26, 52, 52, 5, C.red2), 1, i * 30))
    + dot(38, 38, 27, 'url(#btnRed)', stroke(C.gold1, 2)) + word(text, 18, 38, 45, '#ffffff', C.red3, 3));

const fate = () => svg(44, 44, dot(22, 22, 19, 'url(#pink)', stroke('#a3346a', 2.5)) + word('緣', 22, 22, 30, '#ffffff', '#a3346a', 3));

const treasure = () => svg(220, 200, dot(110, 100, 70, C.gold1, "opacity='.6' filter='url(#blur10)'") + at(110, 110, shape('chest', 'jade'), 2.2));

export default {
    sheet: () => ({
        shop_speech_png: speech(), shop_tag_png: tag(), shop_ribbon_png: ribbon(), shop_lock_png: lock(), shop_mat_png: mat(),
        shop_keeper_png: keeper(), shop_pedestal_png: pedestal(), shop_showcase_png: showcase(), off_30_png: sale('-30%'),
        shop_fate_png: fate(), shop_treasure_png: treasure(),
    }),
    singles: () => ({ shop_stall_png: stall() }),
    grids: { shop_speech_png: '40,20,56,8', shop_showcase_png: '20,20,40,40' },
    aliases: { fashionIcon_4_png: 'wing_png', fashionIcon_5_png: 'paw_png', fashionIcon_6_png: 'sword_png', fashionIcon_7_png: 'bell_png', fashionIcon_9_png: 'armor_red_png' },
} satisfies Art;
