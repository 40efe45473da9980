import { at, dot, n, oval, path, rect, stroke, svg } from './pen';

type Point = [number, number];
type Ellipse = [x: number, y: number, rx: number, ry: number];

/** Rounds on the ground are seen from the side. */
const FLAT = .42;

/** Colours of a landscape. */
export interface Land {
    grass: [string, string, string];
    patch: string;
    tuft: string;
    road: [string, string, string];
    flowers: string[];
    /** Light, main and deep colour of the tree tops: the commonest, the next, and a rare one. */
    leaves: [common: string[], next: string[], rare: string[]];
}

export const SPRING: Land = {
    grass: ['#98d670', '#7cc75c', '#62b04f'], patch: '#b4e582', tuft: '#4d9c48', road: ['#b98a4e', '#e8c98e', '#f6e3b8'],
    flowers: ['#ffffff', '#ffe27a', '#ffb3d0', '#c9b3ff'],
    leaves: [['#a5e07a', '#6cc25c', '#3a8a4a'], ['#86d670', '#4fae56', '#2b7444'], ['#ffe0ec', '#ffa9c8', '#c9608c']],
};

export const AUTUMN: Land = {
    grass: ['#dcc468', '#cfb257', '#b8973f'], patch: '#eddb8a', tuft: '#9a7a2c', road: ['#a5693c', '#d9a874', '#ecc9a0'],
    flowers: ['#e8542f', '#f79a3c', '#fff3cf'],
    leaves: [['#ffd98a', '#f5993a', '#b5552a'], ['#ffab85', '#e05a38', '#9a2f24'], ['#fff2a8', '#f2cc4a', '#b8892a']],
};

export const WINTER: Land = {
    grass: ['#eef5fd', '#e0ebf8', '#bfd2ec'], patch: '#ffffff', tuft: '#8fa9cc', road: ['#8f9cbb', '#bcc5da', '#d9dfee'],
    flowers: ['#a8d8ff', '#ffc2d2'],
    leaves: [['#ffffff', '#d5e6f6', '#6f94b8'], ['#f0fbff', '#7fb5ae', '#3f7478'], ['#ffffff', '#f3cfe0', '#b5799c']],
};

/** A high plain at dusk, where stars have fallen. */
export const DUSK: Land = {
    grass: ['#a79be0', '#8f83cf', '#7569b5'], patch: '#c4b4f0', tuft: '#5a4f9c', road: ['#5f4f8c', '#bcaad6', '#dccdec'],
    flowers: ['#ffe9a3', '#9fecff', '#ffc2ec'],
    leaves: [['#d0c2ff', '#8d7ce0', '#4f429c'], ['#b0e4ff', '#66a4de', '#325c98'], ['#ffd6f0', '#e892d0', '#9a4d8c']],
};

/** Red sand with a few green places. */
export const SAND: Land = {
    grass: ['#f4cf94', '#eabc78', '#d6a35c'], patch: '#fbe2b0', tuft: '#a8793a', road: ['#a85f3c', '#dc9868', '#f0bd92'],
    flowers: ['#ff7a5a', '#fff3cf', '#8fd8b0'],
    leaves: [['#d4e890', '#94bc5c', '#527c3c'], ['#f0a880', '#cf7048', '#8c3f2c'], ['#f4dca0', '#cfa05c', '#8a6030']],
};

/** Above the clouds, in three moods. */
export const CLOUDS: Record<'day' | 'dusk' | 'night', Land> = {
    day: { grass: ['#e4f0ff', '#cfe2fb', '#b4cef2'], patch: '#ffffff', tuft: '#a9c2ea', road: ['#a8a0c8', '#f4ead0', '#fffaf0'], flowers: ['#ffe9a3', '#ffffff', '#ffc2dc'],
        leaves: [['#ffffff', '#eef5ff', '#a9bfe6'], ['#ffffff', '#dceafc', '#98b2e0'], ['#ffffff', '#ffeef4', '#d8a8c4']] },
    dusk: { grass: ['#ffd8c8', '#f8bcb8', '#e49cac'], patch: '#ffeede', tuft: '#c87a94', road: ['#a0607c', '#ffe6b8', '#fff6e0'], flowers: ['#ffe27a', '#ffffff', '#d8b4ff'],
        leaves: [['#ffffff', '#ffe0d4', '#d88a94'], ['#fff6e0', '#ffcca8', '#cc7a70'], ['#ffffff', '#f4c0dc', '#b878a8']] },
    night: { grass: ['#5a60b0', '#484e9c', '#3a3f86'], patch: '#7a84cc', tuft: '#8f98e0', road: ['#262a68', '#a9b0e4', '#ccd2f8'], flowers: ['#ffe9a3', '#bfe6ff', '#ffffff'],
        leaves: [['#c8d0ff', '#8088d0', '#343a80'], ['#b0b8f4', '#6a72c0', '#2c3270'], ['#e4ccff', '#9a80d0', '#4a3a88']] },
};

