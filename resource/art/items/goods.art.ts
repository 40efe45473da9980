// The icon of each item, by its type. Chips and cards are in `hero_cards/chips.art.ts`, what is worn in `equipment/pieces.art.ts`.
import { iconsOf, shape } from '../icons';
import {
    anchor, bird, blade, blast, blossom, both, cloud, compass, crown, cut, cycle, demon, drop, eye, fist, flame, glint, glow, hammer, horseshoe, leaf, lotus, moon,
    mountain, note, pickaxe, plus, scales, shell, sized, snowflake, sprout, sun, taiji, target, twinkle, up, wall, wave, wheel, whirl,
} from '../motifs';
import { at, type Tone } from '../pen';
import type { Art } from '../recipes';
import {
    bars, casket, charm, chart, conch, crackers, crate, crest, crystals, envelope, finePill, flask, fragment, globe, gourd, graded, hoard, hourglass, incense, jar, knot,
    letters, logs, marked, page, pill, pouch, powder, puzzle, rainbow, robe, rosette, runestone, sail, sand, silk, spool, tally, tassel, token, tome, voucher, wisp,
} from './things';

/**
 * Item number to picture. A picture here is a piece of svg, not a whole document, so pieces can be
 * joined with +, and a later piece lies over an earlier one.
 */
type Icons = Record<number, string>;

/**
 * Numbers the members one after another from first on, so a member put in the middle shifts the
 * numbers of those behind it. series(2201, LINES.slice(0, 4), ...) fills 2201 to 2204, and no
 * members give an empty list. Nothing warns when a series runs into a number set elsewhere:
 * whichever is spread or written later wins.
 */
const series = <T>(first: number, members: readonly T[], draw: (member: T, i: number) => string): Icons =>
    Object.fromEntries(members.map((member, i) => [first + i, draw(member, i)]));

/**
 * Signs used in several lists, drawn once when the module loads. They are plain strings, so
 * sharing one between icons is harmless, but a change to one shows in all the icons that carry it.
 */
const paw = shape('paw'), swords = shape('swords'), chest = shape('chest'), coin = shape('coin'), star = shape('star'), cup = shape('cup'), heart = shape('heart');
/**
 * Signs with a fixed colour. Their names stand for a meaning, not a drawing: god is a gold crown,
 * guild a banner, amulet a jade necklace and totem a brown demon. Changing the drawing here keeps
 * the icons that share a meaning alike.
 */
const god = crown('gold'), guild = shape('banner'), amulet = shape('necklace', 'jade'), totem = demon('brown');

/** Colour and sign of each growth line: wing, mount, god weapon, talisman, seal, flag, armour, book and the four companions. */
const LINES: [Tone, string][] = [
    ['blue', shape('wing')], ['orange', horseshoe('white')], ['red', shape('sword')], ['jade', shape('orb', 'jade')],
    ['gold', taiji('dark')], ['red', shape('flag')], ['jade', shape('armor')], ['violet', shape('book')],
    ['blue', bird('jade')], ['green', note('gold')], ['pink', shape('fan', 'red')], ['white', swords],
];

/**
 * Mostly a coloured holder around a sign, and items that share a sign are told apart by holder and
 * colour. The badges at the end run from 560 to 571, with the level 60 + 20 * i and a new colour
 * after every four: i = 5 is item 565, blue, with 160. Letters shrink from 40 to 29 at i = 2,
 * where the level reaches three digits. Three colours cover just twelve badges, so a longer series
 * needs another colour.
 */
