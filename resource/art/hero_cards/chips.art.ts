// Items that stand for one card carry its face: chips, activation cards and souls.
import { f, iconsOf, line } from '../icons';
import { PIECE } from '../items/things';
import { glow, sized, solid, spikes } from '../motifs';
import { at, C, dot, path, rect, stroke, TONE, type Tone } from '../pen';
import { face } from '../portraits';
import type { Art } from '../recipes';

/** Looks, in the order of their cards. */
const GODS = ['war_god', 'ice_empress', 'vine_healer', 'mountain_king', 'fire_bowman', 'tide_sword', 'wood_priest', 'sun_god'];
/**
 * The order counts three times over: place i is card 60101 + i and chip 60601 + i, and the first
 * seven, up to red_blade, also get souls. Add new looks at the end.
 */
const GREATER_GODS = [
    'flame_archer', 'sea_lord', 'frost_maiden', 'lute_fairy', 'blaze_general', 'cloud_hermit', 'red_blade', 'river_angler', 'peak_sword', 'gold_drummer',
    'candle_dragon', 'spring_fairy', 'sun_tree', 'thunder_lord',
];
const KINGS = ['sun_king', 'moon_king', 'night_king'];

/** Runs of pets, by the first card of each. */
const PETS: Record<number, string[]> = {
    3000000: ['dragon_dark', 'phoenix', 'tortoise', 'kirin', 'dragon'],
    3000024: ['phoenix_light', 'tortoise_dark'],
    3000030: ['dragon_light', 'kirin_dark', 'phoenix_water', 'kirin_wood', 'tortoise_fire'],
    3000047: ['kirin_fire'],
    3000050: ['archer_male', 'wolf'],
    3000053: [
        'guard_male', 'fairy_female', 'slime_pink', 'slime_blue', 'monk_male', 'snow_fox', 'fox_female', 'drum_smith', 'night_dancer', 'dawn_knight', 'shadow_male',
        'moon_female', 'demon_king', 'star_sage',
    ],
    3100000: ['tiger', 'turtle', 'falcon', 'rhino', 'deer', 'snake', 'leopard'],
    3200000: ['stone_lion', 'steed', 'monkey_male'],
    3300000: ['axe_male'],
};
/**
 * Added to a pet's card number to get the number of its chip: 3000024 becomes 83000024.
 */
const PET_CHIPS = 80000000;

/**
 * The id of the clip is fixed, so a picture may use this once; two outlines in one picture would
 * share the id.
 */
const within = (outline: string, body: string) => `<clipPath id='face'>${outline}</clipPath><g clip-path='url(#face)'>${body}</g>`;
/**
 * The face is first moved by -40, -40 to bring its middle to 0, 0, so that scaling keeps it
 * centred on x, y.
 */
const portrait = (look: string, x: number, y: number, scale: number) => at(x, y, at(-40, -40, face(look)), scale);

/**
 * Taking the tone first leaves a function of the look alone, which is what run expects. The
 * outline serves three times: filled with a thick line, as the clip of the face, and as a thin rim
 * over the cut edge.
 */
const chip = (tone: Tone) => (look: string) => at(-2, 1, path(PIECE, f(tone), line(7)) + within(path(PIECE, '#000'), portrait(look, 2, 4, .76)) + path(PIECE, 'none', stroke(TONE[tone][0], 2.4)));

/**
 * The dark strip at the foot shares the clip with the face, so its corners follow the card. The
 * inner frame is painted afterwards to cover the cut edges.
 */
const card = (tone: Tone) => (look: string) => sized(1, rect(-26, -34, 52, 68, 6, f('gold'), line()) + rect(-22, -30, 44, 60, 3, f(tone))
    + within(rect(-22, -30, 44, 60, 3, '#000'), portrait(look, 1, -2, .7) + rect(-22, 20, 44, 10, 0, TONE[tone][2])) + rect(-22, -30, 44, 60, 3, 'none', stroke(C.gold3, 1.6))
    + at(0, 26, solid(spikes(4, 9, 4), 'gold', 1.8)), 8);

const soul = (look: string) => glow('blue', 30) + solid('M6 -38 Q6 -28 16 -23 Q21 -25 22 -31 Q34 -12 31 8 Q27 36 0 36 Q-28 36 -31 8 Q-32 -8 -23 -23 Q-20 -17 -15 -18 Q-12 -32 6 -38Z', 'blue')
    + dot(0, 7, 25, TONE.blue[0]) + within(dot(0, 7, 25, '#000'), portrait(look, 1, 7, .68)) + dot(0, 7, 25, 'none', stroke('#ffffff', 2.4));

/**
 * Numbers count up from the first: run(60201, KINGS, ...) gives 60201 to 60203. An empty list
 * gives no entries.
 */
const run = (first: number, looks: string[], draw: (look: string) => string) => looks.map((look, i) => [first + i, draw(look)]);

export default {
    // Souls run without a gap through three lists: 8 gods from 50014, 7 greater gods from 50022, 2
    // kings at 50029 and 50030. Object.entries hands the keys of PETS over as text, so the plus
    // before first is needed; without it the numbers would be joined as strings. Where two runs
    // met on a number, the later would win.
    singles: () => iconsOf('item', Object.fromEntries([
        ...run(60001, GODS, card('blue')), ...run(60101, GREATER_GODS, card('violet')), ...run(60201, KINGS, card('dark')),
        ...run(60501, GODS, chip('blue')), ...run(60601, GREATER_GODS, chip('blue')), ...run(60701, KINGS, chip('blue')),
        ...run(50014, [...GODS, ...GREATER_GODS.slice(0, 7), ...KINGS.slice(0, 2)], soul),
        ...Object.entries(PETS).flatMap(([first, looks]) => run(PET_CHIPS + +first, looks, chip('paper'))),
    ])),
} satisfies Art;
