// Landscapes seen from the side, and what is put into them.
import { BEASTS } from '../anims';
import { beastMoves } from '../beasts';
import { figure } from '../figures';
import { AUTUMN, DUSK, SAND, SPRING, WINTER, type Land } from '../ground';
import { shape } from '../icons';
import { PROPS, tree } from '../land';
import { moves } from '../moves';
import { at, dot, n, oval, path, rect, stroke, svg, type Tone } from '../pen';
import { PEOPLE } from '../people';
import { apart } from '../portraits';
import { aura, cloud, dice, halo, pagoda, ridge, sky } from '../scenery';

export const SNOW_PINE = PROPS.pine.replace('#2f8a5e', '#4f8f8f').replace('#3a9c68', '#a9d2d6').replace('#4cb078', '#f4faff').replaceAll('#a5ecb4', '#ffffff').replace('#163a24', '#4f6f9c');

export const STAR_TREE = tree('#e6dcff', '#9484e6', '#54469e', '#fff0b0');

export interface Season {
    land: Land;
    sky: string[];
    hills: [far: string, near: string];
    /** Colour of the pagoda, where it would not be seen in that of the near hills. */
    pagoda?: string;
    trees: string[];
    isNight?: boolean;
}

export const SEASONS = {
    spring: { land: SPRING, sky: ['#5fb4f0', '#bfe6ff', '#fff3d6'], hills: ['#8fbfd8', '#6fb890'], trees: [PROPS.tree, PROPS.cherry] },
    autumn: { land: AUTUMN, sky: ['#f08a6a', '#ffc890', '#fff0c8'], hills: ['#d8907c', '#c4743f'], trees: [PROPS.maple] },
    winter: { land: WINTER, sky: ['#6f8fd8', '#b9d2f5', '#f4f0ff'], hills: ['#a3b4e0', '#c9d9f2'], pagoda: '#8296cc', trees: [SNOW_PINE] },
    dusk: { land: DUSK, sky: ['#3a3580', '#8a6cc8', '#f0a8c0'], hills: ['#7a68b8', '#5c4f9c'], trees: [STAR_TREE] },
    sand: { land: SAND, sky: ['#4fa8e8', '#c4e4f4', '#ffe8c0'], hills: ['#e0a078', '#c8744c'], trees: [PROPS.tree] },
    night: {
        land: { ...SPRING, grass: ['#35606a', '#2b4f60', '#24405a'], road: ['#3f4470', '#5c5f8c', '#7476a0'] },
        sky: ['#141a3c', '#3a3474', '#6a4c8c'], hills: ['#3c3a78', '#2c2a60'], pagoda: '#1a1838', trees: [], isNight: true,
    },
} satisfies Record<string, Season>;

/** Stands a whole picture on its lower edge. */
export function stand(x: number, y: number, picture: string, scale = 1): string {
    const [, width, height] = /width='([\d.]+)' height='([\d.]+)'/.exec(picture)!.map(Number);
    return at(n(x - width * scale / 2), n(y - (height - 12) * scale), picture.replace(/^<svg[^>]*>(<defs>.*?<\/defs>)?|<\/svg>$/gs, ''), scale);
}

const shade = (x: number, y: number, size: number) => oval(x, y, 30 * size, 8 * size, '#1b1230', "opacity='.25'");

/** @param side -1 looks right */
export function person(x: number, y: number, name: string, move: 'stand' | 'run' | 'atk' | 'show', size: number, side = 1): string {
    const { poses } = moves(PEOPLE[name].weapon)[move];
    return shade(x, y, size) + at(x, y, apart(figure(PEOPLE[name], poses[move === 'atk' ? poses.length >> 1 : 0]), name), `${size * side} ${size}`);
}

export function beast(x: number, y: number, name: string, size: number, side = 1): string {
    const { draw, hops } = BEASTS[name];
    return shade(x, y, size) + at(x, y, draw(beastMoves(hops).show.poses[0], false), `${size * side} ${size}`);
}