/** What lies on the ground of a map. Tree tops stand along its border wherever nothing else does. */
export interface Place {
    size: Point;
    /** Where the heroes walk; a closed road ends where it begins. */
    roads: { points: Point[]; closed?: boolean }[];
    /** Paved rounds: the middle and half the width. */
    courts: [x: number, y: number, rx: number][];
    /** Stepping stones. */
    stones?: Point[];
    river?: { points: Point[]; width: number };
    /** Wooden decks over the river: left, top, width, height. */
    bridges?: [number, number, number, number][];
    /** More tree tops, in ellipses. */
    woods?: Ellipse[];
    /** Places without tree tops, tufts and flowers. */
    clear: Ellipse[];
}

/** The same numbers on every build. */
function dice(seed: number): (from: number, to: number) => number {
    let state = seed;
    return (from, to) => from + (state = state * 16807 % 2147483647) / 2147483647 * (to - from);
}

/** Points along a smooth line, about every 16 pixels. */
export function along(points: Point[], closed = false): Point[] {
    const out: Point[] = [], last = points.length - 1;
    const p = (i: number) => (closed ? points[(i + points.length) % points.length] : points[Math.min(last, Math.max(0, i))]);
    for (let i = 0; i < (closed ? points.length : last); i++) {
        const [a, b, c, e] = [p(i - 1), p(i), p(i + 1), p(i + 2)], steps = Math.ceil(Math.hypot(c[0] - b[0], c[1] - b[1]) / 16);
        for (let k = 0; k < steps; k++) {
            const t = k / steps;
            const mix = (v: 0 | 1) => .5 * (2 * b[v] + (c[v] - a[v]) * t + (2 * a[v] - 5 * b[v] + 4 * c[v] - e[v]) * t * t
                + (3 * b[v] - a[v] - 3 * c[v] + e[v]) * t ** 3);
            out.push([mix(0), mix(1)]);
        }
    }
    return out;
}

function ground(land: Land, place: Place): string {
    const [W, H] = place.size, area = W * H / (1024 * 1536), roll = dice(11), pick = <T>(list: T[]) => list[Math.floor(roll(0, list.length))];
    const many = <T>(count: number, make: () => T) => Array.from({ length: Math.round(count * area) }, make);
    const way = place.roads.flatMap(r => along(r.points, r.closed)).map(([x, y]) => [x, y, roll(33, 43)]);
    const stream = place.river ? along(place.river.points) : [], bank = (place.river?.width ?? 0) / 2 + 26;
    const inside = ([x, y]: Point, list: Ellipse[], grow = 0) => list.some(([a, b, rx, ry]) => Math.hypot((x - a) / (rx + grow), (y - b) / (ry + grow)) < 1);
    const courts = place.courts.map(([x, y, rx]): Ellipse => [x, y, rx, rx * FLAT]);
    const isFree = (p: Point, room: number) => way.every(([a, b]) => Math.hypot(a - p[0], b - p[1]) > room)
        && stream.every(([a, b]) => Math.hypot(a - p[0], b - p[1]) > bank + room * .4)
        && !inside(p, courts, room * .4) && !inside(p, place.clear);

    const road = (grow: number, color: string, more = '') =>
        `<g ${more}>${way.map(([x, y, r]) => dot(n(x), n(y), n(r + grow), color)).join('')}</g>`;
    const blots = many(60, () => oval(n(roll(0, W)), n(roll(0, H)), n(roll(50, 150)), n(roll(24, 66)), pick([land.patch, land.patch, land.grass[2]]),
        `opacity='${n(roll(.25, .55))}'`));
    const pebbles = many(170, () => {
        const [x, y] = pick(way);
        return oval(n(x + roll(-30, 30)), n(y + roll(-28, 28)), n(roll(3, 8)), n(roll(2, 5)), pick([land.road[0], '#fff6dc']), `opacity='${n(roll(.25, .55))}'`);
    });
    const spots = (count: number, room: number) => many(count, (): Point => [n(roll(60, W - 60)), n(roll(150, H - 60))]).filter(p => isFree(p, room));
    const tufts = spots(420, 56).map(([x, y]) => path(`M${x} ${y} q-2 -9 -8 -12 M${x} ${y} q0 -11 1 -16 M${x} ${y} q3 -8 9 -10`, 'none', stroke(land.tuft, 3, .5)));
    const bloom = (x: number, y: number, color: string) => at(n(x), n(y), path('M0 2 V9', 'none', stroke(land.tuft, 2.4))
        + [0, 90, 180, 270].map(a => dot(0, -3.6, 3.4, color, `transform='rotate(${a})'`)).join('') + dot(0, 0, 2.4, '#f2a93b'));
    const flowers = spots(70, 74).map(([x, y]) => {
        const color = pick(land.flowers);
        return Array.from({ length: Math.floor(roll(3, 8)) }, () => bloom(x + roll(-30, 30), y + roll(-18, 18), color)).join('');
    });

    return `<defs><linearGradient id='g' x1='0' y1='0' x2='0' y2='1'>${[0, .5, 1].map((at, i) => `<stop offset='${at}' stop-color='${land.grass[i % 2]}'/>`).join('')}</linearGradient></defs>`
        + rect(0, 0, W, H, 0, 'url(#g)') + `<g filter='url(#blur10)'>${blots.join('')}</g>` + road(11, land.grass[2], "opacity='.55' filter='url(#blur4)'")
        + road(4, land.road[0]) + road(0, land.road[1]) + road(-16, land.road[2], "opacity='.8' filter='url(#blur10)'") + pebbles.join('')
        + place.courts.map(c => court(land, ...c)).join('') + (place.stones ?? []).map(stone).join('') + (place.river ? water(stream, place.river.width) : '')
        + (place.bridges ?? []).map(b => deck(...b)).join('') + tufts.join('') + flowers.join('') + forest(land, place, isFree);
}