const currencies = (): Icons => ({
    3: globe('blue', letters('EXP', 30)), 8: globe('orange', up('gold')), 14: token('jade', chest), 15: token('brown', shape('shop')), 24: rosette('dark', flame('blue')),
    47: token('white', heart), 70: globe('jade', lotus('white')), 71: globe('violet', lotus('gold')), 81: token('green', paw), 87: crest('red', up('gold')), 88: rosette('red', shape('flag', 'gold')),
    95: rosette('green', shape('book', 'red')), 99: token('dark', whirl('jade')), 104: rosette('red', swords), 107: token('gold', guild), 112: rosette('blue', shape('hero', 'red')),
    114: marked(heart, shape('friends')), 118: crest('dark', swords), 119: rosette('orange', shape('egg', 'gold')), 120: rosette('pink', wheel('red')), 121: rosette('jade', chest),
    460: rosette('gold', letters('0')), 552: crest('green', mountain('white')), 900: token('orange', sun('gold')), 940: token('orange', anchor('white')), 946: rosette('dark', god),
    954: token('gold', taiji('dark')), 961: rosette('brown', pickaxe('white')), 1013: crest('blue', wall('white')), 50000: crest('red', god), 50012: token('jade', flame('blue')),
    56000: rosette('green', target('red')), 14500001: token('red', shape('lantern', 'gold')), 82000116: crest('jade', cup),
    910: pouch('brown', coin), 911: pouch('gold', shape('coins')), 8005: pouch('red', shape('diamond')),
    // Badges of the team dungeons, by level.
    ...series(560, Array.from({ length: 12 }), (_, i) => crest((['brown', 'blue', 'red'] as const)[Math.floor(i / 4)], letters(String(60 + 20 * i), i < 2 ? 40 : 29))),
});

/**
 * Where two items share a kind of drawing, a twinkle marks one of them, as with 6 and 7, 12 and
 * 13, or 72 and 73. The hourglasses take 930 to 932 for 1, 8 and 24 hours. A fourth would land on
 * 933, which materials also draws, and materials is spread later and would win. The as const keeps
 * the colours as literals, so that they pass as a Tone.
 */
const passes = (): Icons => ({
    6: voucher('blue', chest), 7: voucher('gold', shape('chest', 'violet')) + twinkle(), 16: voucher('orange', shape('coins')), 22: voucher('red', swords), 23: voucher('blue', cup),
    58: voucher('jade', shape('medal')), 59: voucher('dark', shape('gem')), 82: voucher('green', shape('calendar')), 85: voucher('pink', paw), 86: voucher('blue', shape('egg')),
    109: voucher('dark', demon('red')), 117: voucher('orange', wheel('red')), 126: voucher('green', wheel('blue')), 127: voucher('blue', shape('hero')), 25: voucher('red', envelope('red', coin)),
    26: voucher('blue', envelope('red', star)), 14500000: voucher('red', shape('lantern')), 14500009: voucher('gold', star), 14500010: voucher('jade', shape('friends')),
    12: tally('green', demon('red')), 13: tally('violet', demon('gold')) + twinkle(), 27: tally('blue', cycle('white')), 55: tally('blue', cloud('white')), 65: tally('red', swords),
    98: tally('red', star), 122: tally('green', target('red')), 124: tally('dark', chest), 125: tally('brown', cycle('green')), 800: tally('jade', up('gold')), 941: tally('blue', compass('gold')),
    50001: tally('blue', glint('gold')), 51000: tally('dark', cycle('orange')),
    11: marked(shape('key'), blossom('green', 4)), 20: marked(shape('key', 'jade'), wheel('red')), 72: shape('key', 'white'), 73: shape('key') + twinkle(), 968: marked(shape('key', 'violet'), paw),
    84: charm('paper', shape('lock')), 13001000: charm('gold', taiji('red')), 94: envelope('jade', shape('friends')), 35003: envelope('red', coin),
    711: marked(tassel('jade'), shape('hero')), 921: marked(shape('bell', 'white'), heart), 901: conch('paper'), 116: hammer('gold') + twinkle(),
    ...series(930, [['green', '1'], ['blue', '8'], ['gold', '24']] as const, ([tone, hours]) => marked(hourglass(tone), letters(hours, 46))),
});

/**
 * The order of LINES decides the numbers: all twelve lines give the powders 200 to 211, and the
 * first four give the pills 2201 to 2204 and the fine pills 2211 to 2214. So the sword line, third
 * in LINES, colours 202, 2203 and 2213 alike. A thirteenth line would fall on 212, where the flask
 * written after the series would replace it. onWheel takes most of its pictures from this list, so
 * a change here shows there too.
 */
