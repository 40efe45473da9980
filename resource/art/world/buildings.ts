import { fox, beastMoves, slime } from '../beasts';
import { shape } from '../icons';
import { at, C, canvas, dot, n, oval, path, rect, stroke, TONE, type Tone } from '../pen';

// The city's buildings. Each stands with its foot at 0, 0.

const line = (width = 3) => stroke(C.line, width);
const both = (draw: (side: number) => string) => draw(-1) + draw(1);
const STONE = ['#d3d6e4', '#a3a9bf', '#6d7292'] as const, WOOD = '#a4452f', PLASTER = '#fdf1d4', LIGHT = '#ffdf8a';

const glow = (y: number, r: number, color: string) => dot(0, y, r, color, "opacity='.75' filter='url(#blur10)'");

/** Stone base with steps. */
export const terrace = (w: number, h = 18) => rect(-w, -h, 2 * w, h, 3, STONE[1], line()) + rect(-w + 2, -h + 2, 2 * w - 4, 5, 2, STONE[0])
    + path(`M-24 ${-h} H24 L32 3 H-32Z`, STONE[0], line(2.6)) + path(`M-26 ${-h * .62} H26 M-29 ${-h * .25} H29`, 'none', stroke(STONE[2], 2));

/** Tiled roof with lifted eaves, which lie at `y`. */
export function roof(y: number, w: number, h: number, tone: Tone, ridge = .58): string {
    const [light, main, deep] = TONE[tone], top = w * ridge, ribs = Math.floor(top / 12);
    const tiles = Array.from({ length: 2 * ribs + 1 }, (_, i) => (i - ribs) * 12).map(x => `M${x} ${-h} Q${n(x * 1.15)} ${-h * .45} ${n(x * .9 / ridge)} -3`).join(' ');
    const horn = `M${-top - 2} ${-h - 3} q-12 -2 -11 -14 M${top + 2} ${-h - 3} q12 -2 11 -14`;
    return at(0, y, path(`M${-w} -12 Q${n(-w * .74)} -18 ${-top} ${-h} H${top} Q${n(w * .74)} -18 ${w} -12 Q${w - 3} 3 ${w - 14} 3 Q0 -4 ${14 - w} 3 Q${3 - w} 3 ${-w} -12Z`, main, line(3.2))
        + path(tiles, 'none', stroke(deep, 2.6, .6)) + path(`M${10 - w} -6 Q0 -14 ${w - 10} -6`, 'none', stroke(light, 3.5, .9))
        + (ridge > .3 ? path(horn, 'none', line(8)) + path(horn, 'none', stroke(C.gold2, 3.5)) + rect(-top - 4, -h - 8, 2 * top + 8, 11, 5, deep, line(2.6))
            : path(`M0 ${-h} v-22`, 'none', line(7)) + dot(0, -h - 5, 7, 'url(#gold)', line(2.4)) + dot(0, -h - 20, 4.5, 'url(#gold)', line(2))));
}

export const lattice = (x: number, y: number, w = 26, h = 26) => rect(x - w / 2, y - h / 2, w, h, 3, LIGHT, line(2.4))
    + path(`M${x} ${y - h / 2} v${h} M${x - w / 2} ${y} h${w}`, 'none', stroke('#8a4d17', 2));

export const arch = (y: number, w: number, h: number, fill: string) => path(`M${-w} ${y} V${y - h + w} A${w} ${w} 0 0 1 ${w} ${y - h + w} V${y}Z`, fill, line());
export const door = (y: number, w = 20, h = 50) => arch(y, w, h, '#7a3418') + path(`M0 ${y} v${-h}`, 'none', line(2.2)) + both(s => dot(s * 5, y - h * .4, 2.6, C.gold2));

/** A storey between pillars, its floor at `y`. */
export const storey = (y: number, w: number, h: number, wall = PLASTER) => rect(-w, y - h, 2 * w, h, 2, wall, line()) + rect(-w, y - h, 2 * w, 13, 0, '#2b1a3a', "opacity='.16'")
    + (w > 50 ? both(s => lattice(s * (w + 30) / 2, y - h * .48, Math.min(28, w - 46)) + rect(s * 30 - 4, y - h, 8, h, 2, WOOD, line(2.2))) : '')
    + both(s => rect(s * w - 5, y - h, 10, h, 2, WOOD, line(2.4)));