function court(land: Land, x: number, y: number, rx: number): string {
    const ry = n(rx * FLAT), rings = Math.floor(rx / 32), spoke = (a: number, r: number) => `${n(x + Math.cos(a) * r)} ${n(y + Math.sin(a) * r * FLAT)}`;
    return oval(x, y + 3, rx + 6, ry + 5, land.road[0]) + oval(x, y, rx, ry, '#dcd5c4')
        + Array.from({ length: rings }, (_, i) => oval(x, y, rx - i * 32, n((rx - i * 32) * FLAT), 'none', stroke('#b5ab95', 2, .8))).join('')
        + path(Array.from({ length: 18 }, (_, i) => `M${spoke(i * Math.PI / 9, 24)} L${spoke(i * Math.PI / 9, rx)}`).join(' '), 'none', stroke('#b5ab95', 2, .6));
}

function stone([x, y]: Point, i: number): string {
    const w = 20 + i * 7 % 5;
    return oval(x, y + 3, w, n(w * .52), '#6d7a6a', "opacity='.5'") + oval(x, y, w, n(w * .52), '#cfd3dc', stroke('#8d93a8', 2));
}

/** A river with sandy banks, ripples, reeds and water lilies. */
function water(stream: Point[], width: number): string {
    const roll = dice(5), line = `M${stream.map(([x, y]) => `${n(x)} ${n(y)}`).join(' L')}`,
        flow = (w: number, color: string, more = '') => path(line, 'none', stroke(color, w) + ` ${more}`);
    const ripples = stream.filter((_, i) => i % 3 === 0).map(([x, y]) => {
        const off = width * .34, a = n(x + roll(-off, off)), b = n(y + roll(-off, off)), w = n(roll(14, 30));
        return path(`M${a} ${b} q${w / 2} -${n(w / 4)} ${w} 0`, 'none', stroke('#ffffff', 3.4, .6));
    });
    // On both banks, square to the stream.
    const edge = (i: number, side: number, off: number): Point => {
        const [a, b] = [stream[Math.max(0, i - 1)], stream[Math.min(stream.length - 1, i + 1)]], d = Math.hypot(b[0] - a[0], b[1] - a[1]);
        return [n(stream[i][0] - (b[1] - a[1]) / d * side * off), n(stream[i][1] + (b[0] - a[0]) / d * side * off)];
    };
    const reed = ([x, y]: Point) => path(`M${x} ${y} q-3 -24 -10 -34 M${x + 5} ${y} q0 -26 2 -40 M${x + 10} ${y} q4 -20 12 -28`, 'none', stroke('#3f8f45', 4))
        + rect(x + 3, y - 48, 7, 16, 3.5, '#8a5426', stroke('#5a2f0c', 1.8));
    const pad = ([x, y]: Point, i: number) => at(x, y, path('M0 0 L16 -7 Q20 8 0 10 Q-20 8 -18 -2 Q-12 -12 6 -10Z', '#5fbf62', stroke('#2f8048', 2))
        + (i % 2 ? '' : at(2, -4,
            [0, 60, -60, 30, -30].map(a => path('M0 2 Q-6 -6 0 -14 Q6 -6 0 2Z', '#ffb3d0', `${stroke('#c04a72', 1.6)} transform='rotate(${a})'`)).join('')
            + dot(0, -1, 3, '#ffe27a'))), n(roll(.7, 1.1)));
    const steps = Array.from({ length: Math.floor(stream.length / 9) }, (_, i) => i * 9 + 4);
    return flow(width + 44, '#62b04f', "opacity='.5' filter='url(#blur4)'") + flow(width + 34, '#caa566') + flow(width + 24, '#f0dba8')
        + flow(width + 6, '#ffffff', "opacity='.8'")
        + flow(width, '#3f9fd0') + flow(width - 20, '#55c4de') + flow(width * .42, '#86e2ea', "opacity='.55' filter='url(#blur10)'") + ripples.join('')
        + steps.filter((_, i) => i % 3).map((s, i) => pad(edge(s, i % 2 ? 1 : -1, width * .33), i)).join('')
            + steps.map((s, i) => reed(edge(s, i % 2 ? -1 : 1, width / 2 + 4))).join('');
}

