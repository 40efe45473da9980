import { tint } from '../figures';
import { AUTUMN, DUSK, SAND, WINTER, type Land } from '../ground';
import { at, oval, path, stroke, svg } from '../pen';
import type { Art } from '../recipes';

/** Of a meadow: trodden earth, the grass from its middle to the veil, tufts and pebbles. */
const MEADOW = { earth: ['#b9a36c', '#9d9a58'], grass: ['#5f8447', '#35593f', '#1b2f38'], tufts: ['#86ad5c', '#2f5a3a'], pebble: '#d2c294' };

const coloursOf = ({ grass, road, tuft }: Land): typeof MEADOW => ({
    earth: [tint(road[1], -0.12), tint(road[0], 0.12)],
    grass: [tint(grass[2], -0.22), tint(grass[2], -0.5), '#1b2440'],
    tufts: [grass[0], tint(tuft, -0.3)],
    pebble: road[2],
});

/** The clearing on which stage fights take place, 900 by 1100, in two layers: what is soft is drawn this much smaller than it shows. */
const SOFT = 4;
const MIDDLE = [450, 570] as const;

/** Trodden earth in grass, which fades into the veil around it. */
function ground({ earth, grass }: typeof MEADOW): string {
    const fill = `<radialGradient id='clearing'><stop offset='0' stop-color='${earth[0]}'/><stop offset='.42' stop-color='${earth[1]}'/><stop offset='.62' stop-color='${grass[0]}'/>`
        + `<stop offset='.82' stop-color='${grass[1]}' stop-opacity='.92'/><stop offset='1' stop-color='${grass[2]}' stop-opacity='0'/></radialGradient>`;
    return svg(900 / SOFT, 1100 / SOFT, at(0, 0, fill + oval(...MIDDLE, 450, 500, 'url(#clearing)'), 1 / SOFT));
}

/** Tufts and pebbles on it. */
function growth({ earth, tufts, pebble: light }: typeof MEADOW): string {
    const [x, y] = MIDDLE;
    /** Evenly strewn over a ring, without a pattern to be seen. */
    const strewn = (count: number, from: number, to: number, draw: (i: number) => string) =>
        Array.from({ length: count }, (_, i) => {
            const r = from + (to - from) * Math.sqrt(i / count);
            return at(Math.round(x + Math.cos(i * 2.4) * r), Math.round(y + Math.sin(i * 2.4) * r), draw(i), 0.8 + (i % 4) * 0.15);
        }).join('');
    const tuft = (i: number) => path('M-7 0 L-10 -11 M-1 0 L-1 -16 M5 0 L9 -12', 'none', stroke(tufts[i % 2 ? 0 : 1], 3, 0.7)),
        pebble = () => oval(0, 1, 8, 4, tint(earth[1], -0.4), "opacity='.35'") + oval(0, -1, 6, 4, light, "opacity='.7'");
    return svg(900, 1100, strewn(22, 30, 240, pebble) + strewn(70, 210, 390, tuft));
}

const LANDS: Record<string, typeof MEADOW> = {
    '': MEADOW,
    _winter: coloursOf(WINTER),
    _dusk: coloursOf(DUSK),
    // Warm ground darkens towards red: a darker yellow is the colour of mud.
    _autumn: { earth: ['#eccf98', '#e2c272'], grass: ['#d2a648', '#96603a', '#2a1c38'], tufts: ['#f7e08e', '#b0682c'], pebble: AUTUMN.road[2] },
    _sand: { earth: ['#f6d29a', '#ecb878'], grass: ['#dc9462', '#92503f', '#2c1c38'], tufts: ['#a9bc62', '#b0603c'], pebble: SAND.road[2] },
};

export default {
    singles: () =>
        Object.fromEntries(
            Object.entries(LANDS).flatMap(([land, colours]) => [
                [`battle_mask${land}_png`, ground(colours)],
                [`battle_mask${land}_growth_png`, growth(colours)],
            ]),
        ),
} satisfies Art;
