// What tells of a rank on a figure: a badge over its head, and a picture under its feet.
import { polar, times } from '../effects';
import { shape } from '../icons';
import { at, C, dot, path, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';

/** Every five ranks have a colour of their own. */
const TIERS: Tone[] = ['jade', 'blue', 'violet', 'orange'];
const RANKS_PER_TIER = 5;

const badge = (thing: string) => (tone: Tone) => svg(88, 88,
    at(44, 44, path(`M${times(16, i => `${polar(i * 22.5, i % 2 ? 33 : 42)} `)}Z`, 'url(#gold)', stroke(C.line, 3)))
    + dot(44, 44, 28, `url(#t-${tone})`, stroke(C.line, 3)) + at(44, 44, shape(thing, 'gold'), .66));

/** Seen from above; the figure lays it flat. */
const ground = (thing: string) => (tone: Tone) => svg(130, 130,
    dot(65, 65, 61, TONE[tone][1], `fill-opacity='.4' ${stroke(TONE[tone][2], 5)}`) + dot(65, 65, 36, 'none', stroke(TONE[tone][0], 4))
    + times(6, i => at(65, 65, at(0, -48, shape(thing, 'gold'), .3), 1, i * 60)));

const FAMILIES = { jingjie: badge('star'), xuetong: badge('paw'), xianzhen: ground('star'), shouling: ground('paw') };

const ranks = Object.entries(FAMILIES).flatMap(([family, draw]) => TIERS.map((tone, tier) => ({
    draw: () => draw(tone),
    names: Array.from({ length: RANKS_PER_TIER }, (_, i) => `${family}_${tier * RANKS_PER_TIER + i + 1}_png`),
})));

export default {
    singles: () => Object.fromEntries(ranks.map(({ names, draw }) => [names[0], draw()])),
    aliases: Object.fromEntries(ranks.flatMap(({ names: [first, ...others] }) => others.map(name => [name, first]))),
} satisfies Art;