/** A wooden bridge, its planks square to the way. The rail in front is a thing of its own. */
function deck(x: number, y: number, w: number, h: number): string {
    const isUp = h > w, length = isUp ? h : w, across = isUp ? w : h, planks = Math.round(length / 22);
    const plank = (i: number) => (isUp ? rect(x, n(y + i * length / planks), w, n(length / planks), 3, i % 3 ? '#d6a469' : '#c99357', stroke('#7a4a22', 2.4))
        : rect(n(x + i * length / planks), y, n(length / planks), h, 3, i % 3 ? '#d6a469' : '#c99357', stroke('#7a4a22', 2.4)));
    const beam = (from: number, more = '') => (isUp ? rect(x + from, y - 6, 12, h + 12, 5, '#a4452f', more) : rect(x - 6, y + from, w + 12, 12, 5, '#a4452f', more));
    const posts = Array.from({ length: 5 }, (_, i) => i / 4 * (length - 14)), edge = stroke('#2b1a3a', 3);
    const post = (a: number, b: number) => rect(n(a), n(b), 14, 34, 5, '#c0553a', edge) + dot(n(a + 7), n(b), 8, '#f2b943', edge);
    return rect(x + 4, y + 16, w, h, 8, '#1f5f8a', "opacity='.45'") + Array.from({ length: planks }, (_, i) => plank(i)).join('')
        + (isUp ? beam(-8, edge) + beam(across - 4, edge) + posts.map(p => post(x - 9, y + p - 22) + post(x + w - 5, y + p - 22)).join('')
            : beam(-10, edge) + posts.map(p => post(x + p, y - 32)).join(''));
}

/** Tree tops around the walkable ground, the nearer ones in front. */
function forest(land: Land, place: Place, isFree: (p: Point, room: number) => boolean): string {
    const [W, H] = place.size, roll = dice(23), crowns: [number, number, number][] = [];
    const grow = (x: number, y: number, from: number, to: number) => crowns.push([x + roll(-14, 14), y + roll(-12, 12), roll(from, to)]);
    for (let x = -30; x < W + 50; x += 58) for (const y of [20, 74, H - 8]) grow(x, y, 38, 57);
    for (let y = 120; y < H - 30; y += 62) for (const x of [-4, W + 4]) grow(x, y, 36, 54);
    for (const [cx, cy, rx, ry] of place.woods ?? []) {
        for (let y = cy - ry; y <= cy + ry; y += 50) for (let x = cx - rx; x <= cx + rx; x += 62) if (Math.hypot((x - cx) / rx, (y - cy) / ry) <= 1) grow(x
            + (y / 50 & 1) * 30, y, 36, 54);
    }
    return treeTops(land, crowns.filter(([x, y]) => isFree([x, y], 86)), roll);
}

