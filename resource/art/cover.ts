/*
 * Builds the title scene and the game's name as SVG text. Small helpers return fragments drawn
 * around their own 0, 0, and cover sets them on a stage whose x counts from the middle. What is
 * listed later is painted over what came before, so the order of the fragments is the depth of the
 * scene. The scattered shapes draw their numbers from a dice made with a fixed seed, so an extra
 * roll shifts those after it. Both pictures carry the same gradient definitions, which their fills
 * name by id.
 */
import { beastMoves, fox } from './beasts';
import { figure, type Pose } from './figures';
import { moves } from './moves';
import { at, dot, n, oval, path, rect, stroke, svg, word } from './pen';
import { PEOPLE } from './people';
import { apart } from './portraits';
import { cloud, dice, halo, pagoda, ridge, sky } from './scenery';

/**
 * A stop is a colour, optionally followed by a space and its place. Without a place it is spread
 * evenly: rock gets 0, .5 and 1, while ink keeps .42 and .56 between 0 and 1. The dusk gradient is
 * written out because its stops need opacity.
 */
const DEFS = `<defs>${[
    ['rock', '#a888b4', '#7a6298', '#56467e'], ['grass', '#a5e06a', '#3f9d57'], ['ink', '#fffdf0', '#ffe07a .42', '#f7a92c .56', '#d4660f'],
].map(([id, ...stops]) => `<linearGradient id='${id}' x1='0' y1='0' x2='0' y2='1'>${stops.map((s, i) => {
    const [color, place] = s!.split(' ');
    return `<stop offset='${place ?? i / (stops.length - 1)}' stop-color='${color}'/>`;
}).join('')}</linearGradient>`).join('')}<linearGradient id='dusk' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='#2a2358' stop-opacity='0'/>`
    + `<stop offset='1' stop-color='#2a2358' stop-opacity='.88'/></linearGradient></defs>`;

/** A rock that floats, grass on top; the point 0, 0 is the middle of its surface. */
function island(width: number, seed: number): string {
    const roll = dice(seed), w = width / 2, depth = width * .42, steps = 7;
    let rock = `M${-w} 0`;
    for (let i = 1; i < steps; i++) {
        // The sine makes the rock deepest near the middle: before the roll, step 1 reaches .63 of
        // the depth and step 3 .98.
        const t = i / steps, x = -w + width * t, y = depth * (.35 + .65 * Math.sin(t * Math.PI)) * roll(.72, 1);
        // Two points a step, a shallower one just to the left and then the tip, give the underside
        // its jagged edge.
        rock += ` L${n(x - width * .05)} ${n(y * .72)} L${n(x)} ${n(y)}`;
    }
    const cracks = [-.55, -.2, .12, .5].map(k => `M${n(w * k)} 26 L${n(w * k + 12)} ${n(depth * .36)} L${n(w * k - 6)} ${n(depth * .58)}`).join(' ');
    // Tufts hang over the edge, each a curve down to its tip and one back up.
    const tufts = [[.86, 26, .72, 12], [.6, 36, .44, 16], [.3, 42, .12, 18], [-.06, 38, -.2, 16], [-.36, 40, -.5, 16], [-.68, 34, -.78, 10]]
        .map(([tipX, tipY, x, y]) => ` Q${n(w * tipX!)} ${tipY} ${n(w * x!)} ${y}`).join('');
    // The top edge runs left to right and ends 8 past the rock. The tufts continue from there, so
    // their list has to go from right to left until the path closes.
    const top = `M${-w - 8} 4 Q${-w - 4} -22 ${-w * .6} -22 Q${-w * .3} -34 0 -28 Q${w * .4} -36 ${w * .66} -22 Q${w + 6} -20 ${w + 8} 4`;
    return path(`${rock} L${w} 0Z`, 'url(#rock)', stroke('#3b2a52', 4)) + path(cracks, 'none', stroke('#4a3868', 4, .55))
        + path(`${top}${tufts} Q${-w * .94} 24 ${-w - 8} 4Z`, 'url(#grass)', stroke('#2c6b45', 4))
        + path(`M${-w * .86} -10 Q${-w * .3} -26 0 -19 Q${w * .4} -27 ${w * .82} -11`, 'none', stroke('#dff7a4', 6, .8));
}

