// Icons of what is worn: the sets of heroes, god mercenaries and pets, then jewels, amulets and artifacts.
import { polar, sparkle, times } from '../effects';
import { f, iconsOf, line, shape, shine } from '../icons';
import { graded } from '../items/things';
import {
    bird, both, cord, crown, flame, glint, glow, hammer, leaf, moon, mountain, polygon, scales, sized, snowflake, solid, spikes, sprout, sun, taiji, twinkle, wave, whirl, wind,
} from '../motifs';
import { at, C, dot, path, rect, stroke, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';
import {
    anklet, armor, belt, boots, bracer, browGuard, circlet, claws, forged, glove, gown, harness, helmet, necklace, pendant, ring, sabre, saddle, sword, tailRing, talisman,
    type Metal, type Piece, type Style,
} from './gear';

const IRON: Metal = ['#dcdce2', '#9a99a4', '#5a5864'], BRONZE: Metal = ['#f3cf94', '#bd8442', '#6b4520'], STEEL: Metal = ['#ffffff', '#b4c2d8', '#5f7092'],
    SILVER: Metal = ['#ffffff', '#cdeef8', '#6fa8cc'], STAR_IRON: Metal = ['#a9b8ff', '#5560c0', '#262a6e'];
const { gold, red, jade, pink, violet, blue, dark, white, orange, brown, paper } = TONE;

const style = (metal: Metal, trim: Metal, cut: Style['cut'], flourish: Style['flourish'], tone: Tone, sign?: string): Style => ({ metal, trim, cut, flourish, tone, sign });

/** By position. */
const HERO_PIECES = [sword, helmet, armor, bracer, belt, boots, necklace, ring, pendant, talisman];
const GOD_PIECES = [sabre, circlet, gown, glove, belt, boots];
const PET_PIECES = [claws, browGuard, harness, tailRing, anklet, saddle];

/** By class level, from 1. */
const CLASSES = [
    style(IRON, brown, 0, 'none', 'white'),
    style(BRONZE, jade, 1, 'none', 'green'),
    style(STEEL, BRONZE, 1, 'spike', 'blue'),
    style(SILVER, white, 2, 'leaf', 'jade'),
    style(STAR_IRON, gold, 2, 'spike', 'blue', glint('gold')),
    style(orange, gold, 1, 'flame', 'red', flame('orange')),
    style(jade, gold, 3, 'fin', 'green', scales('green')),
    style(pink, gold, 1, 'wing', 'red', bird('gold')),
    style(violet, SILVER, 3, 'bolt', 'violet', shape('bolt')),
    style(SILVER, blue, 2, 'cloud', 'blue', whirl('white')),
    style(gold, white, 2, 'rays', 'orange', sun('gold')),
    style(dark, ['#e8fffa', '#5fe8d8', '#1f8fa0'], 3, 'crystal', 'dark', taiji('violet')),
];
const GOD_CLASS = style(white, gold, 3, 'horn', 'red', hammer('gold'));

/** The golden sets have four pieces. By the type of their first one. */
const GOLDEN: Record<number, Style> = {
    90002101: style(gold, gold, 0, 'leaf', 'blue'), 90002201: style(gold, orange, 0, 'flame', 'red'),
    90003101: style(gold, white, 1, 'rays', 'jade'), 90003201: style(gold, jade, 1, 'cloud', 'green'),
    90004101: style(dark, gold, 2, 'horn', 'gold'), 90004201: style(violet, gold, 2, 'crystal', 'pink'),
    90005101: style(red, gold, 3, 'fin', 'gold'), 90005201: style(paper, gold, 3, 'wing', 'blue', crown('gold')),
};

/** The sun's suit and the moon's, each with one to three stars. */
const GOD_SUITS = [
    (['spike', 'flame', 'rays'] as const).map((flourish, i) => style([BRONZE, orange, red][i], gold, (i + 1) as Style['cut'], flourish, 'red', sun('gold'))),
    (['leaf', 'cloud', 'crystal'] as const).map((flourish, i) => style([STEEL, blue, STAR_IRON][i], SILVER, (i + 1) as Style['cut'], flourish, 'blue', moon('gold'))),
];

/** By quality, from 5. */
const PET_SUITS = [
    style(violet, SILVER, 0, 'none', 'violet', whirl('white')), style(jade, white, 1, 'wing', 'jade', wind('white')),
    style(gold, orange, 2, 'rays', 'red', sun('gold')), style(dark, gold, 3, 'flame', 'red', flame('orange')),
];

const set = (first: number, pieces: Piece[], look: Style, finish = (body: string) => body) => pieces.map((piece, i) => [first + i, finish(forged(piece, look))]);
const shining = (tone: Tone) => (body: string) => glow(tone, 26) + body + sparkle(-28, -27, 7);

const worn = () => Object.fromEntries([
    ...CLASSES.flatMap((look, i) => set(90001001 + 1000 * i, HERO_PIECES, look, i > 4 ? shining('gold') : undefined)),
    ...set(110001001, HERO_PIECES, GOD_CLASS, shining('gold')),
    ...Object.entries(GOLDEN).flatMap(([first, look]) => set(+first, HERO_PIECES.slice(0, 4), look, shining('white'))),
    ...GOD_SUITS.flatMap((stars, suit) => stars.flatMap((look, i) => set(100001101 + 1000 * suit + 100 * i, GOD_PIECES, look))),
    ...PET_SUITS.flatMap((look, i) => set(100200501 + 100 * i, PET_PIECES, look)),
]);

/** Colour and outline of each kind of jewel. */
const JEWELS: Record<number, [Tone, string]> = {
    100: ['red', 'M0 -30 L28 -6 L0 30 L-28 -6Z'], 101: ['green', 'M-13 -28 H13 L23 -18 V18 L13 28 H-13 L-23 18 V-18Z'],
    102: ['blue', 'M0 -31 L22 0 L23 16 L11 28 H-11 L-23 16 L-22 0Z'], 103: ['violet', polygon(6, 29)],
};

/** With each level a jewel grows; from the third it has a setting. */
function jewel(tone: Tone, outline: string, level: number): string {
    const setting = level > 2 ? (level > 4 ? solid(spikes(12, 42, 30), 'gold', 2.4) : '') + sized(1.2, solid(outline, level > 3 ? 'gold' : 'white', 2.4)) : '';
    return graded(at(0, -4, setting + solid(outline, tone) + `<clipPath id='cut'>${path(outline, '#000')}</clipPath><g clip-path='url(#cut)'>`
        + times(4, i => path(`M0 0 L${polar(i * 90, 40).join(' ')} L${polar(i * 90 + 45, 40).join(' ')}Z`, '#ffffff', "opacity='.22'")) + '</g>'
        + sized(.52, path(outline, TONE[tone][0], stroke('#ffffff', 3))) + sparkle(-10, -11, 9), [.84, .98, .86, .88, .82][level - 1]), level);
}

const jewels = () => Object.fromEntries(Object.entries(JEWELS).flatMap(([kind, [tone, outline]]) =>
    [1, 2, 3, 4, 5].map(level => [+kind * 100 + level, jewel(tone, outline, level)])));

const amulet = (tone: Tone, outline: string, sign: string) => cord('M-16 -35 L0 -18 L16 -35', C.red2, 2.4)
    + at(0, 6, solid(outline, 'gold') + sized(.78, solid(outline, tone, 2)) + sized(.52, sign)) + dot(0, -21, 5, f('red'), line(2.2));

const legs = (tone: Tone) => both(solid('M10 18 H21 L25 34 H17Z', tone, 2.6));
const ARTIFACTS = [
    // A furnace, a mirror, a cauldron, a seal.
    at(0, -20, flame('orange'), .55) + legs('gold') + both(cord('M22 -2 Q36 -8 31 8 L25 12', C.gold2, 3)) + solid('M-19 -8 Q-36 24 0 27 Q36 24 19 -8Z', 'dark') + rect(-23, -12, 46, 8, 4, f('gold'), line(2.4)) + at(0, 11, flame('red'), .36),
    sized(1, rect(-5, 14, 10, 24, 4, f('gold'), line(2.6)) + at(0, -8, solid(spikes(8, 29, 24), 'gold') + dot(0, 0, 19, f('blue'), line(2)) + sized(.5, snowflake('white'))), 20),
    at(0, -20, sprout('green'), .55) + legs('jade') + both(rect(17, -21, 10, 16, 2, f('gold'), line(2.6))) + solid('M-26 -6 H26 L23 23 H-23Z', 'jade') + rect(-30, -10, 60, 8, 3, f('gold'), line(2.4)) + at(0, 10, whirl('gold'), .36),
    at(0, -14, mountain('jade'), .72) + rect(-27, 2, 54, 26, 4, f('gold'), line()) + rect(-27, 25, 54, 8, 2, f('red'), line(2.4)) + path('M-19 20 V9 H-8 V16 H-13 M19 20 V9 H8 V16 H13 M0 9 V20', 'none', stroke(C.gold3, 2.4)) + shine('M-22 6 H-4', 2),
];

const treasures = () => ({
    120000000: amulet('green', polygon(6, 29), leaf('green')),
    120000001: amulet('blue', polygon(16, 28), wave('blue')),
    120000002: amulet('violet', polygon(4, 32), shape('bolt')),
    120000003: amulet('dark', spikes(5, 33, 21), moon('white')),
    120000004: glow('gold') + amulet('red', spikes(8, 32, 24), glint('gold')) + twinkle(),
    ...Object.fromEntries(ARTIFACTS.map((body, i) => [24000001 + i, glow('gold') + body])),
});

export default {
    singles: () => iconsOf('item', { ...worn(), ...jewels(), ...treasures() }),
} satisfies Art;
