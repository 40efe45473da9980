/*
 * Draws the round signs that lead to the features and offers of the game, and the small marks of
 * the bottom bar. Two tables list each sign by name as a ground tone, a thing and perhaps a tone
 * for the thing. One function turns either table into pictures keyed entry_<name>_png; the
 * features pass through activity from the marks module, the offers through the rosette drawn here.
 * Since both tables end up in one object, a name may stand in only one of them, or the later entry
 * replaces the earlier.
 */
import { f, line, shape, type Draw } from '../icons';
import { activity } from '../marks';
import { cycle, drop, flame, leaf, sun, wheel } from '../motifs';
import { at, C, dot, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';

type Sign = [ground: Tone, thing: string | Draw, thingTone?: Tone];

/** Three in front, two behind. */
const ranks: Draw = t => [[-14, -15], [14, -15], [-26, 12], [0, 12], [26, 12]].map(([x, y], i) => at(x!, y!, path('M-11 17 Q-12 0 0 0 Q12 0 11 17Z', f(i < 2 ? 'blue' : t), line(2.8)) + dot(0, -6, 8.5, f('paper'), line(2.8)))).join('');

/** Features have round signs. */
const FEATURES: Record<string, Sign> = {
    bag: ['jade', 'bag'], daily: ['blue', 'calendar'], book: ['violet', 'book', 'red'], task: ['jade', 'scroll', 'red'], bond: ['pink', 'beads', 'red'],
    mail: ['blue', 'letter'], friend: ['gold', 'friends'], team: ['green', 'banner', 'blue'], share: ['jade', 'feather', 'gold'], rank: ['blue', 'cup'],
    paw: ['green', 'paw', 'gold'], recruit: ['orange', 'card', 'violet'], star: ['violet', 'star'], suit: ['pink', 'fan', 'violet'], forge: ['brown', 'anvil'],
    armor: ['blue', 'armor', 'red'], wing: ['blue', 'wing'], artifact: ['dark', 'staff', 'red'], medal: ['red', 'medal'], ore: ['brown', 'stone', 'blue'],
    compose: ['violet', 'potion', 'green'], amulet: ['jade', 'necklace', 'red'], arena: ['red', 'swords'], war: ['dark', 'flag'], boss: ['dark', 'horn'], raid: ['red', 'helmet', 'gold'],
    explore: ['blue', 'map'], map: ['green', 'map'], ring: ['orange', 'scroll', 'blue'], ball: ['dark', 'orb', 'jade'], job: ['violet', 'hero'],
    online: ['orange', 'bell'], shield: ['jade', 'shield'], help: ['paper', 'book', 'blue'], heart: ['pink', 'heart'], home: ['blue', 'house'],
    download: ['green', 'box', 'blue'], bolt: ['violet', 'bolt'], formation: ['jade', ranks, 'red'], key: ['dark', 'key'], escort: ['orange', 'box', 'red'], rob: ['red', 'bow'],
    wheel: ['violet', wheel, 'red'], fire: ['dark', flame, 'orange'], water: ['dark', drop, 'blue'], wood: ['dark', leaf, 'green'], gods: ['violet', sun, 'gold'], guild: ['blue', 'banner', 'red'],
    jade: ['dark', 'gem', 'green'], survey: ['paper', 'feather', 'blue'], notice: ['blue', 'horn'], update: ['jade', cycle, 'gold'], join: ['brown', 'shard', 'orange'],
};

/** What is given away or sold has a rosette. */
const OFFERS: Record<string, Sign> = {
    calendar: ['violet', 'calendar'], zero: ['red', 'ticket', 'orange'], vip: ['dark', 'medal'], lucky: ['jade', 'coins'], gift: ['red', 'box', 'gold'],
    event: ['orange', 'flag'], lantern: ['red', 'lantern', 'gold'], first: ['orange', 'diamond', 'pink'], diamond: ['violet', 'diamond'],
    fund: ['green', 'coins'], level_fund: ['blue', 'coins'], days: ['pink', 'calendar'], chest: ['violet', 'chest'], egg: ['orange', 'egg', 'gold'],
    sale: ['pink', 'shop'], pass: ['dark', 'ticket', 'violet'], card: ['blue', 'card', 'orange'], surprise: ['pink', 'box', 'violet'],
    package: ['jade', 'box', 'red'], god: ['gold', 'card', 'red'], envelope: ['red', 'letter', 'gold'], rain: ['orange', 'letter', 'red'],
};

/**
 * The sign may be partial, so a ground tone alone gives a bare rosette, as entry_plain_png uses
 * it. Only a thing given by name is drawn here; a Draw function is left out, so the offers keep to
 * names while the features may use both.
 */
function rosette([tone, thing, thingTone]: Partial<Sign>): string {
    // Twelve dots, 28 from the centre and 30 degrees apart. Called twice, with radius 9 for the
    // dark backing and 7.4 for the gold, it leaves a rim of 1.6 around the petals.
    const petals = (r: number, fill: string) =>
        Array.from({ length: 12 }, (_, i) => at(38, 38, dot(0, -28, r, fill), 1, i * 30)).join('');
    // The dark disc of 29 covers the inner half of the petals, so about 6 of each gold one shows
    // beyond it. The coloured disc of 27.5 on top leaves a dark ring of 1.5. The backing reaches
    // 75 of the 76 across.
    return svg(76, 78, `<g filter='url(#low)'>${petals(9, '#5a2f0c')}</g>${petals(7.4, '#f7c957')}` + dot(38, 38, 29, '#3a1c2a') + dot(38, 38, 27.5, `url(#t-${tone})`)
        + path('M15 29 a24 24 0 0 1 46 0 q-23 10 -46 0z', '#ffffff', "opacity='.22'") + (typeof thing === 'string' ? at(38, 38, shape(thing, thingTone), .72) : ''));
}

/** Small marks on the tabs of the bottom bar. */
const mark = (tone: Tone, sign: string) => svg(36, 36, dot(18, 18, 16, `url(#t-${tone})`, stroke(C.line, 2.5)) + dot(18, 18, 13, 'none', stroke('#ffffff', 1.2, .6)) + sign);
/**
 * The outline of the letter takes the third shade of the same tone as the ground, so a new letter
 * needs only a tone.
 */
const letter = (tone: Tone, text: string) => mark(tone, word(text, 18, 18, 24.5, '#ffffff', TONE[tone][2], 3));

/**
 * The drawing function receives the whole sign as one tuple. That is why activity, which takes
 * separate arguments, is wrapped in a spread below, while rosette is passed as it is.
 */
const named = (signs: Record<string, Sign>, draw: (sign: Sign) => string) =>
    Object.fromEntries(Object.entries(signs).map(([name, sign]) => [`entry_${name}_png`, draw(sign)]));

export default {
    singles: () => ({
        ...named(FEATURES, sign => activity(...sign)),
        ...named(OFFERS, rosette),
        entry_plain_png: rosette(['dark']),
    }),
    // The bar's rectangle is 150 high in a picture of 130, so its lower edge and corners fall
    // outside and only the top is rounded. The grid keeps 24 at the top and sides, clear of the
    // corner radius of 14. The aliases give further keys to signs drawn above, so renaming an
    // entry in the tables means changing its alias too.
    sheet: () => ({
        mark_up_png: mark('green', path('M18 7 L28 19 H22 V28 H14 V19 H8Z', '#ffffff', stroke(TONE.green[2], 2))),
        mark_star_png: mark('violet', at(18, 18, shape('star'), .36)),
        vxbg1236_1_png: letter('orange', '強'),
        vxbg1236_2_png: letter('blue', '魔'),
        bottom_bar_png: svg(64, 130, rect(1, 1.5, 62, 150, 14, 'url(#head)', stroke('#e8a632', 3))),
    }),
    grids: { bottom_bar_png: '24,24,16,80' },
    aliases: { wdw_11_png: 'entry_medal_png', wd018_26_png: 'entry_rank_png', wld_wd112_png: 'entry_level_fund_png', wd018_28_png: 'entry_fund_png' },
} satisfies Art;