const growth = (): Icons => ({
    // What each line's ranks are paid with, then from rank 20 on.
    32: glow('blue', 22) + shape('feather') + twinkle(), 33: wisp('orange', horseshoe('white')), 34: wisp('red', sized(1.1, blade('white'), 40)), 35: drop('jade') + twinkle(), 36: marked(shape('peach'), paw),
    37: sand('red'), 38: marked(tassel('red'), shape('flag', 'gold')), 39: scales('jade'), 40: page('blue', taiji('blue')), 41: lotus('white') + twinkle(), 42: marked(spool('white'), snowflake('white')),
    43: shape('fan', 'pink'), 44: marked(tassel('gold'), shape('sword')), 45: sand('violet') + at(0, -20, star, .42), 46: knot('red'), 93: rainbow(), 170: marked(spool('pink'), rainbow()),
    ...series(200, LINES, ([tone, sign]) => powder(tone, sign)), 212: flask('gold', up('red')), 213: glow('pink') + shape('heart', 'pink') + sized(.42, shape('diamond', 'white')) + twinkle(),
    ...series(2201, LINES.slice(0, 4), ([tone, sign]) => pill(tone, sign)), 2205: pill('gold', eye('gold')), 2206: pill('pink', lotus('white')),
    ...series(2211, LINES.slice(0, 4), ([tone, sign]) => finePill(tone, sign)),
    90007: pill('green', god), 90008: finePill('blue', god), 50002: gourd('orange', glint('white')), 90011: jar('brown', flame('red')), 919: runestone('blue', star), 64: runestone('jade', cycle('white')),
    2104: flask('blue', flame('white')), 913: runestone('violet', eye('blue')), 2106: globe('blue', shape('bolt')), 2300: token('jade', taiji('jade')), 8007: globe('jade', up('gold')), 50004: marked(crystals('gold'), crown('red')),
    100000: runestone('green', totem), 100001: wisp('green', totem), 100002: runestone('dark', demon('gold')), 100003: wisp('gold', demon('violet')),
    // Pets
    83: flask('jade', drop('blue')), 115: runestone('green', whirl('pink')), 550: wisp('violet', paw), 52000: glow('gold', 22) + shape('feather', 'gold') + twinkle(),
    52010: voucher('jade', shape('feather')), 52011: voucher('red', shape('feather', 'gold')) + twinkle(), 964: flask('orange', shape('paw', 'white')),
    965: runestone('orange', drop('blue')), 966: globe('dark', shape('paw', 'gold')), 967: marked(bars('jade', 2), paw), 3201: shape('egg', 'white') + sized(.62, letters('?')), 3301: shape('egg', 'gold') + twinkle(),
    84000005: glow('gold') + marked(shape('egg', 'paper'), sun('gold')), 3002: bird('brown'),
    12001000: chart('orange', shell('red')), 12001010: chart('red', flame('red')), 12001012: chart('blue', wave('blue')), 12001013: chart('green', sprout('green')), 12001014: chart('gold', sun('gold')),
    12001015: chart('dark', moon('violet')), 12001102: marked(chart('violet', paw), god),
});

/**
 * The first series gives 90 to 92, each with its place counted from 1 as the grade: 91 is the blue
 * tome of grade 2, which onWheel shows again as 35021. A fourth member would take 93 from growth,
 * since books is spread after it. The four map fragments fill 77001011 to 77001014 and differ in
 * colour alone.
 */
const books = (): Icons => ({
    ...series(90, ['green', 'blue', 'violet'] as const, (tone, i) => graded(tome(tone, flame('white')), i + 1)),
    923: tome('red', swords), 1000: tome('jade', taiji('dark')), 6000: tome('green', paw), 5000: tome('brown', compass('gold')), 922: chart('red', guild), 2105: chart('jade', glint('gold')),
    61001001: tome('jade', cut('white')), 61002001: tome('blue', whirl('white')), 62003001: tome('brown', shape('shield')), 62004001: tome('dark', fist('red')), 62101001: tome('orange', flame('red')),
    ...series(77001011, ['jade', 'red', 'white', 'dark'] as const, tone => fragment(tone, shape('map'))),
    77001000: shape('map'), 77001001: glow('gold') + marked(shape('map', 'violet'), shape('chest', 'red')), 40001: page('brown', shape('map')),
});

