import { drawGround, FERRY, SPRING, woods } from './ground';
import { at, C, dot, n, oval, path, rect, stroke, svg, word } from './pen';

/** What stands on a map. It has the dark outline of the figures; the ground has soft edges. */
const O = C.line;
const line = (w = 3) => stroke(O, w);

/** Pond, 240 by 220; its water fills the middle 200 by 200. */
const pond = svg(240, 220, path('M26 66 Q58 4 128 10 Q206 8 226 72 Q246 140 190 186 Q130 224 66 196 Q-8 152 26 66Z', '#caa566')
    + path('M32 68 Q62 12 128 17 Q200 16 219 74 Q236 138 184 179 Q130 212 70 188 Q4 148 32 68Z', '#f0dba8')
    + path('M44 74 Q70 28 128 32 Q190 30 204 80 Q218 132 174 166 Q126 194 76 174 Q20 142 44 74Z', 'url(#w)', stroke('#ffffff', 4, .75))
    + `<defs><linearGradient id='w' x1='0' y1='0' x2='.2' y2='1'><stop offset='0' stop-color='#a5f0ec'/><stop offset='.5' stop-color='#55c4de'/><stop offset='1' stop-color='#2f8fc8'/></linearGradient></defs>`
    + path('M70 84 Q90 74 112 82 M140 62 Q160 56 178 66 M96 150 Q118 142 138 152 M150 120 Q166 114 182 122', 'none', stroke('#ffffff', 4, .75))
    + [[84, 116, 1], [118, 106, .7], [164, 96, .85]].map(([x, y, s]) => at(x, y,
    path('M0 0 L16 -7 Q20 8 0 10 Q-20 8 -18 -2 Q-12 -12 6 -10Z', '#5fbf62', stroke('#2f8048', 2)), s)).join('')
    + at(86, 108, [0, 60, -60, 30, -30].map(a => path('M0 2 Q-6 -6 0 -14 Q6 -6 0 2Z', '#ffb3d0',
    `${stroke('#c04a72', 1.6)} transform='rotate(${a})'`)).join('') + `<circle cy='-1' r='3' fill='#ffe27a'/>`)
    + [[40, 150], [206, 128], [60, 58]].map(([x, y]) => path(`M${x} ${y} q-3 -24 -10 -34 M${x + 5} ${y} q0 -26 2 -40 M${x + 10} ${y} q4 -20 12 -28`,
    'none', stroke('#3f8f45', 4)) + rect(x + 3, y - 48, 7, 16, 3.5, '#8a5426', stroke('#5a2f0c', 1.8))).join('')
    + [[188, 176, 1], [168, 188, .7], [34, 104, .8]].map(([x, y, s]) => at(x, y,
    path('M-17 8 Q-20 -10 0 -12 Q20 -10 18 8 Q0 13 -17 8Z', '#a3abc2', stroke('#5d6282', 2.4))
    + path('M-9 -5 Q0 -10 9 -5', 'none', stroke('#ffffff', 2.6, .7)), s)).join(''));

const ground2 = (w: number, body: string, h: number, foot = 14) => svg(w, h, at(w / 2, h - foot, body));
const shadowOn = (rx: number, ry: number) => `<ellipse cx='4' cy='0' rx='${rx}' ry='${ry}' fill='#163a24' opacity='.34'/>`;

