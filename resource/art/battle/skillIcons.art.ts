// The icon of each skill, by its type: what it does, on a ground in the colour of its kind.
import { sparkle, times } from '../effects';
import { iconsOf, line, shape, shine } from '../icons';
import {
    anchor, around, arrow, axe, bird, blade, blast, cloud, crack, crown, cut, cycle, dipper, drop, drum, eye, fangs, fist, flame, ghost, glint, hammer, horseshoe,
    leaf, lotus, meteor, monk, moon, mountain, pine, plus, rock, scales, shell, sized, skull, snowflake, sprout, streaks, sun, taiji, target, up, wall, wave, whirl, wind, wolf,
} from '../motifs';
import { at, C, dot, oval, path, rect, stroke, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';

/**
 * A body is markup drawn around 0, 0; the ground is the tone of the tile beneath it, not of the
 * sign.
 */
type Skills = Record<number, [ground: Tone, body: string]>;

/**
 * Builds a square tile of 76 around 0, 0: coloured ground, a thin dark veil, pale rays, the sign,
 * then the frame.
 */
export function tile(tone: Tone, body: string): string {
    // One outline serves the clip, the ground, the veil and the frame, so their corners cannot
    // drift apart.
    const [light, main, deep] = TONE[tone], edge = (fill: string, more = '') => rect(-38, -38, 76, 76, 11, fill, more);
    // The rays are 56 long and a corner lies at most 38 × √2 = 54 from the middle, so they reach
    // it and the clip takes off the rest. The sign is clipped as well, and shrunk to .94. Both
    // frame lines stand outside the clipped group and therefore keep their full width over
    // whatever the sign covers.
    return `<radialGradient id='ground' r='.72'><stop stop-color='${light}'/><stop offset='.45' stop-color='${main}'/><stop offset='1' stop-color='${deep}'/></radialGradient>`
        + `<clipPath id='tile'>${edge('#000')}</clipPath><g clip-path='url(#tile)'>${edge('url(#ground)') + edge(C.line, "opacity='.22'")
        + around(10, path('M0 0 L-8 -56 H8Z', '#ffffff', "opacity='.1'")) + sized(.94, body)}</g>` + edge('none', line(2.6)) + rect(-35.5, -35.5, 71, 71, 9, 'none', stroke(light, 1.4, .55));
}

/**
 * Leans by 45 degrees unless told otherwise; swords in a bubble or between wings pass 0 to stand
 * upright.
 */
const sword = (tone: Tone = 'white', turn = 45) => sized(1.15, blade(tone), turn);
const shield = (tone: Tone) => shape('shield', tone);
/** A sign with a smaller one before it. */
const pair = (main: string, small: string) => at(-5, -4, main, .9) + at(17, 17, small, .55);
/**
 * Both share the middle, unlike in `pair`, so the back is seen only around the sign and needs a
 * shape that is known by its rim.
 */
const upon = (back: string, sign: string) => sized(1.08, back) + sized(.52, sign);
/**
 * Two copies at .7 above and one at .95 below, which is drawn last and so seems nearest. The turn
 * goes to each copy and leaves the three places as they are.
 */
const rain = (body: string, turn: number) => [[-22, -8, .7], [22, -8, .7], [0, 3, .95]].map(([x, y, size]) => at(x, y, body, size, turn)).join('');
/**
 * The pale disc lies over the body and tints it, which makes the body look enclosed. At .78 the
 * body keeps clear of the rim at 33.
 */
const bubble = (body: string) => sized(.78, body) + dot(0, 0, 33, '#ffffff', `fill-opacity='.18' ${stroke('#ffffff', 3)}`) + shine('M-25 -9 A27 27 0 0 1 -9 -25', 4);
/**
 * The broken rings are drawn first, so a body may cover them. A body shrinks to .72 here; the
 * crown comes in at 1.2 to make up for it and ends at 1.2 × .72 = .86.
 */
const echo = (body: string) => [27, 35].map(r => dot(0, 0, r, 'none', `${stroke('#ffffff', 2.6, .8)} stroke-dasharray='26 12'`)).join('') + sized(.72, body);
/**
 * The opacity is set on the group, not on the parts, so overlapping shapes within the trailing
 * copy do not show through each other.
 */
const faded = (body: string) => `<g opacity='.4'>${at(-17, 0, body, .85)}</g>` + at(7, 0, body, .92);
/**
 * The golden ring of 3.5 over a line of 8 leaves an outline of 2.25 on both sides. The body is
 * shrunk and lowered by 7 to make room for the ring above it.
 */
const ringed = (body: string) => oval(0, -28, 18, 6, 'none', line(8)) + oval(0, -28, 18, 6, 'none', stroke(C.gold1, 3.5)) + at(0, 7, body, .8);
/**
 * The wings go behind, and the body at .66 leaves their tips in sight.
 */
const winged = (body: string) => at(0, -2, shape('wing'), 1.1) + at(0, 8, body, .66);
/**
 * Drawn once when the module loads and reused as plain strings, here and in the lists below.
 */
const bolt = shape('bolt'), heart = shape('heart'), boots = shape('boots', 'brown');

/** By position; from the ninth on each stage brings life, attack, defence and critical hits. */
const hero = (): [Tone, string][] => [
    ['jade', at(-7, -7, cut('jade')) + at(5, 5, sword())], ['blue', sized(1.15, cycle('white')) + sized(.7, sword())], ['violet', at(16, -16, blast('gold'), .7) + at(-6, 6, sword())], ['blue', bubble(sword('white', 0))],
    ['brown', shape('armor')], ['red', sword() + sparkle(19, -19, 16)], ['green', streaks() + at(5, 0, boots, .85)], ['orange', rain(blade('gold'), 180)],
    ['green', echo(monk('paper'))], ['red', pair(sword('blue'), glint('white'))], ['blue', rock('white')], ['violet', eye('blue')],
    ['green', pine('jade')], ['red', shape('armor', 'dark') + crack()], ['blue', wall('white')], ['violet', upon(target('red'), eye('gold'))],
    ['green', pair(sprout('green'), heart)], ['red', rock('brown') + crack()], ['blue', scales('dark')], ['violet', streaks() + at(6, 0, ghost('white'), .9)],
    ['green', shell('brown')], ['red', wave('blue') + cut('white')], ['blue', monk('white')], ['violet', pair(skull('white'), flame('blue'))],
    ['green', drop('red') + at(0, 9, scales('gold'), .45)], ['red', pair(wall('brown') + crack(), hammer('white'))], ['blue', sized(1.1, sun('gold')) + sized(.75, monk('gold'))], ['violet', dipper('gold')],
    ['green', bird('orange')], ['red', moon('gold') + cut('white')], ['blue', mountain('jade')], ['violet', sized(.7, glint('blue'), 45) + glint('gold')],
    ['green', upon(flame('gold'), heart)], ['red', axe('gold')], ['blue', taiji('dark')], ['violet', at(0, 9, bolt, .8) + at(0, -18, cloud('dark'), .8)],
];

/** What the lines of bow and guard cast. */
const otherJobs = (): Skills => ({
    1101: ['jade', rain(arrow('white'), 45)], 1102: ['blue', [-35, 0, 35].map(turn => sized(.95, arrow('white'), turn)).join('')],
    1103: ['violet', at(0, 6, cloud('white'), .9) + sized(1.15, arrow('gold'), 45)], 1104: ['blue', bubble(wind('jade'))], 1108: ['orange', rain(arrow('gold'), 180)],
    1201: ['jade', at(14, -14, blast('gold'), .8) + at(-6, 6, shield('red'), .8)], 1202: ['blue', sized(1.15, cycle('white')) + sized(.7, axe('white'))],
    1203: ['violet', pair(rock('brown') + crack(), hammer('gold'))], 1204: ['blue', bubble(shield('violet'))], 1208: ['orange', mountain('brown') + crack()],
});

/** Of pets; pet equipment strengthens each. */
const talents = (): [Tone, string][] => [
    ['brown', shield('white')], ['red', sized(1.15, flame('orange')) + at(0, 6, fist('red'), .66)], ['jade', streaks() + at(5, 0, shape('paw', 'paper'), .85)], ['green', pair(leaf('green'), plus('white'))],
    ['orange', shield('dark') + crack()], ['blue', upon(shield('blue'), heart)], ['dark', pair(sword('green'), skull('green'))], ['blue', snowflake('white')],
    ['orange', flame('red')], ['violet', [-13, 0, 13].map(d => at(d, d, cut('gold'), .85)).join('')], ['red', sized(1.15, cycle('gold')) + sized(.55, shield('blue'))], ['dark', fangs('red') + at(0, 22, drop('red'), .38)],
];

/**
 * These types have gaps, so each is written out instead of being counted from a first one. The
 * numbers must stay clear of those counted elsewhere: 2003 to 2014 and 2301 to 2312 belong to
 * `talents`, 1001 to 1036 to `hero`. A type given twice would silently keep only the later entry.
 * The four amulets from 4700 on share one recipe, a sign with a star before it on dark ground.
 */
const others = (): Skills => ({
    1000: ['brown', sword()], 2001: ['orange', at(13, 16, blast('gold'), .7) + at(-4, -2, hammer('white'), .9)], 2002: ['blue', at(0, 8, cloud('white'), .9) + sized(1.15, arrow('red'), 45)],
    2031: ['gold', bubble(cloud('pink'))], 2032: ['dark', sized(1.15, flame('violet')) + at(0, 7, skull('white'), .6)],
    // God mercenaries
    2101: ['red', sized(1.1, flame('orange')) + sword()], 2102: ['blue', rain(shape('shard', 'white'), 0)], 2103: ['green', pair(drop('jade'), sprout('green'))], 2104: ['brown', pair(mountain('brown'), shield('gold'))],
    2105: ['orange', rain(at(0, -22, flame('red'), .5, 180) + arrow('red'), 195)], 2106: ['jade', pair(wave('blue'), snowflake('white'))], 2107: ['green', ringed(lotus('pink'))], 2108: ['orange', sized(1.1, sun('gold'))],
    2109: ['red', winged(sword('gold', 0))], 2110: ['blue', winged(shield('blue'))], 2111: ['jade', winged(plus('green'))], 2112: ['violet', echo(sized(1.2, crown('gold')))],
    2113: ['jade', at(-6, -6, cut('white')) + at(5, 5, sword('green'))], 2114: ['violet', at(0, 8, bolt, 1.05) + at(0, -20, cloud('white'), .85)], 2115: ['blue', sized(1.1, moon('gold')) + sparkle(16, -14, 14)], 2116: ['dark', sized(1.1, moon('violet')) + at(12, 12, eye('gold'), .55)],
    2121: ['red', ringed(shape('swords'))], 2122: ['blue', ringed(wall('gold'))], 2123: ['pink', ringed(drop('red'))], 2124: ['violet', upon(sun('gold'), sized(1.4, eye('violet')))],
    2125: ['jade', wind('white')], 2126: ['green', times(3, i => at(19 * i - 19, 18 + 6 * (i % 2), drop('blue'), .34)) + at(0, -12, cloud('white'), .9)], 2127: ['gold', bubble(heart)], 2128: ['dark', at(0, 20, blast('violet'), .65) + bolt],
    // Positions, suits and elements
    2201: ['orange', shape('friends')], 2202: ['blue', pair(wall('paper'), shield('red'))], 2203: ['green', drum('red')], 2204: ['dark', at(-9, -9, moon('white'), .7) + at(6, 6, sword('violet', 215), .8)],
    2205: ['dark', faded(shape('boots', 'violet'))], 2206: ['pink', at(0, -6, sun('gold'), .9) + at(0, 24, cloud('white'), '1.15 .7')],
    2207: ['red', echo(flame('orange'))], 2208: ['blue', echo(drop('blue'))], 2209: ['green', echo(leaf('green'))], 2210: ['gold', echo(glint('white'))], 2211: ['orange', echo(sun('red'))], 2212: ['dark', echo(moon('blue'))],
    2213: ['red', pair(flame('orange'), up('gold'))], 2214: ['blue', pair(drop('white'), up('gold'))], 2215: ['green', pair(leaf('jade'), up('gold'))], 2216: ['violet', pair(glint('gold'), up('gold'))],
    // Expeditions
    2241: ['red', pair(shape('swords'), up('gold'))], 2242: ['green', pair(heart, plus('green'))], 2243: ['gold', pair(sun('gold'), heart)],
    // Experience teams
    7500: ['jade', streaks() + at(5, 0, shape('friends'), .9)], 7501: ['red', upon(target('red'), shape('swords'))], 7502: ['violet', pair(echo(glint('gold')), shape('friends'))], 7503: ['pink', echo(shape('paw', 'paper'))],
    // Looks
    2221: ['jade', pair(wind('white'), sun('gold'))], 2222: ['blue', pair(shape('feather'), snowflake('white'))], 2223: ['blue', at(0, 16, cloud('white'), .9) + at(0, -12, horseshoe('gold'), .62)],
    2224: ['red', sized(1.15, flame('orange')) + at(0, 8, horseshoe('dark'), .58)], 2225: ['orange', at(-8, -8, sun('gold'), .8) + at(4, 4, sword())], 2226: ['violet', moon('white') + sparkle(14, -9, 13, C.gold1)],
    2227: ['jade', lotus('white')], 2228: ['blue', at(0, 14, wave('blue'), '1.2 .8') + at(0, -4, anchor('gold'), .8)],
    2229: ['red', pair(shape('feather'), flame('orange'))], 2230: ['violet', at(0, 16, cloud('dark'), .9) + at(0, -8, bolt, .8)], 2231: ['dark', pair(sword('violet'), bolt)], 2232: ['pink', bubble(lotus('pink'))],
    // Amulets
    ...Object.fromEntries(([[4700, sword('gold')], [4701, shape('armor', 'blue')], [4702, heart], [4703, streaks() + at(5, 0, boots, .85)]] as const).map(([type, body]) => [type, ['dark', pair(body, shape('star'))]])),
    4713: ['dark', meteor('orange')], 14002: ['red', pair(axe('white'), glint('gold'))], 14004: ['brown', pair(rock('white'), glint('gold'))], 14005: ['green', pair(sprout('green'), glint('gold'))],
    14006: ['violet', wolf('white')], 14007: ['jade', shell('dark')], 14008: ['blue', whirl('gold')],
    14009: ['orange', pair(sword(), glint('gold'))], 14010: ['blue', pair(wall('white'), glint('gold'))], 14011: ['pink', pair(pine('jade'), glint('gold'))],
});

/** What skills do to their targets, by the rows of `s_effects_skills_text`. */
const effects = (): [Tone, string][] => [
    ['violet', whirl('gold')], ['dark', bubble(monk('white'))], ['blue', sized(1.1, snowflake('white'))], ['red', flame('orange')], ['green', skull('white')],
    ['orange', shape('armor', 'dark') + crack()], ['blue', bubble(shield('gold'))], ['dark', fangs('red')], ['red', sized(1.15, cycle('gold')) + sized(.7, sword())], ['gold', ringed(lotus('white'))],
];

/**
 * The place in the list is the type: with 1001 as the first, the third skill becomes 1003. New
 * skills therefore go at the end, since one put in between would move the icons of all that
 * follow.
 */
const numbered = (first: number, skills: [Tone, string][]): Skills => Object.fromEntries(skills.map((skill, i) => [first + i, skill]));

/**
 * Turns each pair of tone and body into a finished tile under the same type, then hands the whole
 * set to `iconsOf` with the family its names belong to.
 */
const tiles = (family: string, skills: Skills) =>
    iconsOf(family, Object.fromEntries(Object.entries(skills).map(([type, [tone, body]]) => [type, tile(tone, body)])));

/**
 * Has to equal the length of the list in `hero`, now nine rows of four. It sets how far the
 * aliases run, up to `skill_1136_png` for `skill_1036_png`; if the list grows and this does not,
 * the added skills get no alias.
 */
const HERO_SKILLS = 36;

/**
 * Effects and skills are separate families, so effect 1 and skill 1001 may be counted
 * independently. The aliases are built on load, from numbers alone, while the tiles are drawn only
 * when `singles` is called.
 */
export default {
    // The talents are used twice: as they are from 2003, and from 2301 with the sign moved aside
    // and a small golden arrow in the upper right corner. Both follow one order, so 2004 and 2302
    // show the same fist in flames, and a change to `talents` alters both. Among the spread sets a
    // later one would replace an earlier one of the same type; their ranges do not meet.
    singles: () => ({ ...tiles('skill_effect', numbered(1, effects())), ...tiles('skill', {
        ...numbered(1001, hero()),
        ...otherJobs(),
        ...numbered(2003, talents()),
        ...numbered(2301, talents().map(([tone, body]) => [tone, at(-3, 3, body, .88) + at(22, -21, up('gold'), .46)])),
        ...others(),
    }) }),
    // The second and third line of jobs have the passive skills of the first under other names.
    aliases: Object.fromEntries([1101, 1201].flatMap(first => Array.from({ length: HERO_SKILLS }, (_, i) => [`skill_${first + i}_png`, `skill_${1001 + i}_png`]))),
} satisfies Art;