/**
 * Items of one family keep their form and vary in one thing: the bars 360 to 362 grow from one to
 * three, and 480 to 482 are dark fragments with a different red piece of gear. The sails 78000000
 * to 78000002 get grades 1 to 3 from their place in the series, so the order of the colours is
 * also the order of the grades.
 */
const materials = (): Icons => ({
    14400000: runestone('orange', sized(1.15, hammer('white'))), 14400001: runestone('dark', up('pink')), 14000100: runestone('brown', shape('lock')), 933: runestone('red', cycle('white')), 920: runestone('white', shape('shield', 'violet')),
    21: sand('white'), 50010: marked(sand('jade'), amulet), 50011: drop('violet') + at(0, 8, star, .45), 29: flask('green', plus('gold')), 113: flask('blue', shape('armor', 'orange')),
    61: crystals('white', 'blue', 'red'), 960: crystals('jade'), 14100101: crystals('pink', 'green', 'gold') + twinkle(), 50013: marked(shape('shard', 'violet'), glint('gold')), 80: globe('gold', cloud('white')),
    360: bars('dark', 1), 361: bars('blue', 2), 362: bars('gold', 3), 50003: marked(bars('white', 3), god), 150: logs('brown'), 942: fragment('paper', wall('brown')), 120000300: fragment('dark', jar('jade', '')),
    480: fragment('dark', shape('sword', 'red')), 481: fragment('dark', shape('armor', 'red')), 482: fragment('dark', shape('ring', 'red')), 12005000: silk('pink'),
    944: sail('white'), ...series(78000000, ['green', 'blue', 'red'] as const, (tone, i) => graded(sail(tone), i + 1)),
});

/**
 * The holder tells apart boxes with like contents: 14000101 to 14000103 all show gems, in a pouch,
 * a casket and a hoard. In the last of them the plain gem is joined after the blue ones at .6, so
 * that it lies in front of them.
 */
const boxes = (): Icons => ({
    8001: crate('green', shape('potion')), 8002: hoard('brown', shape('coins')), 8003: hoard('blue', crystals('jade')), 8004: hoard('red', shape('card', 'violet')), 8006: marked(shape('chest', 'dark'), moon('gold')), 8008: marked(shape('chest', 'red'), moon('gold')),
    2101: crate('brown', up('green')), 953: marked(shape('box', 'violet'), god), 2004046: marked(shape('box', 'blue'), letters('10', 42)), 73000000: marked(shape('box', 'orange'), sprout('green')), 14500005: shape('box'),
    14000101: pouch('green', shape('gem')), 14000102: casket('red', shape('gem', 'green')), 14000103: hoard('violet', both(at(20, 8, shape('gem', 'blue'), .6)) + shape('gem')),
    70400000: casket('dark', shape('sword')), 70400001: casket('blue', shape('wing')), 70800018: crate('blue', anchor('white')),
});

/**
 * Neighbouring puzzles often share a sign, and then the colour has to tell them apart: 3000007 to
 * 3000009 all show the wing, in green, violet and blue. The same goes for the charts whose numbers
 * end in 2 and 3, where colour and sign change together or the colour alone. In 2005007 the moon
 * is joined first, so the sword crosses in front of it.
 */