/** Round tree, 170 by 210. */
export function tree(light: string, main: string, deep: string, blossom?: string): string {
    const crown = 'M-62 -84 Q-78 -124 -36 -138 Q-24 -182 12 -172 Q54 -176 54 -134 Q84 -112 62 -80 Q40 -54 8 -68 Q-36 -50 -62 -84Z';
    return ground2(170, shadowOn(50, 12) + path('M-12 2 Q-2 -28 -9 -76 H14 Q8 -32 20 2 Q4 8 -12 2Z', '#9a6434', line())
        + path('M-2 -6 Q4 -34 2 -60 M8 -20 Q14 -44 24 -60', 'none', stroke('#6a4020', 3)) + path(crown, main, line(3.4))
        + path('M-60 -84 Q-36 -54 8 -70 Q40 -58 60 -82 Q48 -104 20 -94 Q-14 -78 -36 -100 Q-56 -104 -60 -84Z', deep, "opacity='.55'")
        + path('M-44 -130 Q-26 -150 -8 -142 M-2 -164 Q16 -170 28 -158 M24 -122 Q40 -126 48 -116 M-40 -98 Q-28 -106 -16 -100', 'none', stroke(light, 7, .85))
        + (blossom ? [[-34, -112], [-10, -128], [22, -146], [40, -108], [4, -94], [-48, -88],
        [30, -84]].map(([x, y]) => at(x, y, [0, 72, 144, 216,
        288].map(a => `<circle cy='-4' r='3.8' fill='${blossom}' transform='rotate(${a})'/>`).join('')
        + `<circle r='2.4' fill='#ffd45a'/>`)).join('') : ''), 210);
}

const pine = ground2(130, shadowOn(38, 10) + rect(-8, -34, 16, 36, 4, '#8a5426', line())
    + [[-20, 54, 44], [-62, 44, 46], [-104, 33, 44]].map(([y, w, h],
    i) => path(`M0 ${y - h} Q${w * .5} ${y - h * .4} ${w} ${y} Q${w * .5} ${y + 10} 0 ${y + 5} Q${-w * .5} ${y + 10} ${-w} ${y} Q${-w * .5} ${y - h * .4} 0 ${y - h}Z`, ['#2f8a5e', '#3a9c68', '#4cb078'][i], line()) + path(`M${-w * .55} ${y - 8} Q${-w * .3} ${y - h * .45} -3 ${y - h + 12}`, 'none', stroke('#a5ecb4', 5, .7))).join(''), 190);

const bush = ground2(104, shadowOn(42, 9)
    + path('M-44 -4 Q-52 -30 -26 -36 Q-14 -58 8 -48 Q34 -54 36 -30 Q54 -18 42 -2 Q0 8 -44 -4Z', '#55b85a', line())
    + path('M-42 -5 Q0 6 42 -4 Q36 -18 8 -14 Q-20 -10 -42 -5Z', '#2f8a4a', "opacity='.5'")
    + path('M-30 -28 Q-20 -38 -10 -36 M8 -40 Q18 -42 24 -36', 'none', stroke('#bff0a0', 5.5, .85))
    + [[-20, -18], [4, -26], [24, -16]].map(([x,
    y]) => `<circle cx='${x}' cy='${y}' r='5' fill='#ff6a6a' ${line(2)}/><circle cx='${x - 1.5}' cy='${y - 1.5}' r='1.5' fill='#fff'/>`).join(''), 76);

const rock = ground2(112, shadowOn(46, 10) + path('M-44 0 Q-52 -30 -26 -42 L-4 -54 Q22 -54 34 -34 Q52 -20 44 0 Q0 10 -44 0Z', '#9aa3bb', line())
    + path('M-4 -54 L4 -30 L-20 -14 L-26 -42Z', '#c5cde0') + path('M4 -30 L34 -34 M4 -30 L14 -4 M-20 -14 L-24 0', 'none', stroke('#5d6588', 2.6))
    + path('M-40 -4 Q-30 -16 -14 -8 Q0 -16 12 -4 Q0 6 -40 -4Z', '#6cbb55', stroke('#3f8f45', 2)), 78);

