// The arenas: a stone ring between the camps of both sides. The screen shows the middle of the picture: a phone
// 720 by 1280 of it, the wide layout at least 2276 by 1280. All fighters stand within 520 of the middle.
import { AUTUMN, drawGround, DUSK, SAND, SPRING, WINTER, type Land, type Place } from '../ground';
import { shape } from '../icons';
import { PROPS } from '../land';
import { at, C, dot, n, oval, path, rect, stroke, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';
import { halo } from '../scenery';
import { campfire, SNOW_PINE, stand, STAR_TREE } from '../world/vistas';

const [X, Y, RX, RY] = [1536, 800, 790, 400];
const FOE: Tone = 'red', OWN: Tone = 'blue';
const line = (width = 3) => stroke(C.line, width);
const count = (length: number) => Array.from({ length }, (_, i) => i);
/** A point of the ring, by its part of the radius and its degrees from the right, clockwise. */
const on = (r: number, degrees: number): [number, number] => [n(X + Math.cos(degrees * Math.PI / 180) * RX * r), n(Y + Math.sin(degrees * Math.PI / 180) * RY * r)];
const arc = (r: number, to: number, isBack = false) => `A${n(RX * r)} ${n(RY * r)} 0 0 ${+!isBack} ${on(r, to).join(' ')}`;
const band = (inner: number, outer: number, from: number, to: number) => `M${on(outer, from).join(' ')} ${arc(outer, to)} L${on(inner, to).join(' ')} ${arc(inner, from, true)}Z`;
const round = (r: number, fill: string, more = '', drop = 0) => oval(X, Y + drop, n(RX * r), n(RY * r), fill, more);
/** Lays a round drawing, 100 in radius, flat on the middle of the ring. */
const inlaid = (r: number, body: string) => at(X, Y, body, `${RX * r / 100} ${RY * r / 100}`);

interface Look {
    land: Land;
    /** Flagstones, their joints, and the ring's side. */
    stones: string[];
    joint: string;
    side: string;
    inlay: Tone;
    roof: Tone;
    trees: string[];
    /** Petals, leaves or snow on the stones. */
    strewn: string[];
}

const PLACE: Place = {
    size: [3072, 1536],
    roads: [
        { points: [[-40, 900], [260, 860], [520, 800], [800, 800]] },
        { points: [[2280, 800], [2520, 820], [2800, 760], [3110, 800]] },
        { points: [[1536, 1200], [1530, 1380], [1540, 1580]] },
    ],
    courts: [],
    river: { points: [[-80, 1120], [300, 1100], [600, 1170], [820, 1330], [900, 1620]], width: 120 },
    woods: [[1536, 120, 1700, 130], [150, 480, 240, 220], [2930, 430, 240, 200], [2860, 1330, 380, 170], [260, 1440, 330, 110]],
    clear: [[X, Y, RX + 30, RY + 50]],
};

function floor({ stones, joint, side, inlay, strewn }: Look): string {
    const courses: [inner: number, outer: number, stones: number][] = [[.3, .42, 18], [.42, .54, 24], [.6, .71, 34], [.71, .82, 40], [.82, .93, 46]];
    const flags = courses.flatMap(([inner, outer, many], course) => count(many).map(i => {
        const from = (i + course % 2 / 2) * 360 / many;
        return path(band(inner, outer, from, from + 360 / many), stones[(i * i + i * 3 + course * 5 >> 1) % stones.length], stroke(joint, 2.4));
    }));
    const [light, main, deep] = TONE[inlay],
        petals = (size: number, turn: number, fill: string) => count(8).map(i => at(0, 0, path('M0 -22 Q-30 -52 0 -84 Q30 -52 0 -22Z', fill, stroke(deep, 1.2, .7)), size, turn + i * 45)).join('');
    const lotus = dot(0, 0, 100, '#d9b45e') + dot(0, 0, 95, main, stroke(deep, 1.2)) + dot(0, 0, 88, 'none', stroke(light, 1, .8)) + petals(1, 22.5, stones[1]) + petals(.8, 0, light)
        + dot(0, 0, 24, '#e8c468', stroke(deep, 1.2)) + dot(0, 0, 15, 'none', stroke('#a9690f', 1.6));
    const litter = count(150).map(i => at(...on(Math.sqrt(.15 + i / 180), i * 137.5 + i * i % 23), oval(0, 0, 7, 3.6, strewn[i % strewn.length], "opacity='.85'"), .7 + i % 4 * .15, i * 47 % 70 - 35));
    return round(1.04, '#163a24', "opacity='.3' filter='url(#blur10)'", 44) + round(1, side, line(), 38)
        + path(count(44).map(i => `M${on(1, 4 + i * 4).join(' ')} v37`).join(' '), 'none', stroke(C.line, 2, .3))
        + round(1, stones[0], line()) + count(60).map(i => path(band(.93, .997, i * 6, i * 6 + 6), i % 2 ? stones[2] : joint, stroke(side, 2))).join('') + flags.join('')
        // Each side's half of the band has its colour.
        + path(band(.54, .6, 135, 315), TONE[FOE][1], "opacity='.6'") + path(band(.54, .6, 315, 495), TONE[OWN][1], "opacity='.6'")
        + [.54, .6, .93].map(r => round(r, 'none', stroke('#d9b45e', 4))).join('')
        + count(36).map(i => at(...on(.57, i * 10), path('M-11 0 L0 -6 L11 0 L0 6Z', '#fff2bd', "opacity='.8'"))).join('')
        + inlaid(.3, `<g opacity='.8'>${lotus}</g>`) + litter.join('')
        + [2, 1, 0].map(i => rect(X - 120 - i * 14, Y + RY - 4 + i * 20, 240 + i * 28, 34, 4, side, line(2.6)) + rect(X - 118 - i * 14, Y + RY - 2 + i * 20, 236 + i * 28, 22, 3, stones[0])).join('');
}

/** Along the far edge, on both sides of the hall's steps. */
function balustrade({ stones, side }: Look): string {
    return [[190, 256], [284, 350]].map(([from, to]) => [34, 14].map(up => at(0, -up, [line(11), stroke(stones[0], 6)].map(pen => path(`M${on(.985, from).join(' ')} ${arc(.985, to)}`, 'none', pen)).join(''))).join('')
        + count(12).map(i => at(...on(.985, from + i * (to - from) / 11), rect(-8, -48, 16, 50, 3, stones[0], line(2.6)) + rect(2, -46, 5, 46, 2, side, "opacity='.5'") + dot(0, -53, 8, 'url(#gold)', line(2.4)))).join('')).join('');
}

const shade = (rx: number) => oval(4, 0, rx, rx * .26, '#163a24', "opacity='.3'");
const pole = (d: string, width = 5) => path(d, 'none', line(width + 5)) + path(d, 'none', stroke('#c08a52', width));

const banner = (tone: Tone) => shade(24) + rect(-16, -14, 32, 16, 4, '#a3abc2', line(2.6)) + pole('M0 -12 V-206') + path('M0 -232 L8 -210 H-8Z', 'url(#gold)', line(2.4))
    + path('M-30 -190 H30 V-76 L0 -96 L-30 -76Z', `url(#t-${tone})`, line()) + path('M-22 -182 V-92 M22 -182 V-92', 'none', stroke('#ffe9a3', 2.6))
    + pole('M-38 -192 H38', 4) + at(0, -142, shape(tone === FOE ? 'horn' : 'swords'), .55);

const brazier = () => shade(34) + path('M-18 -34 L-26 0 M18 -34 L26 0 M0 -30 V4', 'none', line(9)) + halo(0, -76, 80, '#ffb347', .6) + campfire(0, -52, .9)
    + path('M-36 -58 H36 Q32 -24 0 -24 Q-32 -24 -36 -58Z', 'url(#goldDeep)', line()) + rect(-40, -64, 80, 10, 5, 'url(#gold)', line(2.6));

const drum = (tone: Tone) => shade(58) + pole('M-44 0 L-22 -60 M44 0 L22 -60 M-36 -20 H36', 8) + oval(12, -86, 52, 54, `url(#t-${tone})`, line()) + oval(-6, -86, 46, 52, '#fdf1d4', line())
    + count(12).map(i => dot(n(-6 + Math.cos(i * Math.PI / 6) * 39), n(-86 + Math.sin(i * Math.PI / 6) * 45), 2.6, C.gold3)).join('') + oval(-6, -86, 19, 22, 'none', stroke(TONE[tone][1], 6)) + dot(-6, -86, 6, TONE[tone][1]);

const tent = (tone: Tone) => shade(140) + path('M-112 -84 L-120 -4 Q0 22 120 -4 L112 -84Z', '#fdf1d4', line()) + path('M-72 -80 L-78 2 M72 -80 L78 2', 'none', stroke('#d9b98a', 4))
    + path('M0 -84 Q-8 -30 -42 8 Q0 11 42 8 Q8 -30 0 -84Z', '#4a2c3a', line(2.6)) + pole('M0 -180 V-230', 3) + path('M2 -230 q24 -6 48 8 q-24 14 -48 14Z', `url(#t-${tone})`, line(2.4))
    + count(8).map(i => path(`M${i * 33 - 132} -90 q16.5 34 33 0Z`, i % 2 ? '#ffe9a3' : TONE[tone][1], line(2.4))).join('')
    + path('M-134 -88 Q-50 -122 0 -188 Q50 -122 134 -88Z', `url(#t-${tone})`, line()) + path('M0 -186 Q-22 -124 -66 -90 M0 -186 V-90 M0 -186 Q22 -124 66 -90', 'none', stroke('#ffe9a3', 3, .8));

const rack = () => shade(62) + [-36, -12, 12, 36].map((x, i) => pole(`M${x} -4 V-104`, 3) + path(`M${x} -136 l9 24 l-9 9 l-9 -9Z`, 'url(#steel)', line(2.4)) + dot(x, -100, 5, i % 2 ? C.gold2 : C.red2, line(2))).join('')
    + pole('M-56 0 V-76 M56 0 V-76 M-60 -66 H60 M-56 -18 H56', 6);

/** The judges' hall behind the ring. */
function hall({ roof, stones, side }: Look): string {
    const [light, main, deep] = TONE[roof];
    return rect(-250, -30, 500, 34, 4, side, line()) + rect(-250, -40, 500, 18, 4, stones[0], line(2.6)) + rect(-214, -136, 428, 98, 0, '#5a2a2a', line())
        + [-160, 160].map(x => rect(x - 36, -106, 72, 52, 3, '#ffdf8a', line(2.4)) + path(`M${x - 18} -106 v52 m18 0 v-52 m18 0 v52 M${x - 36} -80 h72`, 'none', stroke('#8a4d17', 2.6))).join('')
        + halo(0, -76, 90, '#ffd27a', .7) + dot(0, -78, 34, 'url(#goldRim)', line()) + dot(0, -78, 22, 'none', stroke(C.gold3, 3)) + dot(0, -78, 8, C.gold1, stroke(C.gold3, 2))
        + [-214, -104, 104, 214].map(x => rect(x - 10, -136, 20, 100, 3, '#c8452f', line(2.8)) + rect(x - 13, -48, 26, 10, 3, C.gold2, line(2))).join('')
        + path('M-296 -142 Q-226 -156 -190 -226 H190 Q226 -156 296 -142 Q290 -122 268 -122 Q0 -136 -268 -122 Q-290 -122 -296 -142Z', main, line(3.4))
        + path(count(21).map(i => `M${i * 18 - 180} -224 L${n((i * 18 - 180) * 1.42)} -134`).join(' '), 'none', stroke(deep, 3, .6))
        + path('M-274 -134 Q0 -148 274 -134', 'none', stroke(light, 4, .9)) + rect(-204, -238, 408, 16, 8, deep, line())
        + [-258, -58, 58, 258].map(x => path(`M${x} -126 v52`, 'none', stroke(C.gold2, 3)) + halo(x, -102, 34, '#ffb347', .6) + oval(x, -102, 15, 14, '#f5503c', line(2.6))).join('')
        + [0, 1, 2].map(i => rect(-84 - i * 10, -36 + i * 15, 168 + i * 20, 16, 3, stones[0], line(2.4))).join('') + path('M-44 -36 H44 L54 12 H-54Z', C.red2, stroke(C.gold2, 3));
}

function arena(look: Look): string {
    const tree = (x: number, y: number, i: number, size = 1.3): Thing => [x, y, stand(0, 14, look.trees[i % look.trees.length]), size],
        isWinter = look.land === WINTER,
        prop = (picture: string, x: number, y: number): Thing => [x, y, stand(0, 14, isWinter ? SNOW_PINE : picture), isWinter ? .6 : 1.15];
    type Thing = [x: number, y: number, body: string, size?: number];
    const things: Thing[] = [
        [X, 398, hall(look)],
        ...[-1, 1].flatMap((side): Thing[] => {
            const tone = side < 0 ? FOE : OWN, x = (off: number) => X + side * off;
            return [
                [x(318), 420, banner(tone), .85], [x(560), 496, banner(tone), .9], [x(760), 640, banner(tone)], [x(850), 960, banner(tone)],
                [x(835), 745, brazier()], [x(620), 1130, brazier()], [x(690), 500, drum(tone)],
                ...[380, 500, 640, 790, 930, 1090].map((off, i) => tree(x(off), 320 + i % 2 * 36 + i * 8, i + side + 1)),
                prop(PROPS.bush, x(350), 1250), prop(PROPS.flowerBed, x(480), 1215), prop(PROPS.bush, x(760), 1090),
            ];
        }),
        [590, 620, tent(FOE)], [340, 760, tent(FOE), .85], [520, 725, rack(), .8], [520, 970, campfire(0, 0, 1)], [400, 990, stand(0, 14, PROPS.rock)], [610, 1010, stand(0, 14, PROPS.rock), .7],
        [2500, 640, tent(OWN)], [2560, 1090, tent(OWN), 1.1], [2780, 980, tent(OWN), .85], [2680, 720, rack()], [2380, 1150, rack(), .9],
        tree(2250, 1350, 1, 1.4), tree(2440, 1390, 0), tree(2790, 660, 1), tree(1060, 1440, 1), tree(2020, 1480, 0), tree(210, 1030, 1),
    ];
    return drawGround(look.land, PLACE, floor(look) + balustrade(look) + things.sort((a, b) => a[1] - b[1]).map(([x, y, body, size]) => at(x, y, body, size)).join(''));
}

export default {
    singles: () => ({
        demo_arena_jpg: arena({
            land: SPRING, stones: ['#d6cdb8', '#c9c0aa', '#cfc8b8', '#c2bca8'], joint: '#a59c86', side: '#8d8672', inlay: 'jade', roof: 'jade',
            trees: [PROPS.tree, PROPS.cherry], strewn: ['#ffb3d0', '#ffe0ec', '#9cc97a'],
        }),
        arena_autumn_jpg: arena({
            land: AUTUMN, stones: ['#c9ab8e', '#bd9d80', '#c4a48c', '#b5967c'], joint: '#94755c', side: '#7c5e48', inlay: 'orange', roof: 'dark',
            trees: [PROPS.maple], strewn: ['#e8542f', '#f79a3c', '#f2cc4a'],
        }),
        arena_winter_jpg: arena({
            land: WINTER, stones: ['#b9c4dc', '#aab6d2', '#b2bfd6', '#a3b0cc'], joint: '#8591b2', side: '#6d7899', inlay: 'blue', roof: 'white',
            trees: [SNOW_PINE], strewn: ['#ffffff', '#eef5fd'],
        }),
        arena_dusk_jpg: arena({
            land: DUSK, stones: ['#b4a9d8', '#a598cc', '#aea0d0', '#9c8fc4'], joint: '#7d70aa', side: '#625590', inlay: 'violet', roof: 'violet',
            trees: [STAR_TREE], strewn: ['#ffe9a3', '#9fecff', '#d8ccff'],
        }),
        arena_sand_jpg: arena({
            land: SAND, stones: ['#e0b48c', '#d4a67c', '#dcac88', '#cc9c74'], joint: '#a87850', side: '#8c5c3c', inlay: 'red', roof: 'orange',
            trees: [PROPS.tree], strewn: ['#fbe2b0', '#cf7048', '#f4cf94'],
        }),
    }),
} satisfies Art;