/** Masonry with battlements. */
export function keep(x: number, y: number, w: number, h: number, fill: string = STONE[1]): string {
    const teeth = Math.round(w / 11), step = 2 * w / (2 * teeth - 1);
    const joints = Array.from({ length: Math.floor(h / 18) }, (_, i) => `M${-w + 6 + (i % 2) * 10} ${-10 - i * 18} h16 M${w - 24 - (i % 2) * 6} ${-16 - i * 18} h14`).join(' ');
    return at(x, y, Array.from({ length: teeth }, (_, i) => rect(n(-w + 2 * i * step), -h - 12, n(step), 16, 1, fill, line(2.6))).join('')
        + rect(-w, -h, 2 * w, h, 2, fill, line()) + rect(-w + 2, -h + 2, 2 * w - 4, 6, 0, '#ffffff', "opacity='.3'") + path(joints, 'none', stroke(C.line, 2.2, .3)));
}

export const lantern = (x: number, y: number) => at(x, y, path('M0 0 v30', 'none', stroke(C.gold2, 2.6)) + oval(0, 15, 10, 9.5, '#f5503c', line(2.4)) + oval(-3, 13, 2.5, 4.5, '#ffc9a0'));
export const pennant = (x: number, y: number, h: number, tone: Tone, side = 1) => at(x, y, path(`M0 0 V${-h}`, 'none', line(6)) + path(`M0 0 V${-h}`, 'none', stroke('#c08a52', 2.4))
    + path(`M0 ${-h} q14 -5 30 4 l-9 8 l9 10 q-16 -8 -30 -2Z`, `url(#t-${tone})`, line(2.4)), `${side} 1`);
export const plaque = (y: number, thing: string, tone?: Tone, ground: Tone = 'dark', r = 23) =>
    dot(0, y, r + 3, 'url(#goldRim)', line(2.6)) + dot(0, y, r - 1.5, `url(#t-${ground})`) + at(0, y, shape(thing, tone), r / 42);
const thing = (x: number, y: number, name: string, tone?: Tone, size = .6, turn = 0) => at(x, y, shape(name, tone), size, turn);
export const flame = (x: number, y: number, tone: Tone, size = 1) => at(x, y, path('M0 -34 Q18 -14 13 -3 Q8 6 0 6 Q-10 6 -13 -4 Q-14 -14 -6 -19 Q-3 -26 0 -34Z', `url(#t-${tone})`, stroke(TONE[tone][2], 2.2))
    + path('M0 -15 Q7 -7 5 -2 Q0 4 -5 -2 Q-5 -8 0 -15Z', '#fffbe4'), size);
export const brazier = (x: number, y: number, tone: Tone) => flame(x, y - 34, tone, .85) + at(x, y, path('M-9 0 L-5 -20 L-15 -32 H15 L5 -20 L9 0Z', 'url(#goldDeep)', line(2.4)));
export const crag = (fill: string, light: string) => path('M-116 0 Q-122 -50 -92 -76 L-78 -132 L-44 -150 L-14 -192 L30 -166 L56 -174 L84 -112 Q122 -70 116 0Z', fill, line(3.4))
    + path('M-92 -76 L-78 -132 L-44 -150 L-14 -192 L-20 -140 L-58 -110Z M30 -166 L56 -174 L50 -128Z', light) + path('M-96 -30 l16 -18 M78 -84 l12 30 M60 -120 l-12 20', 'none', stroke(C.line, 3, .35));
export const column = (x: number, y: number, h: number) => rect(x - 8, y - h, 16, h, 2, '#f4f2fa', line(2.6)) + path(`M${x + 2} ${y - h + 6} v${h - 12}`, 'none', stroke(STONE[1], 3))
    + rect(x - 12, y - h - 6, 24, 10, 3, 'url(#gold)', line(2.4)) + rect(x - 12, y - 7, 24, 8, 2, STONE[0], line(2.4));