/** Inn with a tiled roof, 330 by 300. */
const house = ground2(330, `<ellipse cy='0' rx='146' ry='18' fill='#163a24' opacity='.35'/>`
    + path('M-132 0 V-22 H132 V0 Q0 8 -132 0Z', '#a3a9bf', line())
    + path('M-100 -6 H-60 M-30 -10 H10 M40 -6 H90 M-118 -14 H-80 M-10 -17 H30 M70 -15 H110', 'none', stroke('#6d7292', 3))
    + rect(-114, -118, 228, 98, 3, '#fdf1d4', line()) + path('M-114 -104 H114', 'none', stroke('#d9b98a', 10))
    + [-114, -46, 46, 114].map(x => rect(x - 6, -118, 12, 98, 2, '#a4452f', line(2.6))).join('')
    + path('M-30 -20 V-74 Q-30 -96 0 -96 Q30 -96 30 -74 V-20Z', '#6a3a1a', line()) + path('M0 -95 V-20', 'none', line(2.6))
    + `<circle cx='-6' cy='-52' r='3' fill='#f2b943'/><circle cx='6' cy='-52' r='3' fill='#f2b943'/>`
    + [-80, 80].map(x => rect(x - 21, -88, 42, 40, 4, '#ffdf8a', line(2.8))
    + path(`M${x} -88 V-48 M${x - 21} -68 H${x + 21} M${x - 11} -88 V-48 M${x + 11} -88 V-48`, 'none', stroke('#8a4d17', 2.4))).join('')
    + path('M-160 -112 Q-118 -128 -96 -176 H96 Q118 -128 160 -112 Q156 -98 144 -98 Q70 -106 0 -106 Q-70 -106 -144 -98 Q-156 -98 -160 -112Z',
    '#d2503c', line(3.4)) + path(Array.from({ length: 13 },
    (_, i) => `M${-90 + i * 15} -174 Q${n((-90 + i * 15) * 1.22)} -140 ${n((-90 + i * 15) * 1.55)} -108`).join(' '), 'none',
    stroke('#9a2a20', 3, .75)) + path('M-150 -110 Q-70 -120 0 -120 Q70 -120 150 -110', 'none', stroke('#ff9a7a', 4, .8))
    + path('M-74 -176 V-206 H74 V-176Z', '#fdf1d4', line())
    + [-40, 0, 40].map(x => rect(x - 13, -201, 26, 21, 3, '#ffdf8a', line(2.4)) + path(`M${x} -201 V-180`, 'none', stroke('#8a4d17', 2))).join('')
    + path('M-110 -200 Q-76 -214 -58 -246 H58 Q76 -214 110 -200 Q106 -190 98 -190 Q50 -196 0 -196 Q-50 -196 -98 -190 Q-106 -190 -110 -200Z',
    '#d2503c', line(3.4)) + path(Array.from({ length: 9 },
    (_, i) => `M${-52 + i * 13} -244 Q${n((-52 + i * 13) * 1.3)} -220 ${n((-52 + i * 13) * 1.75)} -198`).join(' '), 'none', stroke('#9a2a20', 3, .75))
    + rect(-66, -256, 132, 13, 6, '#8a2f24', line()) + path('M-66 -250 Q-82 -252 -80 -266 M66 -250 Q82 -252 80 -266', 'none', stroke(O, 9))
    + path('M-66 -250 Q-82 -252 -80 -266 M66 -250 Q82 -252 80 -266', 'none', stroke('#f2b943', 4))
    + [-128, 128].map(x => path(`M${x} -106 V-92`, 'none', line(2.6)) + `<ellipse cx='${x}' cy='-80' rx='13' ry='12' fill='#f5503c' ${line(2.6)}/>`
    + rect(x - 6, -94, 12, 4, 2, '#f2b943', line(1.8)) + rect(x - 6, -70, 12, 4, 2, '#f2b943', line(1.8))
    + path(`M${x} -66 V-56`, 'none', stroke('#f2b943', 3))).join(''), 290, 22);

