import { at, C, path, rect, stroke, svg } from './pen';

/** The ground of a map and what stands on it. Ground has soft edges; what stands up has the dark outline of the figures. */
const O = C.line;
const line = (w = 3) => stroke(O, w);
const n = (v: number) => Math.round(v * 10) / 10;
type Point = [number, number];

/** Colours of a landscape. */
interface Land {
    grass: [string, string, string];
    patch: string;
    tuft: string;
    road: [string, string, string];
    flowers: string[];
    leaf: [string, string, string];
}

const SPRING: Land = { grass: ['#98d670', '#7cc75c', '#62b04f'], patch: '#b4e582', tuft: '#4d9c48', road: ['#b98a4e', '#e8c98e', '#f6e3b8'],
    flowers: ['#ffffff', '#ffe27a', '#ffb3d0', '#c9b3ff'], leaf: ['#86d670', '#4fae56', '#2b7444'] };

/** The same numbers on every build. */
function dice(seed: number): (from: number, to: number) => number {
    let state = seed;
    return (from, to) => from + (state = state * 16807 % 2147483647) / 2147483647 * (to - from);
}

const W = 1024, H = 1536;
/** The round that the heroes walk, and the ways off it. */
const ROUND: Point[] = [[512, 1176], [740, 1124], [852, 900], [846, 640], [758, 440], [512, 362], [266, 440], [176, 650], [184, 900], [300, 1116]];
const BRANCHES: Point[][] = [[[512, 362], [508, 280], [512, 214]], [[512, 1176], [530, 1300], [488, 1420], [500, 1560]], [[852, 900], [940, 872], [1060, 884]]];

/** Points along a smooth line, about every 16 pixels. */
function along(points: Point[], closed: boolean): Point[] {
    const out: Point[] = [], p = (i: number) => (closed ? points[(i + points.length) % points.length] : points[Math.min(points.length - 1, Math.max(0, i))]);
    for (let i = 0; i < points.length - (closed ? 0 : 1); i++) {
        const [a, b, c, e] = [p(i - 1), p(i), p(i + 1), p(i + 2)], steps = Math.ceil(Math.hypot(c[0] - b[0], c[1] - b[1]) / 16);
        for (let k = 0; k < steps; k++) {
            const t = k / steps, mix = (v: 0 | 1) => .5 * (2 * b[v] + (c[v] - a[v]) * t + (2 * a[v] - 5 * b[v] + 4 * c[v] - e[v]) * t * t
                + (3 * b[v] - a[v] - 3 * c[v] + e[v]) * t ** 3);
            out.push([mix(0), mix(1)]);
        }
    }
    return out;
}

