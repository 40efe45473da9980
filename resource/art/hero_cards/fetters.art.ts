/*
 * Paints three wide landscapes, two small tags and a pair of linked rings, as plain SVG text. The
 * landscapes share one frame that puts sky, scene and ground on top of each other, and each scene
 * supplies only what lies between. Petals, blossoms and stars are scattered by remainders of the
 * index instead of by chance, so the pictures come out the same each time. The rings look linked
 * because a short arc of the first is painted again over the second at their upper crossing.
 */
import { sparkle, times } from '../effects';
import { at, C, dot, oval, path, rect, stroke, svg, word } from '../pen';
import type { Art } from '../recipes';

const [W, H] = [612, 260];

/**
 * The ground comes after the scene and hides the feet of hills and trees, so these may end roughly
 * at 210. Its edge runs from 204 at the sides to 188 in the middle. The frame is inset by 1.5,
 * half its stroke, and so is not cut off.
 */
const backdrop = (top: string, bottom: string, scene: string, ground: string) => svg(W, H,
    `<linearGradient id='sky' x1='0' y1='0' x2='0' y2='1'><stop stop-color='${top}'/><stop offset='.8' stop-color='${bottom}'/></linearGradient>`
    + rect(0, 0, W, H, 0, 'url(#sky)') + scene + path(`M0 204 Q306 172 ${W} 204 V${H} H0Z`, ground) + rect(1.5, 1.5, W - 3, H - 3, 0, 'none', stroke(C.gold2, 3)));
/**
 * The opacity sits on the group, not on the three shapes; otherwise their overlaps would show as
 * denser spots.
 */
const cloud = (x: number, y: number, scale: number, fill: string) =>
    at(x, y, `<g opacity='.55'>${oval(0, 0, 70, 14, fill) + dot(-22, -12, 20, fill) + dot(14, -18, 26, fill)}</g>`, scale);
const blossom = (x: number) => path(`M${x} 210 Q${x - 8} 160 ${x + 4} 116`, 'none', stroke('#5f3216', 10))
    + times(7, i => dot(x - 40 + (i * 29) % 84, 92 + (i * 17) % 44, 22, i % 2 ? '#f9a8c8' : '#ffd3e4'));

const grove = () => backdrop('#8a4f8f', '#ffc48f', dot(306, 170, 64, '#fff0c0', "opacity='.8'")
    + path('M0 190 Q100 120 210 176 T420 168 T612 160 V210 H0Z', '#b9788a') + blossom(26) + blossom(590)
    + times(18, i => oval((i * 97 + 30) % W, 60 + (i * 41) % 130, 4, 2.5, '#ffe4ee')), '#5f8a4e');
const peaks = () => backdrop('#1f5f78', '#a8e6d4', path('M0 200 L50 90 L110 170 L190 70 L270 190 L360 100 L430 180 L520 60 L612 170 V210 H0Z', '#3f8f8c')
    + cloud(110, 176, 1.2, '#ffffff') + cloud(470, 166, 1.4, '#ffffff') + cloud(330, 84, .6, '#ffffff'), C.jade3);
/**
 * The two rings are centred at 190, about where the ground begins, so only their upper halves show
 * as arches.
 */
const heaven = () => backdrop(C.night1, '#7a55b8', times(40, i => sparkle((i * 137 + 40) % W, (i * 53 + 12) % 170, 2 + i % 4, i % 3 ? '#b9aef0' : C.gold1))
    + dot(306, 190, 130, 'none', stroke(C.gold1, 3, .35)) + dot(306, 190, 150, 'none', stroke(C.gold1, 1.5, .25))
    + cloud(60, 196, 1.4, '#d8cdf0') + cloud(560, 192, 1.5, '#d8cdf0'), '#3a2f78');

const tag = (text: string, fill: string) => svg(66, 26, rect(1, 1, 64, 24, 12, fill, stroke('#ffffff', 1.5)) + word(text, 20, 33, 20.5, '#ffffff', C.line, 2));

/** Two linked rings on a red thread. */
const knot = () => svg(260, 140, path('M6 100 Q50 50 90 84 T170 84 T254 60', 'none', stroke(C.red2, 5))
    + [[100, C.gold2], [160, C.jade1]].map(([x, color]) => dot(+x, 70, 46, 'none', stroke(C.line, 18)) + dot(+x, 70, 46, 'none', stroke(`${color}`, 12))).join('')
    + path('M117 27 A46 46 0 0 1 141 49', 'none', stroke(C.gold2, 12)) + sparkle(130, 70, 12, '#ffffff'));

export default {
    sheet: () => ({ wld_wd00354_png: tag('已有', C.jade2), wld_wd00353_png: tag('未得', C.slate2) }),
    singles: () => ({ jpg11_jpg: grove(), jpg12_jpg: peaks(), jpg13_jpg: heaven(), fetter_knot_png: knot() }),
} satisfies Art;