const lamp = ground2(92, shadowOn(18, 6) + rect(-5, -92, 10, 94, 3, '#8a5426', line()) + path('M-2 -88 H24', 'none', line(9))
    + path('M-2 -88 H24', 'none', stroke('#a9683a', 4))
    + `<circle cx='22' cy='-66' r='22' fill='#ffe27a' opacity='.35'/><ellipse cx='22' cy='-66' rx='12' ry='13' fill='#ff6a4a' ${line(2.6)}/>`
    + rect(16, -81, 12, 5, 2, '#f2b943', line(1.8)) + rect(16, -55, 12, 5, 2, '#f2b943', line(1.8)), 112, 10);

const sign = ground2(92, shadowOn(22, 7) + rect(-5, -66, 10, 68, 3, '#8a5426', line())
    + path('M-34 -62 H22 L36 -48 L22 -34 H-34Z', '#d9a468', line()) + path('M-24 -53 H10 M-24 -44 H4', 'none', stroke('#8a5426', 3.4))
    + path('M-26 -30 H16 V-12 H-26 L-38 -21Z', '#c98f52', line()), 82, 10);

const fence = ground2(120, shadowOn(54, 6) + path('M-54 -26 H54 M-54 -12 H54', 'none', line(9))
    + path('M-54 -26 H54 M-54 -12 H54', 'none', stroke('#d9a468', 4))
    + [-44, -15, 15, 44].map(x => path(`M${x - 6} 2 V-32 L${x} -40 L${x + 6} -32 V2Z`, '#e8bc84', line(2.6))).join(''), 56, 8);

const flowerBed = ground2(110, [[-34, -6, '#ff8fb4'], [-16, -16, '#ffe27a'], [4, -5, '#ff8fb4'], [22, -15, '#c99bff'],
    [38, -5, '#ffffff']].map(([x, y, color]) => path(`M${x} ${y} V${Number(y) + 14} M${x} ${Number(y) + 10} q-8 -2 -9 -8 M${x} ${Number(y) + 10} q8 -2 9 -8`,
        'none', stroke('#3f9150', 3)) + at(Number(x), Number(y),
        [0, 72, 144, 216, 288].map(a => `<circle cy='-6' r='5.4' fill='${color}' ${line(1.8)} transform='rotate(${a})'/>`).join('')
        + `<circle r='3.8' fill='#f2a93b' ${line(1.6)}/>`)).join(''), 56, 16);

/** Village well under a little roof, 140 by 166. */
const well = ground2(140, shadowOn(54, 15) + oval(0, -4, 48, 20, '#7d84a0', line()) + rect(-48, -34, 96, 30, 0, '#a3abc2')
    + path('M-48 -34 V-4 M48 -34 V-4', 'none', line())
    + path('M-40 -20 h18 M-6 -14 h20 M24 -22 h16 M-30 -8 h14 M8 -2 h16', 'none', stroke('#6d7292', 3)) + oval(0, -34, 48, 19, '#c5cde0', line())
        + oval(0, -33, 35, 12, '#2f6f9c', line(2.6))
    + path('M-18 -34 q9 -4 18 0', 'none', stroke('#a5f0ec', 3, .8)) + [-44, 44].map(x => rect(x - 5, -104, 10, 74, 3, '#8a5426', line(2.8))).join('')
        + rect(-46, -88, 92, 8, 3, '#a9683a', line(2.4))
    + path('M4 -84 V-58', 'none', stroke('#e8c98e', 3.4)) + path('M-6 -60 H14 L11 -42 H-3Z', '#c98f52', line(2.4))
    + path('M-66 -98 Q-40 -106 -22 -136 H22 Q40 -106 66 -98 Q62 -90 54 -90 Q0 -98 -54 -90 Q-62 -90 -66 -98Z', '#3f7fb8', line(3.2))
    + path('M-12 -134 L-26 -98 M12 -134 L26 -98 M0 -134 V-98', 'none', stroke('#24527f', 2.8)) + rect(-28, -142, 56, 10, 5, '#24527f', line(2.6)), 166, 16);