const looks = (): Icons => ({
    2100: glow('gold') + shape('wing', 'pink') + twinkle(), 2000004: marked(robe('blue'), cloud('white')), 2001007: marked(shape('saddle', 'violet'), shape('bolt')), 2002008: marked(shape('feather', 'red'), cloud('orange')),
    2005004: globe('blue', wave('white')), 2005007: at(-4, -4, moon('gold'), .85) + shape('sword', 'violet'), 89000002: marked(robe('red'), flame('orange')), 89000003: marked(robe('white'), moon('gold')),
    3000000: puzzle('jade', robe('pink')), 3000009: puzzle('blue', shape('wing')), 3001006: puzzle('gold', cloud('white')), 3001009: puzzle('red', horseshoe('gold')), 3002009: puzzle('dark', blast('pink')),
    3000007: puzzle('green', shape('wing')), 3000008: puzzle('violet', shape('wing')), 3001007: puzzle('blue', cloud('white')), 3001008: puzzle('violet', horseshoe('white')), 3002007: puzzle('blue', blast('gold')), 3002008: puzzle('violet', blast('red')),
    3003007: puzzle('blue', shape('lantern')), 3003008: puzzle('gold', moon('white')), 3003006: puzzle('green', shape('lantern')), 3003009: puzzle('violet', moon('white')), 12002000: puzzle('green', paw),
    12007500: chart('gold', shape('wing', 'gold')), 84000002: chart('blue', shape('wing', 'blue')), 85000002: chart('red', horseshoe('red')), 86000002: chart('violet', shape('bow', 'blue')), 87000002: chart('jade', shape('bell')),
    84000003: chart('red', shape('wing', 'red')), 85000003: chart('violet', horseshoe('violet')), 86000003: chart('dark', shape('sword', 'violet')), 87000003: chart('pink', shape('lantern')),
    88000002: chart('blue', shape('medal')), 88000003: chart('violet', god),
    ...series(12007901, ['white', 'jade', 'red'] as const, tone => marked(shape('ring', tone), shape('heart', 'pink'))),
});

/**
 * The numbers 14500000 to 14500010 are spread over several lists: 14500001 is in currencies,
 * 14500005 in boxes, and 14500000, 14500009 and 14500010 in passes. In 14500003 the text '1 .45'
 * scales the two axes apart, which flattens the leaf to less than half its height, and the lotus
 * is joined after it to lie on top.
 */
const festivals = (): Icons => ({
    48: marked(shape('flower', 'red'), shape('heart', 'pink')), 67: crackers('red'), 96: incense('gold'), 14500002: shape('peach'), 14500003: at(0, 20, leaf('green'), '1 .45') + lotus('pink'),
    14500004: blossom('gold', 12), 14500006: marked(blossom('red', 5), snowflake('white')), 14500007: shape('lantern'), 14500008: shape('bell'),
});

/** What the lucky wheel gives, as it stands there, by the item. */
const ON_WHEEL: Record<number, number> = { 33: 35008, 32: 35009, 34: 35010, 35: 35011, 37: 35012, 38: 35013, 39: 35014, 40: 35015, 41: 35016, 43: 35017, 42: 35018, 44: 35019, 91: 35021 };
/**
 * Gives a second number to items drawn elsewhere and adds a small wheel, so the copy follows its
 * original when that is redrawn.
 */
const onWheel = (): Icons => {
    // Only growth and books are looked up, which covers the items in ON_WHEEL now. An item from
    // another list would be undefined here, and joined with + it would put the word undefined into
    // the picture without an error, so its list must be added first. Books comes second, as in the
    // export, so that a number in both would give the same picture in both places.
    const drawn = { ...growth(), ...books() }, small = at(-24, 24, wheel('red'), .44);
    // Object.entries hands the item over as text, hence Number. Item 33 becomes 35008: the orange
    // wisp with the horseshoe, and the wheel over its lower left. 35020 stands for no item in the
    // table, so its violet diamond is drawn here by hand.
    return { 35020: shape('diamond', 'violet') + small, ...Object.fromEntries(Object.entries(ON_WHEEL).map(([item, shown]) => [shown, drawn[Number(item)] + small])) };
};

/**
 * The lists are merged into one, and a number found in two of them silently takes the picture of
 * the later list, so the order of the spreads counts. Being first, onWheel would give way to any
 * other list. The three aliased items are in none of the lists and borrow pictures that are named
 * elsewhere.
 */
export default {
    singles: () => iconsOf('item', { ...onWheel(), ...currencies(), ...passes(), ...growth(), ...books(), ...materials(), ...boxes(), ...looks(), ...festivals() }),
    aliases: { item_3001_png: 'head_fox_png', item_102000001_png: 'look_22000001_png', item_102000002_png: 'look_22000002_png' },
} satisfies Art;