function ground(land: Land): string {
    const roll = dice(11), pick = <T>(list: T[]) => list[Math.floor(roll(0, list.length))];
    const way = [along(ROUND, true), ...BRANCHES.map(b => along(b, false))].flat().map(([x, y]) => [x, y, roll(33, 43)]);
    const free = (room: number) => ([x, y]: Point) => way.every(([a, b]) => Math.hypot(a - x, b - y) > room) && Math.hypot((x - 512) / 1.15,
        y - 768) > 140 && Math.hypot((x - 512) / 3, y - 250) > 70;
    const spots = (count: number, room: number) => Array.from({ length: count }, (): Point => [n(roll(60, W - 60)), n(roll(150, H - 60))]).filter(free(room));
    const road = (grow: number, color: string,
        more = '') => `<g fill='${color}' ${more}>${way.map(([x, y, r]) => `<circle cx='${n(x)}' cy='${n(y)}' r='${n(r + grow)}'/>`).join('')}</g>`;
    const blots = Array.from({ length: 60 },
        () => `<ellipse cx='${n(roll(0, W))}' cy='${n(roll(0, H))}' rx='${n(roll(50, 150))}' ry='${n(roll(24, 66))}' fill='${pick([land.patch, land.patch, land.grass[2]])}' opacity='${n(roll(.25, .55))}'/>`).join('');
    const pebbles = Array.from({ length: 170 },
        () => { const [x, y] = pick(way); return `<ellipse cx='${n(x + roll(-30, 30))}' cy='${n(y + roll(-28, 28))}' rx='${n(roll(3, 8))}' ry='${n(roll(2, 5))}' fill='${pick([land.road[0], '#fff6dc'])}' opacity='${n(roll(.25, .55))}'/>`; }).join('');
    const tufts = spots(420, 56).map(([x, y]) => path(`M${x} ${y} q-2 -9 -8 -12 M${x} ${y} q0 -11 1 -16 M${x} ${y} q3 -8 9 -10`, 'none',
        stroke(land.tuft, 3, .5))).join('');
    const bloom = (x: number, y: number, color: string) => at(n(x), n(y), path('M0 2 V9', 'none', stroke(land.tuft, 2.4))
        + [0, 90, 180, 270].map(a => `<circle cy='-3.6' r='3.4' fill='${color}' transform='rotate(${a})'/>`).join('') + `<circle r='2.4' fill='#f2a93b'/>`);
    const flowers = spots(70, 74).map(([x, y]) => { const color = pick(land.flowers); return Array.from({ length: Math.floor(roll(3, 8)) },
        () => bloom(x + roll(-30, 30), y + roll(-18, 18), color)).join(''); }).join('');
    const slab = (x: number, y: number, w: number) => `<ellipse cx='${x}' cy='${y + 3}' rx='${w}' ry='${n(w * .52)}' fill='#6d7a6a' opacity='.5'/><ellipse cx='${x}' cy='${y}' rx='${w}' ry='${n(w * .52)}' fill='#cfd3dc' ${stroke('#8d93a8', 2)}/>`;
    const plaza = `<ellipse cx='512' cy='250' rx='190' ry='62' fill='${land.road[0]}'/><ellipse cx='512' cy='247' rx='184' ry='57' fill='#dcd5c4'/>`
        + Array.from({ length: 6 }, (_, i) => `<ellipse cx='512' cy='247' rx='${184 - i * 32}' ry='${57 - i * 10}' fill='none' ${stroke('#b5ab95', 2, .8)}/>`).join('') + path(Array.from({ length: 18 }, (_, i) => { const a = i * Math.PI / 9; return `M${n(512 + Math.cos(a) * 24)} ${n(247 + Math.sin(a) * 7)} L${n(512 + Math.cos(a) * 183)} ${n(247 + Math.sin(a) * 56)}`; }).join(' '), 'none', stroke('#b5ab95', 2, .6));
    return `<defs><linearGradient id='g' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='${land.grass[0]}'/><stop offset='.5' stop-color='${land.grass[1]}'/><stop offset='1' stop-color='${land.grass[0]}'/></linearGradient></defs>`
        + rect(0, 0, W, H, 0, 'url(#g)') + `<g filter='url(#blur10)'>${blots}</g>` + road(11, land.grass[2], "opacity='.55' filter='url(#blur4)'")
        + road(4, land.road[0]) + road(0, land.road[1]) + road(-16, land.road[2], "opacity='.8' filter='url(#blur10)'") + pebbles + plaza
        + [[512, 905, 24], [520, 946, 21], [504, 984, 23], [516, 1024, 20], [508, 1062, 23],
        [512, 1100, 21]].map(([x, y, w]) => slab(x, y, w)).join('') + tufts + flowers + forest(land);
}