/** Market stall, 200 by 170. */
const stall = ground2(200, shadowOn(84, 13) + rect(-76, -44, 152, 44, 4, '#a9683a', line())
    + path('M-76 -24 H76 M-38 -44 V0 M0 -44 V0 M38 -44 V0', 'none', stroke('#7a4a22', 2.8))
    + rect(-84, -54, 168, 14, 5, '#d9a468', line()) + [-80, 80].map(x => rect(x - 5, -130, 10, 132, 3, '#8a5426', line(2.8))).join('')
    + [[-58, '#ff6a5a'], [-42, '#ff8a4a'], [-50, '#ff6a5a'], [-6, '#ffd45a'], [10, '#ffd45a'], [2, '#f5bb38'], [46, '#9fd668'], [62, '#7cc75c'],
        [54, '#b4e582']].map(([x, color], i) =>
        dot(Number(x), i % 3 === 2 ? -70 : -60, 9, String(color), line(2.2)) + dot(Number(x) - 3, i % 3 === 2 ? -73 : -63, 2.4, '#ffffff', "opacity='.8'")).join('')
    + path('M-96 -104 L-78 -146 H78 L96 -104Z', '#fdf1d4', line(3.2)) + [-2, 0,
        2].map(i => path(`M${i * 32 - 16} -104 L${i * 26 - 13} -146 H${i * 26 + 13} L${i * 32 + 16} -104Z`, '#e2503a')).join('')
    + [-3, -2, -1, 0, 1, 2].map(i => path(`M${i * 32} -104 q16 22 32 0Z`, i % 2 ? '#fdf1d4' : '#e2503a', line(2.6))).join('')
        + path('M-96 -104 L-78 -146 H78 L96 -104Z', 'none', line(3.2)), 170, 16);

/** Gate over a road, 330 by 260; one walks between its pillars. */
const gate = ground2(330, [-104, 104].map(x => `<ellipse cx='${x + 4}' cy='0' rx='26' ry='9' fill='#163a24' opacity='.34'/>`
    + rect(x - 18, -16, 36, 18, 4, '#a3abc2', line()) + rect(x - 11, -172, 22, 158, 4, '#c8452f', line())
    + path(`M${x - 5} -160 V-24`, 'none', stroke('#ff8a6a', 4, .7)) + rect(x - 14, -36, 28, 8, 3, '#f2b943', line(2.2))).join('')
        + rect(-126, -160, 252, 16, 5, '#c8452f', line()) + rect(-116, -132, 232, 11, 4, '#a4352a', line(2.6))
    + path('M-158 -170 Q-124 -180 -104 -210 H104 Q124 -180 158 -170 Q154 -158 142 -158 Q0 -174 -142 -158 Q-154 -158 -158 -170Z', '#3f7fb8', line(3.4))
    + path(Array.from({ length: 15 }, (_, i) => `M${-98 + i * 14} -208 L${n((-98 + i * 14) * 1.36)} -168`).join(' '), 'none', stroke('#24527f', 2.8))
        + rect(-112, -220, 224, 13, 6, '#24527f', line())
    + [-1, 1].map(k => path(`M${k * 110} -214 Q${k * 130} -216 ${k * 128} -234`, 'none', line(9))
        + path(`M${k * 110} -214 Q${k * 130} -216 ${k * 128} -234`, 'none', stroke('#f2b943', 4))).join('')
    + rect(-42, -168, 84, 44, 5, '#2a2556', line()) + rect(-36, -162, 72, 32, 3, 'none', stroke('#f2b943', 3))
        + word('雲津', 28, 0, -136, '#ffe9a3', '#2a2556', 2), 260, 14);