/** A tree in blossom, its foot at 0, 0. */
function blossom(seed: number): string {
    const roll = dice(seed), wood = 'M-12 4 Q-4 -40 -16 -70 Q-34 -92 -48 -110 M-8 -60 Q4 -96 2 -140 M-2 -52 Q26 -76 44 -112';
    const puffs: [x: number, y: number, r: number][] = [[-52, -128, 40], [46, -132, 44], [-4, -172, 48], [-20, -122, 40], [24, -106, 34], [74, -104, 26], [-78, -102, 24]];
    const petals = Array.from({ length: 34 }, () => {
        // The .01 keeps the index at 6 or below for the seven puffs, even if the roll gives its
        // upper bound.
        const [x, y, r] = puffs[Math.floor(roll(0, puffs.length - .01))]!, a = roll(0, 6.28), d = roll(0, r * .85);
        return dot(n(x + Math.cos(a) * d), n(y + Math.sin(a) * d), n(roll(2.5, 6)), roll(0, 1) > .5 ? '#ffffff' : '#ff9cc0', "opacity='.85'");
    }).join('');
    // Each layer covers all puffs before the next begins, so the dark rim shows only around the
    // whole crown. The light layer stays inside its puff: a shift of .24 both ways is .34 of the
    // radius, and .34 + .66 is 1.
    const layer = (fill: string, grow: (r: number) => number, shift = 0) => puffs.map(([x, y, r]) => dot(n(x - r * shift), n(y - r * shift), n(grow(r)), fill)).join('');
    return path(wood, 'none', stroke('#3b2436', 20)) + path(wood, 'none', stroke('#8a5a52', 12))
        + layer('#a3416e', r => r + 3.5) + layer('#ffb4d0', r => r) + layer('#ffd3e4', r => r * .66, .24) + petals;
}

function friend(name: string, x: number, y: number, size: number, pose: Partial<Pose>, mirrored = false): string {
    // The first pose of the weapon's show is the base, and whatever the caller gives replaces it.
    // A name that PEOPLE lacks throws here, at look.weapon.
    const look = PEOPLE[name]!, body = figure(look, { ...moves(look.weapon).show.poses[0]!, ...pose });
    return at(x, y, oval(0, 0, 32, 7, '#1d4a34', "opacity='.45'") + apart(body, name), mirrored ? `${-size} ${size}` : size);
}

/** A small island in the distance. */
function far(x: number, y: number, size: number, seed: number, tower = true): string {
    const clouds = cloud(60, 70, .5, '#fff4ee', '#e9c3cf') + cloud(-70, 84, .42, '#fff4ee', '#e9c3cf');
    // The island hides the foot of the tower, and the clouds its underside. Opacity on the group
    // fades them as one, so hidden parts do not shine through.
    return `<g opacity='.92'>${at(x, y, (tower ? pagoda(-10, -18, .62, '#7d5a94', '#ffe39a') : '') + island(250, seed) + clouds, size)}</g>`;
}

/** Clouds from one side to the other, and all below them. */
function sea(half: number, y: number, seed: number, size: number, fill: string, edge: string): string {
    const roll = dice(seed);
    let all = '';
    for (let x = -half - 60; x < half + 120; x += 190 * size) all += cloud(n(x + roll(-30, 30)), n(y + roll(-8, 8)), n(size * roll(.95, 1.15)), fill, edge);
    // The fill goes down past 1400 on the stage. The picture ends at (h + 1280) / 2 there, so this
    // is enough for heights up to 1520.
    return all + rect(-half, n(y + 17 * size), half * 2, 1400 - y, 0, fill);
}

export const petal = (color: string, more: string): string => path('M0 0 Q7 -9 14 0 Q7 6 0 0Z', color, more);

/**
 * The first thing a player sees: friends on an island above the clouds. Places count from the middle and from the top of a
 * stage of 1280 points. The name stands above them, the controls below.
 */