/** Tree tops around the walkable ground, the nearer ones in front. */
function forest(land: Land): string {
    const roll = dice(23), crowns: [number, number, number][] = [];
    for (let x = -30; x < W + 50; x += 58) {
        for (const y of [20, 74]) if (Math.abs(x - 512) > 150) crowns.push([x + roll(-14, 14), y + roll(-12, 12), roll(38, 56)]);
        if (Math.abs(x - 500) > 100) crowns.push([x + roll(-14, 14), H - roll(-6, 22), roll(40, 58)]);
    }
    for (let y = 120; y < H - 30; y += 62) {
        crowns.push([roll(-20, 12), y + roll(-12, 12), roll(36, 54)]);
        if (Math.abs(y - 880) > 70) crowns.push([W - roll(-20, 12), y + roll(-12, 12), roll(36, 54)]);
    }
    return crowns.sort((a, b) => a[1] - b[1]).map(([x, y, r]) => {
        const hue = roll(0, 1), [light, main, deep] = hue > .9 ? ['#ffe0ec', '#ffa9c8', '#c9608c'] : hue > .55 ? land.leaf : ['#a5e07a', '#6cc25c', '#3a8a4a'];
        return `<ellipse cx='${n(x + 4)}' cy='${n(y + r * .72)}' rx='${n(r * 1.02)}' ry='${n(r * .38)}' fill='#1f4a34' opacity='.32'/>`
            + at(n(x), n(y), path('M-9.6 2 Q-12 -5 -6 -7 Q-4 -12 1 -10 Q7 -12 8 -6 Q13 -2 9 4 Q6 8 0 6 Q-6 9 -9.6 2Z', main, stroke(deep, .5))
            + path('M-9.4 2.2 Q-5 5 0 2.5 Q6 5 9.2 2 Q7 8 0 6 Q-6 8.6 -9.4 2.2Z', deep, "opacity='.4'")
            + path('M-7 -4 Q-5 -7 -2 -6 M1 -8 Q4 -9 6 -6 M-4 0 Q-2 -2 1 -1', 'none', stroke(light, 1.1, .85)), n(r / 10));
    }).join('');
}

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
function tree(light: string, main: string, deep: string, blossom?: string): string {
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

const lamp = ground2(64, shadowOn(18, 6) + rect(-5, -92, 10, 94, 3, '#8a5426', line()) + path('M-2 -88 H24', 'none', line(9))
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
    [38, -5, '#ffffff']].map(([x, y, color]) => path(`M${x} ${y} V${Number(y) + 14} M${x} ${Number(y) + 10} q-8 -2 -9 -8 M${x} ${Number(y) + 10} q8 -2 9 -8`, 'none', stroke('#3f9150', 3)) + at(Number(x), Number(y), [0, 72, 144, 216, 288].map(a => `<circle cy='-6' r='5.4' fill='${color}' ${line(1.8)} transform='rotate(${a})'/>`).join('') + `<circle r='3.8' fill='#f2a93b' ${line(1.6)}/>`)).join(''), 56, 16);

export function map(): Record<string, string> {
    return {
        demo_field_jpg: svg(W, H, ground(SPRING)),
        demo_grass_jpg: svg(512, 512, rect(0, 0, 512, 512, 0, SPRING.grass[1])
            + Array.from({ length: 60 }, (_, i) => path(`M${(i * 83) % 490 + 10} ${(i * 137) % 480 + 24} q-2 -9 -8 -12 m8 12 q0 -11 1 -16 m-1 16 q3 -8 9 -10`, 'none', stroke(SPRING.tuft, 3, .5))).join('')),
        demo_pond_png: pond, demo_tree_png: tree('#c8f59a', '#62bf58', '#2f8a4a'), demo_cherry_png: tree('#ffffff', '#ffb3cf', '#e07aa4', '#fff0f6'),
            demo_maple_png: tree('#ffe29a', '#f79a3c', '#c8522a'),
        demo_pine_png: pine, demo_bush_png: bush, demo_rock_png: rock, demo_house_png: house, demo_lamp_png: lamp, demo_sign_png: sign,
            demo_fence_png: fence, demo_flowers_png: flowerBed,
        road01_png: svg(64, 64, rect(0, 0, 64, 64, 0, SPRING.road[1]) + path('M10 16 h8 M40 30 h10 M18 48 h9', 'none', stroke(SPRING.road[0], 4, .5))),
    };
}