export const thing = (x: number, y: number, name: string, size: number, tone?: Tone) => at(x, y, shape(name, tone), size);

/** Sky, hills, a meadow and a road across it. @param size of all that is in it @param horizon as a share of the height */
export function vista(w: number, h: number, season: Season, size = 1, horizon = .62): string {
    const roll = dice(w + h), y = h * horizon, { land, trees, isNight } = season, across = (gap: number) => Array.from({ length: Math.ceil(w / gap / size) }, (_, i) => n((i + roll(.1, .9)) * gap * size));
    const road = `M-20 ${n(y + (h - y) * .62)} Q${w * .3} ${n(y + (h - y) * .4)} ${w / 2} ${n(y + (h - y) * .56)} T${w + 20} ${n(y + (h - y) * .5)}`;
    const heavens = isNight ? across(9).map(x => dot(x, n(roll(0, y)), n(roll(.6, 1.6) * Math.sqrt(size)), '#ffffff', `opacity='${n(roll(.3, .9))}'`)).join('')
        : across(190).map(x => cloud(x, n(roll(.15, .6) * y), n(roll(.3, .5) * size), '#ffffff', season.sky[1])).join('');
    const hills = (seed: number, height: number, fill: string) => at(0, 0, ridge(seed, y / size + 4, height, fill, '', w / size, h / size), size);
    return sky(w, h, ...season.sky, season.sky[2]) + heavens + hills(9, 120, season.hills[0]) + hills(21, 60, season.hills[1]) + pagoda(w / 2 + 110 * size, y, .4 * size, season.pagoda ?? season.hills[1], '#ffe9a3')
        + rect(0, y, w, h - y, 0, land.grass[1]) + across(60).map(x => oval(x, n(roll(y + 14 * size, h)), n(roll(20, 50) * size), n(6 * size), land.grass[0])).join('')
        + path(road, 'none', stroke(land.road[0], 46 * size)) + path(road, 'none', stroke(land.road[1], 40 * size))
        + (trees.length ? across(95).map((x, i) => stand(x, y + roll(4, 14) * size, trees[i % trees.length], n(roll(.3, .5) * size))).join('') : '');
}

/** A picture with round corners and a golden edge. */
export const framed = (w: number, h: number, body: string) => svg(w, h, `<defs><clipPath id='frame'>${rect(2, 2, w - 4, h - 4, 16, '#000')}</clipPath></defs><g clip-path='url(#frame)'>${body}</g>`
    + rect(3, 3, w - 6, h - 6, 16, 'none', stroke('#5a2f0c', 6)) + rect(3, 3, w - 6, h - 6, 16, 'none', stroke('#f2b943', 3)));

/** A chest among heaps of coins. */
export const hoard = (x: number, y: number, size: number) => halo(x, y, 110 * size, '#ffe27a', .8)
    + at(x, y, thing(0, 0, 'chest', 1.7) + thing(-72, 38, 'coins', .8) + thing(74, 40, 'coins', .7) + thing(44, 54, 'gem', .45, 'red') + thing(-34, 56, 'coin', .4), size);

export const moon = (x: number, y: number, r: number) => aura(x, y, r * 2.1, '#ffe9b0') + dot(x, y, r, '#fff3cf');

export const campfire = (x: number, y: number, size: number) => at(x, y, dot(0, -20, 56, '#ffb347', "opacity='.45' filter='url(#blur10)'") + path('M-26 4 L26 -8 M-26 -8 L26 4', 'none', stroke('#6a4020', 10))
    + path('M0 -62 Q30 -30 18 -12 Q0 2 -18 -12 Q-26 -28 -10 -40 Q-6 -30 0 -62Z', 'url(#t-orange)', stroke('#a2450a', 2)) + path('M0 -34 Q14 -14 0 -8 Q-14 -14 0 -34Z', '#fff0ae'), size);