export function cover(w: number, h: number): string {
    // The stage stays centred in height: h 1600 moves it down by 160, and a height below 1280 cuts
    // equally from top and bottom.
    const roll = dice(8), top = (h - 1280) / 2, half = w / 2;
    const beams = Array.from({ length: 16 }, (_, i) => {
        // Angles count clockwise from straight up, around the sun at 0, 560. Beams are .16 wide
        // and start .39 apart, which leaves gaps.
        const ray = (a: number) => `L${n(Math.sin(a) * w)} ${n(560 - Math.cos(a) * w)}`, a = i / 16 * 2 * Math.PI + .1;
        return `M0 560 ${ray(a)} ${ray(a + .16)}Z`;
    }).join(' ');
    const petals = Array.from({ length: Math.round(w / 26) }, () => {
        // SVG applies these from right to left: the petal is scaled and turned about its tip, then
        // moved.
        const place = `translate(${n(roll(-half, half))} ${n(roll(80, 1000))}) rotate(${n(roll(0, 360))}) scale(${n(roll(.7, 1.8))})`;
        return petal('#ffc3d8', `opacity='${n(roll(.6, 1))}' transform='${place}'`);
    }).join('');
    const hills = ridge(9, 850, 250, '#d59ab4', "opacity='.75'", w, 1400) + ridge(31, 900, 190, '#ab7cab', "opacity='.85'", w, 1400);
    const sides = far(-760, 470, 1.35, 5) + far(800, 560, 1.5, 12) + far(-1010, 760, .9, 23, false) + far(1060, 330, .7, 31, false);
    // The seas at 1010 and 1150 follow the friends, to hide the underside of their island, which
    // may reach y 1110. Dusk darkens all of that from 880 down, and the petals come last to stay
    // bright.
    return svg(w, h, sky(w, h, '#2f66c8', '#62a8ee', '#a9d4f4', '#ffe3b4', '#ffc394', '#f5a58c', '#c98ab0') + DEFS + at(half, top, [
        path(beams, '#fff8e0', "opacity='.2'"), halo(0, 560, 430, '#fff2c0', .95), dot(0, 560, 168, '#fffbe4'),
        cloud(-330, 330, .9, '#ffffff', '#c4dcf4'), cloud(350, 250, .8, '#ffffff', '#c4dcf4'), at(-half, 0, hills),
        far(-300, 560, .8, 3), far(322, 480, .62, 17), w > 1200 ? sides : '', sea(half, 870, 4, 1.1, '#fdeae6', '#ecbfc6'),
        at(0, 850, island(620, 7)), at(226, 832, blossom(5), 1.15), at(-262, 838, blossom(11), .7),
        friend('mage_female', -158, 848, 2.5, { face: 'smile' }), friend('archer_male', 150, 850, 2.5, {}, true),
        friend('swordman_male', 0, 872, 3.1, { arm: [128, 158], weapon: 152, lean: 4 }),
        at(-70, 884, fox('#ff9d3c', '#fff6ea', beastMoves(false).show!.poses[0]!, false), 1.5),
        sea(half, 1010, 15, 1.3, '#f6d8e4', '#dfa9c4'), sea(half, 1150, 27, 1.6, '#dcb8dc', '#bd8fc4'), rect(-half, 880, w, 520, 0, 'url(#dusk)'), petals,
    ].join('')));
}

/** The game's name in gold, in an arch above two curls of cloud. */
export function logo(): string {
    const letters = [...'雲境群英'].map((c, i) => ({ c, x: -204 + i * 136, y: [20, 2, 2, 20][i]!, turn: [-6, -2, 2, 6][i]! }));
    const name = (line: string, width: number, fill = line) => letters.map(({ c, x, y, turn }) => at(x, y, word(c, 132, 0, 46, fill, line, width), 1, turn)).join('');
    const curl = path('M0 0 Q-30 -34 8 -44 Q44 -48 44 -16 Q40 6 20 2 Q8 -6 18 -16 M40 -30 Q70 -58 104 -40 Q126 -22 106 -6 Q90 0 88 -14 M0 0 Q50 20 150 6');
    // The stroke sits on the group, so one curl path serves every colour and width; the right one
    // is mirrored.
    const curls = (width: number, color: string) => `<g ${stroke(color, width)}>${at(-318, 66, curl)}${at(318, 66, curl, '-1 1')}</g>`;
    // Widths must fall from 28 to 0: each copy covers the middle of the wider one before it and
    // leaves a rim of dark, cream, then brown around the gradient face.
    return svg(700, 230, DEFS + at(350, 108, `<g filter='url(#drop)'>${curls(17, '#2a1658')}${name('#2a1658', 34)}</g>` + curls(9, '#ffe9a3') + curls(4, '#f2a52c')
        + name('#2a1658', 28) + name('#ffe9a3', 22) + name('#7a2a0a', 14) + name('none', 0, 'url(#ink)')));
}