/** Tree tops seen from the side of the road: middle and size of each. */
function treeTops(land: Land, crowns: [x: number, y: number, r: number][], roll: (from: number, to: number) => number): string {
    return crowns.sort((a, b) => a[1] - b[1]).map(([x, y, r]) => {
        const hue = roll(0, 1), [light, main, deep] = land.leaves[hue > .9 ? 2 : hue > .55 ? 1 : 0];
        return oval(n(x + 4), n(y + r * .72), n(r * 1.02), n(r * .38), '#1f4a34', "opacity='.32'") + at(n(x), n(y),
            path('M-9.6 2 Q-12 -5 -6 -7 Q-4 -12 1 -10 Q7 -12 8 -6 Q13 -2 9 4 Q6 8 0 6 Q-6 9 -9.6 2Z', main, stroke(deep, .5))
            + path('M-9.4 2.2 Q-5 5 0 2.5 Q6 5 9.2 2 Q7 8 0 6 Q-6 8.6 -9.4 2.2Z', deep, "opacity='.4'")
            + path('M-7 -4 Q-5 -7 -2 -6 M1 -8 Q4 -9 6 -6 M-4 0 Q-2 -2 1 -1', 'none', stroke(light, 1.1, .85)), n(r / 10));
    }).join('');
}

/** Deep woods beside a map, 352 wide and 768 high; they go on below themselves, and their edge reaches 64 over the map. */
export function woods(land: Land): string {
    const roll = dice(31), height = 768, crowns: [number, number, number][] = [];
    for (let y = 0, row = 0; y < height; y += 48, row++) for (let x = row & 1 ? -20
        : 12; x < 372; x += 64) crowns.push([Math.min(352, x + roll(-12, 12)), y + roll(-10, 10), roll(38, 52)]);
    const hues = crowns.map(() => roll(0, 1));
    // The same tops above and below, so that no seam shows.
    const tops = [-height, 0, height].flatMap(off => crowns.map(([x, y, r], i) => ({ crown: [x, y + off, r] as [number, number, number], hue: hues[i] })))
        .filter(({ crown: [, y, r] }) => y > -r * 2 && y < height + r * 2).sort((a, b) => a.crown[1] - b.crown[1]);
    return svg(416, height, rect(0, 0, 352, height, 0, land.leaves[0][2]) + tops.map(({ crown, hue }) => treeTops(land, [crown], () => hue)).join(''));
}

/** The round that every newcomer walks; its pond is a thing of its own. */
const ROUND = { points: [[512, 1176], [740, 1124], [852, 900], [846, 640], [758, 440], [512, 362], [266, 440], [176, 650], [184, 900], [300, 1116]] as Point[],
    closed: true };
const TO_THE_INN: Point[] = [[512, 362], [508, 280], [512, 214]];
const STONES: Point[] = [[512, 905], [520, 946], [504, 984], [516, 1024], [508, 1062], [512, 1100]];
const POND: Ellipse = [512, 768, 161, 140];

/** A ferry village: the round with its pond, a river with two bridges, houses about a well, orchards. */
export const FERRY: Place = {
    // South of the last road, so much grass that the bars of the screen leave the road free.
    size: [2048, 2472],
    roads: [
        ROUND, { points: TO_THE_INN },
        { points: [[512, 1176], [530, 1300], [500, 1440], [505, 1580], [505, 1720], [505, 1900], [540, 2030]] },
        { points: [[852, 900], [940, 886], [1060, 884], [1240, 884], [1420, 886], [1520, 888]] },
        { points: [[1625, 800], [1636, 660], [1632, 540], [1640, 400], [1632, 200], [1640, -20]] },
        { points: [[1625, 960], [1630, 1120], [1640, 1320], [1620, 1560], [1632, 1780], [1630, 1960], [1560, 2050]] },
        { points: [[540, 2030], [760, 2066], [1050, 2040], [1320, 2070], [1560, 2050], [1800, 2066], [2090, 2040]] },
        { points: [[540, 2030], [380, 2070], [230, 2040]] },
    ],
    courts: [[512, 247, 184], [1625, 885, 250], [230, 2040, 110]],
    stones: STONES,
    river: { points: [[1290, -80], [1310, 200], [1228, 480], [1240, 884], [1290, 1200], [1190, 1480], [940, 1690], [505, 1796], [220, 1760], [-80, 1800]], width: 124 },
    bridges: [[1136, 838, 212, 92], [452, 1696, 106, 200]],
    woods: [[1050, 480, 80, 260], [1060, 1250, 70, 220], [1440, 260, 90, 150], [1900, 300, 120, 200], [1400, 1640, 110, 150], [1180, 1880, 260, 60],
        [860, 1560, 120, 60], [1880, 1640, 120, 200], [140, 1590, 120, 60]],
    clear: [POND, [512, 200, 176, 130], [1420, 600, 190, 150], [1850, 600, 170, 150], [1400, 1250, 170, 160], [1870, 1260, 150, 160], [1640, 300, 120, 140]],
};

/** Draws the ground of a place, and over it what never has to hide a figure. */
export const drawGround = (land: Land, place: Place, over = ''): string => svg(...place.size, ground(land, place) + over);