/** A punt at its mooring, 210 by 100. */
const boat = ground2(210, oval(4, -2, 92, 15, '#1f5f8a', "opacity='.45'")
    + path('M-98 -34 Q-60 -20 0 -20 Q60 -20 98 -34 Q84 4 50 6 H-50 Q-84 4 -98 -34Z', '#a9683a', line())
    + path('M-88 -22 Q0 -2 88 -22', 'none', stroke('#7a4a22', 3.4))
    + path('M-42 -20 Q-44 -66 0 -68 Q44 -66 42 -20Z', '#e8c98e', line())
        + path('M-30 -22 Q-30 -56 0 -58 M-14 -22 Q-14 -58 0 -60 M14 -22 Q16 -56 2 -60 M30 -22 Q32 -52 6 -60', 'none', stroke('#b98a4e', 3))
    + path('M72 -26 L92 -84', 'none', line(8)) + path('M72 -26 L92 -84', 'none', stroke('#c98f52', 4)) + dot(64, -40, 9, '#ff6a4a', line(2.4)), 100, 14);

/** The near rail of a bridge, 236 by 56. */
const rail = ground2(236, rect(-112, -22, 224, 10, 5, '#a4452f', line()) + rect(-112, -6, 224, 10, 5, '#a4452f', line())
    + [-2, -1, 0, 1, 2].map(i => rect(i * 49 - 7, -34, 14, 42, 5, '#c0553a', line()) + dot(i * 49, -34, 8, '#f2b943', line())).join(''), 56, 10);

const cloudShade = svg(560, 280,
    `<g filter='url(#blur10)' fill='#1f4a5a' opacity='.17'>${[[190, 150, 150, 70], [330, 120, 130, 76], [400, 170, 120, 62], [270, 190, 170, 60]].map(([x, y, rx, ry]) => oval(x, y, rx, ry, '#1f4a5a')).join('')}</g>`);

export function map(): Record<string, string> {
    return {
        demo_field_jpg: drawGround(SPRING, FERRY), demo_woods_png: woods(SPRING),
        demo_grass_jpg: svg(512, 512, rect(0, 0, 512, 512, 0, SPRING.grass[1])
            + Array.from({ length: 60 }, (_, i) => path(`M${(i * 83) % 490 + 10} ${(i * 137) % 480 + 24} q-2 -9 -8 -12 m8 12 q0 -11 1 -16 m-1 16 q3 -8 9 -10`,
                'none', stroke(SPRING.tuft, 3, .5))).join('')),
        demo_pond_png: pond, demo_tree_png: tree('#c8f59a', '#62bf58', '#2f8a4a'), demo_cherry_png: tree('#ffffff', '#ffb3cf', '#e07aa4', '#fff0f6'),
            demo_maple_png: tree('#ffe29a', '#f79a3c', '#c8522a'),
        demo_pine_png: pine, demo_bush_png: bush, demo_rock_png: rock, demo_house_png: house, demo_lamp_png: lamp, demo_sign_png: sign,
            demo_fence_png: fence, demo_flowers_png: flowerBed,
        demo_house2_png: house.replaceAll('#d2503c', '#3f7fb8').replaceAll('#9a2a20', '#24527f').replaceAll('#ff9a7a', '#9fd2ff').replaceAll('#8a2f24', '#24527f'),
        demo_well_png: well, demo_stall_png: stall, demo_gate_png: gate, demo_boat_png: boat, demo_rail_png: rail,
        demo_cloud_png: cloudShade, demo_shade_png: svg(90, 28, oval(45, 14, 42, 12, '#163a24', "opacity='.34'")),
        road01_png: svg(64, 64, rect(0, 0, 64, 64, 0, SPRING.road[1]) + path('M10 16 h8 M40 30 h10 M18 48 h9', 'none', stroke(SPRING.road[0], 4, .5))),
    };
}

/** What also stands in other scenes. */
export const PROPS = { tree: tree('#c8f59a', '#62bf58', '#2f8a4a'), cherry: tree('#ffffff', '#ffb3cf', '#e07aa4', '#fff0f6'), maple: tree('#ffe29a', '#f79a3c', '#c8522a'), pine, bush, rock, lamp, flowerBed, stall, house, boat };