const awning = (y: number, w: number, tone: Tone) => Array.from({ length: 8 }, (_, i) => {
    const step = w / 4, x = -w + i * step;
    return path(`M${n(x * .88)} ${y - 26} h${n(step * .88)} L${x + step} ${y} q${-step / 2} 16 ${-step} 0Z`, i % 2 ? PLASTER : TONE[tone][1], line(2.4));
}).join('');
const chimney = (x: number, y: number, smoke: string) => [[2, -50, 8], [9, -60, 9]].map(([dx, dy, r]) => dot(x + dx!, y + dy!, r!, smoke, "opacity='.85'")).join('')
    + rect(x - 11, y - 38, 22, 44, 2, STONE[1], line(2.6)) + rect(x - 14, y - 42, 28, 9, 2, STONE[0], line(2.6));

const BUILDINGS: Record<string, () => string> = {
    recruit: () => glow(-150, 84, '#fff0a0') + terrace(112, 20) + storey(-20, 88, 70) + arch(-20, 22, 56, 'url(#t-gold)') + roof(-88, 124, 38, 'red', .62)
        + storey(-126, 56, 44) + roof(-168, 90, 44, 'red') + plaque(-138, 'card', 'violet', 'orange', 25) + both(s => lantern(s * 106, -86)),
    shop: () => terrace(100, 12) + storey(-12, 86, 84) + rect(-70, -72, 140, 60, 2, '#6a3a1a', line(2.6)) + thing(-48, -52, 'potion', 'blue', .5) + thing(-16, -52, 'box', 'red', .48)
        + thing(18, -52, 'gem', 'green', .44) + thing(50, -52, 'scroll', 'gold', .48) + rect(-78, -36, 156, 26, 3, '#c08a52', line()) + roof(-112, 112, 56, 'blue') + awning(-82, 96, 'red') + plaque(-150, 'coin', 'gold', 'red'),
    compose: () => chimney(-34, -144, '#e7c8ff') + terrace(98, 12) + storey(-12, 78, 88) + arch(-12, 22, 56, 'url(#t-violet)') + roof(-98, 110, 60, 'jade', .5) + plaque(-132, 'potion', 'green', 'violet')
        + at(-84, 2, dot(-6, -48, 6, '#b6f58a', line(2)) + dot(8, -60, 4, '#b6f58a', line(2)) + path('M-24 -34 Q-36 0 0 0 Q36 0 24 -34Z', 'url(#t-dark)', line()) + oval(0, -34, 26, 7, '#9fe870', line(2.6))),
    auction: () => terrace(106, 16) + storey(-16, 86, 66) + door(-16) + roof(-80, 116, 32, 'orange', .6) + storey(-112, 48, 42) + roof(-152, 78, 46, 'orange', .16) + plaque(-120, 'bell', 'gold', 'red')
        + thing(-92, -16, 'chest', 'brown', .56) + thing(92, -14, 'coins', 'gold', .5),
    park: () => oval(0, -22, 116, 42, '#9fdc6c', line()) + at(34, -38, storey(0, 44, 56) + arch(0, 20, 42, '#6a3a1a') + roof(-54, 72, 56, 'pink', .2) + plaque(-78, 'paw', 'gold', 'green', 19))
        + [[-84, -132, 'red'], [-58, -150, 'gold'], [-104, -108, 'blue']].map(([x, y, tone]) => path(`M-92 -36 L${x} ${y}`, 'none', stroke('#ffffff', 1.6)) + oval(+x!, +y!, 15, 18, `url(#t-${tone})`, line(2.4))).join('')
        + at(-50, -16, fox('#ff9d3c', '#fff6ea', beastMoves(false).show!.poses[0]!, false), '-.8 .8') + at(82, -8, slime('blue', beastMoves(true).stand!.poses[0]!, false), .6),
    shrine: () => terrace(92, 20) + glow(-74, 50, '#9ff0ff') + both(s => rect(s * 62 - 7, -128, 14, 108, 3, WOOD, line(2.6))) + oval(0, -30, 34, 11, 'url(#gold)', line(2.6)) + thing(0, -68, 'egg', 'blue', 1.05)
        + roof(-126, 102, 58, 'violet', .14) + both(s => lantern(s * 86, -124)),
    workshop: () => chimney(26, -138, '#f4f0ff') + terrace(96, 12) + storey(-12, 76, 78, '#e9d3a8') + arch(-12, 22, 52, 'url(#t-orange)') + roof(-88, 106, 54, 'brown') + plaque(-118, 'necklace', 'blue', 'jade')
        + thing(88, -18, 'anvil', undefined, .62),
    dungeon: () => crag('#8a84b0', '#b9b3d8') + glow(-56, 50, '#7fe0ff') + arch(0, 54, 128, STONE[1]) + arch(0, 40, 114, 'url(#t-blue)')
        + path('M0 -56 q10 -2 8 10 q-6 14 -20 4 q-12 -18 6 -30 q24 -8 32 16 q2 30 -30 34', 'none', stroke('#ffffff', 4.5, .85)) + thing(0, -124, 'gem', 'blue', .46) + both(s => thing(s * 88, -20, 'shard', 'blue', .6, s * 14)),
    altar: () => terrace(108, 18) + at(0, -18, terrace(80, 18)) + both(s => column(s * 92, -18, 84) + flame(s * 92, -112, 'blue', .85)) + glow(-130, 52, '#ffe27a')
        + path('M-26 -36 L-16 -70 L-38 -86 H38 L16 -70 L26 -36Z', 'url(#gold)', line()) + oval(0, -130, 52, 14, 'none', stroke('#fff2bd', 3.5)) + thing(0, -132, 'diamond', 'gold', 1),
    palace: () => glow(-140, 80, '#ffffff') + terrace(114, 22) + rect(-88, -100, 176, 78, 2, '#5a4aa0', line()) + arch(-22, 18, 56, LIGHT) + [-92, -62, -32, 32, 62, 92].map(x => column(x, -22, 72)).join('')
        + roof(-100, 122, 34, 'gold', .6) + storey(-134, 46, 36, '#f4f2fa') + roof(-168, 78, 44, 'gold', .15) + plaque(-138, 'star', 'gold', 'blue', 20),
    trial: () => terrace(76, 14) + [0, 1, 2, 3].map(i => storey(-14 - i * 48, 48 - i * 8, 40) + (i ? lattice(0, -32 - i * 48, 18, 18) : door(-14, 14, 32)) + roof(-50 - i * 48, 78 - i * 10, i < 3 ? 16 : 26, 'blue', i < 3 ? .56 : .14)).join('')
        + both(s => brazier(s * 92, 0, 'orange')),
    expedition: () => pennant(0, -138, 56, 'red') + path('M-98 0 L-86 -74 H86 L98 0Z', PLASTER, line()) + path('M-104 -70 Q-40 -96 0 -146 Q40 -96 104 -70 Q0 -54 -104 -70Z', 'url(#t-green)', line(3.2))
        + path('M0 -144 L-40 -64 M0 -144 L40 -64', 'none', stroke(PLASTER, 6)) + path('M-34 0 Q-10 -26 0 -60 Q10 -26 34 0Z', '#6a3a1a', line()) + thing(-66, -30, 'map', undefined, .56) + thing(72, -24, 'shield', 'red', .6),
    guild: () => both(s => keep(s * 84, 0, 26, 112) + at(s * 84, 0, roof(-118, 40, 32, 'green', .14)) + thing(s * 84, -68, 'banner', 'blue', .62)) + keep(0, 0, 60, 84, STONE[0]) + door(0, 26, 62)
        + storey(-92, 42, 44) + roof(-134, 70, 44, 'green') + plaque(-104, 'shield', 'blue', 'paper'),
    war: () => keep(0, 0, 70, 104, '#7d7aa6') + both(s => pennant(s * 84, -140, 54, s < 0 ? 'red' : 'blue', s) + keep(s * 84, 0, 28, 136, '#9390ba')) + arch(0, 34, 80, 'url(#t-violet)')
        + path('M-17 0 V-74 M0 0 V-80 M17 0 V-74 M-34 -22 H34 M-34 -46 H34', 'none', stroke(C.line, 3, .7)) + plaque(-116, 'flag', 'red', 'gold'),
    elite: () => terrace(92, 14) + keep(0, -14, 62, 84, '#5f5890') + arch(-14, 24, 60, 'url(#t-red)') + roof(-100, 94, 30, 'dark', .5) + keep(0, -130, 36, 36, '#5f5890') + roof(-168, 62, 42, 'dark', .14)
        + plaque(-130, 'helmet', 'red', 'gold', 21) + both(s => brazier(s * 98, 0, 'violet')),
    mine: () => at(0, 0, crag('#b08a62', '#d8b88c'), '1 .86') + rect(-40, -86, 80, 86, 4, '#2f1c22', line()) + both(s => rect(s * 44 - 7, -90, 14, 90, 2, '#a9683a', line(2.6))) + rect(-58, -102, 116, 16, 3, '#c08a52', line(2.6))
        + lantern(0, -86) + thing(66, -40, 'gem', 'gold', .42) + thing(88, -42, 'gem', 'blue', .4) + path('M46 -36 H108 L100 -8 H54Z', STONE[2], line()) + both(s => dot(77 + s * 16, -6, 7, '#4c4479', line(2.4))) + thing(-82, -22, 'shard', 'violet', .6),
    treasure: () => path('M-114 0 Q-90 -62 -10 -58 Q90 -66 114 0Z', '#f0d596', line()) + column(-80, -24, 92) + column(84, -22, 58) + glow(-84, 56, '#ffe27a') + thing(0, -74, 'chest', 'red', 1.55)
        + thing(-52, -18, 'coins', 'gold', .56) + thing(58, -18, 'map', undefined, .56, 14),
    arena: () => [-86, -32, 32, 86].map((x, i) => pennant(x, -100, i % 3 ? 66 : 46, i % 2 ? 'gold' : 'red', Math.sign(x))).join('') + oval(0, -104, 106, 26, '#c9a674', line()) + oval(0, -102, 84, 17, '#f0d596', line(2.2))
        + path('M-106 -104 Q0 -62 106 -104 L112 -10 Q0 16 -112 -10Z', '#f2dcb0', line(3.2)) + path('M-109 -58 Q0 -26 109 -58', 'none', stroke('#b98a52', 5))
        + [-86, -52, 52, 86].map(x => at(x, -Math.abs(x) / 9, arch(0, 10, 34, '#7a3418') + arch(-50, 8, 22, '#7a3418'))).join('') + arch(3, 22, 48, '#7a3418') + plaque(-82, 'swords', undefined, 'red', 27),
    lair: () => both(s => at(0, 0, path('M56 -140 Q116 -150 104 -214 Q92 -176 44 -168Z', PLASTER, line()), `${s} 1`)) + at(0, 0, crag('#5a4466', '#826a90'), '1 .92') + glow(-30, 36, '#ff6a3a')
        + both(s => at(0, 0, path('M16 -102 L56 -124 Q56 -94 16 -102Z', '#ffd45a', line(2.4)), `${s} 1`)) + path('M-54 0 Q-58 -74 0 -76 Q58 -74 54 0Z', 'url(#t-red)', line())
        + path('M-44 -54 l10 22 l10 -38 l12 22 l12 -28 l12 28 l12 -22 l10 38 l10 -22 Q0 -96 -44 -54Z', PLASTER, line(2.4)) + both(s => brazier(s * 92, 2, 'red')),
    rank: () => terrace(96, 14) + both(s => rect(s * 74 - 7, -132, 14, 118, 3, WOOD, line(2.6))) + rect(-66, -122, 132, 92, 3, 'url(#paper)', line())
        + (['gold', 'white', 'brown'] as const).map((tone, i) => thing(-42, -102 + i * 27, 'medal', tone, .32) + path(`M-20 ${-102 + i * 27} h${68 - i * 14}`, 'none', stroke(C.paperLine, 7))).join('')
        + roof(-128, 104, 30, 'red') + thing(0, -184, 'cup', undefined, .7),
    stage: () => terrace(104, 26) + rect(-82, -118, 164, 92, 2, 'url(#head)', line()) + thing(0, -62, 'fan', 'red', .85) + both(s => at(0, 0, path('M82 -118 H14 Q30 -76 68 -66 L62 -26 H82Z', 'url(#t-red)', line(2.6)), `${s} 1`)
        + rect(s * 86 - 6, -120, 12, 94, 2, WOOD, line(2.6)) + lantern(s * 104, -114)) + roof(-116, 118, 48, 'jade') + plaque(-146, 'lantern', 'gold', 'red', 21),
};

/** `city_shop_png` and so on, 260 by 280. */
export function buildings(): Record<string, string> {
    return Object.fromEntries(Object.entries(BUILDINGS).map(([name, draw]) =>
        [`city_${name}_png`, canvas(oval(4, -2, 122, 18, '#2b2440', "opacity='.26'") + draw(), [130, 250, 130, 30])]));
}
