// The guild's places: its hall and altar, the gates and the map of its war, the forts of the race, and its eight beasts.
import { BEASTS } from '../anims';
import { beastMoves } from '../beasts';
import { animsOf, column as lightColumn, n, polar, sparkle, times, wave, type Effect } from '../effects';
import { AUTUMN, SPRING } from '../ground';
import { shape } from '../icons';
import { PROPS } from '../land';
import { flame as fire, leaf, snowflake } from '../motifs';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';
import { aura, dice } from '../scenery';
import { arch, brazier, column, door, keep, lantern, pennant, plaque, roof, storey, terrace } from '../world/buildings';
import { SEASONS, stand, vista } from '../world/vistas';

const line = (width = 3) => stroke(C.line, width);
/**
 * The drawing is called with -1 and then 1, and nothing is mirrored for it. A caller multiplies
 * its x by the side, and hands the side on where a thing has to face outwards, as the pennants do.
 */
const both = (draw: (side: number) => string) => draw(-1) + draw(1);
/**
 * The height is .17 of the width: a shadow with rx 140 is 23.8 high to either side of its middle.
 * Call it before the thing that casts it, since what comes later in the string is painted on top.
 */
const shade = (x: number, y: number, rx: number) => oval(x, y, rx, rx * .17, C.line, "opacity='.25'");
/**
 * From light to dark. The wings of a fort take their colour by index, so the outer pair is darker
 * than the inner one; the list has to stay at least as long as the largest number of wings.
 */
const STONE = ['#d3d6e4', '#a3a9bf', '#6d7292'];

/** The hall stands at the upper end of its court, 680 by 900; the lower two thirds are quiet ground for entries. */
function hall(): string {
    const roll = dice(41), court = '#e3d3ae';
    // Slabs of 82 by 36 lie at steps of 84 by 38, which leaves a joint of 2. Odd rows move left by
    // half a step, 42, as in brickwork. Nine to a row still cover the court after that shift: the
    // last one then starts at 620 and ends at 702, past the edge at 680. About three in ten are
    // darker.
    const slabs = times(15, row => times(9, i => rect(n(i * 84 - (row % 2) * 42 - 10), 372 + row * 38, 82, 36, 4, roll(0, 1) < .3 ? '#dac79c' : court, stroke('#c9b384', 2))));
    // A vista comes as a whole picture, so its outer svg tags are cut off before it goes inside
    // this one. Painting runs from far to near: vista, court, slabs, carpet, side houses and
    // trees, hall, braziers. The upper edge of the court is a curve whose middle lies at (392 + 2
    // * 340 + 392) / 4 = 366, just where the carpet begins. The gold frame follows after the
    // clipped group, so the clip cannot shave its stroke.
    return svg(680, 900, `<defs><clipPath id='court'>${rect(2, 2, 676, 896, 16, '#000')}</clipPath></defs><g clip-path='url(#court)'>${at(0, 0, vista(680, 620, SEASONS.spring, 1.2, .54).replace(/<\/?svg[^>]*>/g, ''))}`
        + path('M-10 900 V392 Q340 340 690 392 V900Z', court) + slabs + path('M250 900 L296 366 H384 L430 900Z', '#d8564a', stroke(C.gold2, 5)) + path('M262 900 L304 370 M418 900 L376 370', 'none', stroke('#b8323a', 4))
        + both(side => at(340 + side * 232, 386, storey(0, 84, 62) + roof(-58, 108, 36, 'green')) + at(340 + side * 300, 560, stand(0, 0, PROPS.cherry, .8)) + at(340 + side * 304, 760, stand(0, 0, PROPS.tree, .8)))
        + at(340, 400, at(0, 0, terrace(128, 22) + storey(-22, 104, 78) + door(-22, 26, 62) + roof(-96, 146, 44, 'green', .62) + storey(-140, 66, 46) + roof(-184, 102, 50, 'green', .5) + plaque(-150, 'shield', 'blue', 'paper', 27) + both(s => lantern(s * 124, -92)), 1.28))
        + both(side => at(340 + side * 136, 470, brazier(0, 0, 'orange'), 1.3) + at(340 + side * 210, 500, pennant(0, 0, 96, 'green', side), 1.2)) + `</g>${rect(2, 2, 676, 896, 16, 'none', stroke(C.gold2, 4))}`);
}

/** 320 by 280; three offerings stand before it. */
const altar = () => svg(320, 280, shade(160, 262, 140) + aura(160, 116, 112, C.gold1, .9) + at(160, 262, terrace(138, 24) + at(0, -24, terrace(102, 20)) + both(s => column(s * 116, -24, 104) + at(s * 116, -134, dot(0, 0, 12, 'url(#t-orange)', line(2.6))))
    + path('M-44 -44 L-30 -92 L-60 -112 H60 L30 -92 L44 -44Z', 'url(#gold)', line(3.4)) + path('M-50 -106 H50', 'none', stroke('#ffffff', 3, .8)) + oval(0, -114, 50, 12, 'url(#t-dark)', line(3)) + path('M0 -206 Q36 -164 26 -134 Q16 -112 0 -112 Q-20 -112 -28 -134 Q-30 -154 -14 -166 Q-10 -156 0 -206Z', 'url(#t-orange)', stroke('#a2450a', 3)) + path('M0 -162 Q18 -140 10 -126 Q0 -116 -10 -126 Q-14 -140 0 -162Z', '#fff6c8'))
    + [48, 160, 272].map((x, i) => sparkle(x, 42 + i % 2 * 30, 12)).join(''));
/**
 * Each row holds the tone of the dish, the thing upon it and the thing's own tone, which also
 * colours the glow; without one the dish's tone serves. The place in the list makes the offering
 * richer: the glow goes .5, .7, .9, the sparkles 1, 3, 5, and the sides stay bare, then get
 * flowers, then peaches.
 */
const OFFERINGS: [Tone, string, Tone?][] = [['brown', 'coins', 'gold'], ['blue', 'diamond', 'blue'], ['violet', 'orb', 'violet']];
/** What is laid on the altar, 150 by 150: plain, rich, splendid. */
const offering = ([tone, thing, own]: (typeof OFFERINGS)[number], i: number) => svg(150, 150, aura(75, 62, 66, TONE[own ?? tone][0], .5 + i * .2) + shade(75, 136, 58) + at(75, 136, path('M-14 0 L-8 -26 H8 L14 0Z', `url(#t-${tone})`, line(3)) + rect(-26, -6, 52, 10, 5, 'url(#gold)', line(2.8)) + path('M-58 -40 Q-50 -20 0 -20 Q50 -20 58 -40Z', `url(#t-${tone})`, line(3.2)) + oval(0, -40, 58, 12, 'url(#goldRim)', line(3)) + at(0, -72, shape(thing, own), 1.06) + (i ? both(s => at(s * 38, -52, shape(i > 1 ? 'peach' : 'flower'), .5)) : '')) + times(i * 2 + 1, k => sparkle(24 + k * 25, 22 + k % 2 * 16, 8)));

/** A gate of the guild's war, 220 by 200. */
function gate(isWhole: boolean): string {
    // Things stand on 110, 186 and grow upwards, so heights are negative. The bars are painted
    // after the arch and the roof after the towers, since the later covers the earlier. The ruin
    // below uses the same canvas, shadow and foot, which lets one picture replace the other in
    // place.
    if (isWhole) return svg(220, 200, shade(110, 188, 100) + at(110, 186, both(s => keep(s * 72, 0, 30, 112)) + keep(0, 0, 50, 92, STONE[0]) + arch(0, 32, 68, '#7a3418') + path('M0 0 V-68 M-18 0 V-62 M18 0 V-62 M-31 -22 H31 M-32 -44 H32', 'none', line(2.4)) + both(s => dot(s * 7, -30, 4, C.gold2, line(1.6))) + roof(-106, 66, 34, 'red', .56) + both(s => pennant(s * 72, -122, 44, 'red', s))));
    // Stones are listed as x, y and size. The turn looks random but follows from the index: i * 37
    // % 60 - 30 gives -30, 7, -16, 21 and so on, always between -30 and 29, so the heap is the
    // same on each run.
    const rubble = [[-78, -4, 1.1], [-46, 2, .9], [-16, 0, 1], [20, 2, .8], [54, 0, 1.1], [84, -2, .9], [2, -16, .8], [-34, -18, .7]].map(([x, y, size], i) => at(x, y, path('M-18 4 L-14 -14 L4 -18 L18 -6 L14 6Z', i % 2 ? STONE[1] : STONE[0], line(2.8)), size, i * 37 % 60 - 30)).join('');
    // From back to front come the glow, the two broken towers, the fallen beams, the rubble, the
    // flames and the smoke. The towers have separate outlines rather than a mirrored one, so that
    // the break looks uneven.
    return svg(220, 200, shade(110, 188, 100) + at(110, 186, aura(0, -50, 80, '#ff8a4a', .55) + path('M-102 0 V-92 L-92 -104 L-82 -84 L-70 -96 L-58 -62 L-44 -52 V0Z', STONE[1], line(3.2)) + path('M102 0 V-66 L92 -80 L80 -70 L70 -90 L56 -50 L44 -40 V0Z', STONE[2], line(3.2)) + path('M-90 -30 h18 M-84 -54 h16 M66 -24 h20 M74 -46 h14', 'none', stroke(C.line, 2.4, .35))
        + at(-4, -6, rect(-40, -8, 80, 14, 3, '#7a3418', line(3)), 1, -16) + at(18, -18, rect(-34, -6, 68, 12, 3, '#a4452f', line(3)), 1, 24) + rubble + both(s => at(s * 58, -52, path('M0 -34 Q18 -14 13 -3 Q8 6 0 6 Q-10 6 -13 -4 Q-14 -14 -6 -19 Q-3 -26 0 -34Z', 'url(#t-orange)', stroke('#a2450a', 2.2))))
        + [[-20, -86, 17], [2, -108, 22], [-8, -136, 16]].map(([x, y, r]) => dot(x, y, r, '#5d5a70', "opacity='.6'")).join('')));
}

/** The field of the war, 680 by 960: four ways lead from the gates at the sides and in the north to the middle. */
function field(isNight: boolean): string {
    // By night only grass and road are replaced; whatever else the spring land holds stays as it
    // is. Index 0 of the road is its rim, 1 its surface and 2 its markings, and index 1 of the
    // grass is the ground, with 0 and 2 for the patches.
    const land = isNight ? { ...SPRING, grass: ['#4a6a8a', '#3c5878', '#2f4866'], road: ['#3f4470', '#7a7ca8', '#9496bc'] } : AUTUMN, roll = dice(isNight ? 5 : 9);
    // Four strokes start at 340, 470 and end north at 340, 120, west at 110, 340, east at 570, 340
    // and south at 340, 840. Being one string, it can be stroked several times in exactly the same
    // place.
    const ways = 'M340 470 Q330 300 340 120 M340 470 Q200 430 110 340 M340 470 Q480 430 570 340 M340 470 Q330 650 340 840';
    // Of 46 rolled points only those outside an ellipse around 340, 480 remain, with half axes of
    // 285 and 399 (.95 of 300 and 420). The west end of a way, 110, 340, measures hypot(.767,
    // .333) = .84 and so stays clear, while 60, 100 measures about 1.3 and is kept. Sorting by y
    // lets things lower in the picture cover those behind them. How many remain depends on the
    // rolls.
    const strewn = Array.from({ length: 46 }, () => [n(roll(20, 660)), n(roll(40, 940))]).filter(([x, y]) => Math.hypot((x - 340) / 300, (y - 480) / 420) > .95).sort((a, b) => a[1] - b[1]);
    // The way is stroked 72 wide in the rim's colour, then 62 wide in the surface's, which leaves
    // a rim of 5 on either side; the dashes come last. After sorting, indices 0, 4, 8 and so on
    // become rocks and the rest trees. By night a blue veil goes over the whole field, and the
    // warm light in the middle must follow it, or it would be dimmed too.
    return svg(680, 960, `<defs><clipPath id='field'>${rect(2, 2, 676, 956, 16, '#000')}</clipPath></defs><g clip-path='url(#field)'>` + rect(0, 0, 680, 960, 0, land.grass[1]) + times(40, () => oval(n(roll(0, 680)), n(roll(0, 960)), n(roll(40, 110)), n(roll(16, 40)), land.grass[roll(0, 1) < .5 ? 0 : 2], "opacity='.5'"))
        + path(ways, 'none', stroke(land.road[0], 72)) + path(ways, 'none', stroke(land.road[1], 62)) + path(ways, 'none', `${stroke(land.road[2], 5)} stroke-dasharray='3 20'`) + oval(340, 474, 128, 58, land.road[0]) + oval(340, 470, 122, 54, land.road[1]) + oval(340, 470, 90, 38, 'none', stroke(land.road[2], 5))
        + strewn.map(([x, y], i) => at(x, y, stand(0, 0, i % 4 ? isNight ? PROPS.pine : PROPS.maple : PROPS.rock, .55))).join('') + (isNight ? rect(0, 0, 680, 960, 0, '#141a4a', "opacity='.32'") + aura(340, 470, 260, '#ffd98a', .35) : '') + `</g>${rect(2, 2, 676, 956, 16, 'none', stroke(C.gold2, 4))}`);
}

/** Forts of the race, 160 by 160, each larger than the one before. */
const FORTS: [Tone, wings: number, storeys: number][] = [['brown', 0, 1], ['green', 0, 1], ['jade', 1, 1], ['blue', 1, 1], ['violet', 1, 2], ['pink', 1, 2], ['orange', 2, 2], ['red', 2, 2], ['dark', 2, 3], ['gold', 2, 3]];
/**
 * Wings stand in pairs at 56 and 86 from the middle, 74 and 50 high, and only the inner pair
 * carries pennants. Storeys are stacked 42 apart and lose 7 in half width each time: 34, 27, 20.
 * The topmost roof gets 30 where those below it get 14, because the next storey has to sit on
 * them.
 */
const fortBody = ([tone, wings, storeys]: (typeof FORTS)[number]) => times(wings, i => both(s => keep(s * (56 + i * 30), 0, 19, 74 - i * 24, STONE[i]) + (i ? '' : pennant(s * 56, -82, 30, tone, s)))) + keep(0, 0, 46, 54, STONE[0]) + door(0, 17, 40)
    + times(storeys, i => storey(-64 - i * 42, 34 - i * 7, 30) + roof(-92 - i * 42, 62 - i * 10, i === storeys - 1 ? 30 : 14, tone, i === storeys - 1 ? .16 : .56));
/**
 * More storeys mean a smaller scale, so that tall forts fit the canvas. They still rank by height:
 * the base of the top roof ends up about 79 above the foot with one storey (92 * .86), 96 with two
 * (134 * .72) and 109 with three (176 * .62).
 */
const fort = (look: (typeof FORTS)[number]) => svg(160, 170, shade(80, 158, 74) + at(80, 156, fortBody(look), look[2] > 2 ? .62 : look[2] > 1 ? .72 : .86));
/** The plate on which a fort and its holder stand, 190 by 90. */
const holder = (tone: Tone) => svg(190, 90, oval(95, 50, 90, 34, TONE[tone][2], line(3)) + oval(95, 42, 90, 34, `url(#t-${tone})`, line(3)) + oval(95, 40, 74, 25, 'none', stroke('#ffffff', 3, .6)));
/** The road of the race, 680 by 1500; forts stand at the ten stops, from the lowest up. */
const RACE = Array.from({ length: 10 }, (_, i): [number, number] => [[170, 470, 520, 230][i % 4], 1390 - i * 138]);
/**
 * The stops rise by 138 from 170, 1390 to 470, 148, and their x runs through four values in turn.
 * Only the discs are painted here, not the forts, so moving a stop also moves the place where a
 * fort has to be put.
 */
function race(): string {
    // The first stop opens the path and each later one adds a smooth curve. Its control point lies
    // 50 below the stop and 60 towards the side the road comes from: the second stop, 470, 1252,
    // follows one at x 170, so it gives S410 1302 470 1252. The S command mirrors the previous
    // control point, which keeps the bends free of corners.
    const roll = dice(77), way = `M${RACE.map(([x, y]) => `${x} ${y}`).reduce((d, p, i) => `${d} ${i ? `S${RACE[i][0] + (RACE[i - 1][0] < RACE[i][0] ? -60 : 60)} ${RACE[i][1] + 50} ` : ''}${p}`, '')}`;
    // A tree stays only if it is more than 130 from the middle of every stop. Heights count 1.1
    // times, so the clearing reaches 130 sideways and about 118 up and down. Sorting by y lets
    // nearer trees overlap farther ones.
    const trees = Array.from({ length: 110 }, () => [n(roll(10, 670)), n(roll(40, 1490))]).filter(([x, y]) => RACE.every(([a, b]) => Math.hypot(a - x, (b - y) * 1.1) > 130)).sort((a, b) => a[1] - b[1]);
    // Growth follows the height in the picture: pines above 420, maples down to 800, below that
    // broad trees with a cherry at each index divisible by five. Rim, surface and dashes of the
    // road are strokes of one path, 50, 42 and 5 wide. The discs of the stops come last and cover
    // the road that runs beneath them.
    return svg(680, 1500, `<defs><linearGradient id='rise' x1='0' y1='0' x2='0' y2='1'><stop stop-color='#dfeafa'/><stop offset='.3' stop-color='#cfc27a'/><stop offset='.62' stop-color='#9ccb6c'/><stop offset='1' stop-color='#7cc75c'/></linearGradient></defs>` + rect(0, 0, 680, 1500, 0, 'url(#rise)') + times(60, () => oval(n(roll(0, 680)), n(roll(0, 1500)), n(roll(40, 100)), n(roll(14, 34)), '#ffffff', "opacity='.16'"))
        + path(way, 'none', stroke('#8a5a2c', 50)) + path(way, 'none', stroke('#f0d8a4', 42)) + path(way, 'none', `${stroke('#c8452f', 5)} stroke-dasharray='3 18'`) + trees.map(([x, y], i) => at(x, y, stand(0, 0, y < 420 ? PROPS.pine : y < 800 ? PROPS.maple : i % 5 ? PROPS.tree : PROPS.cherry, .42))).join('')
        + RACE.map(([x, y]) => oval(x, y + 6, 92, 34, '#a88a54', "opacity='.6'") + oval(x, y, 92, 34, '#fff3d0', stroke('#c9a564', 4))).join(''));
}

/** Award chests, 200 by 180. */
const award = (isWinner: boolean) => svg(200, 180, (isWinner ? aura(100, 90, 92, C.gold1, 1) + times(8, i => at(100, 92, path('M0 0 L-10 -96 H10Z', C.gold1, "opacity='.5'"), 1, i * 45)) : '') + shade(100, 162, 80) + at(100, 106, shape('chest', isWinner ? 'red' : 'brown'), 1.9) + (isWinner ? at(100, 34, path('M-30 16 L-38 -16 L-17 -1 L0 -26 L17 -1 L38 -16 L30 16Z', 'url(#gold)', line(3)) + dot(0, 2, 6, C.red2, line(2))) + sparkle(28, 50, 13) + sparkle(176, 42, 15) : at(150, 148, shape('coin', 'white'), .5)));

/** Smoke and embers over ruins. */
const embers: Effect = {
    count: 10, rate: 9, room: [60, 120, 60, 20],
    // Puffs are spaced a fifth of the loop apart. As a puff ages from 0 to 1 it rises 86, grows
    // from 9 to 24 and fades from .65 to nothing, so its jump back to the start is not seen, and t
    // = 1 gives the same picture as t = 0. Sparks do likewise with steps of .37, which keeps them
    // from rising in rank.
    draw: t => times(5, i => { const age = (t + i / 5) % 1; return dot(n(Math.sin(i * 2.2) * 20 + 12 * age), n(-86 * age), n(9 + 15 * age), '#5d5a70', `opacity='${n(.65 * (1 - age))}'`); }) + times(6, i => { const age = (t + i * .37) % 1; return dot(n(Math.sin(i * 1.7) * 34), n(6 - 70 * age), 3.4, i % 2 ? '#ffd45a' : '#ff7a3a', `opacity='${n(1 - age)}'`); }),
};
/** Husband and wife fight side by side. */
const couple: Effect = { count: 10, rate: 10, room: 64, draw: t => at(0, 0, shape('heart'), n(1.25 + wave(t) * .12)) + at(0, 2, shape('swords'), .8) + times(3, i => sparkle(...polar(i * 120 + 30, 46), 11 * Math.max(0, wave(t + i / 3)))) };

/**
 * The place in this list is the beast's number, guild_beast_1_png for the dragon, and it also
 * picks the sign at the foot of the medallion. A new or moved row needs the same change in the
 * list of signs. The look must be a key of BEASTS.
 */
const GUARDIANS: [look: string, tone: Tone][] = [['dragon', 'jade'], ['phoenix', 'red'], ['tiger', 'orange'], ['tortoise', 'blue'], ['kirin', 'gold'], ['rhino', 'violet'], ['stone_lion', 'white'], ['deer', 'green']];
/** A beast in its medallion, 200 by 200. */
function guardian([look, tone]: (typeof GUARDIANS)[number], i: number): string {
    // Three of the beasts are drawn at 1.3 instead of 1.42 and set slightly lower and to the
    // right, so that their height fits the disc.
    const { draw, hops } = BEASTS[look], isTall = look === 'deer' || look === 'kirin' || look === 'rhino';
    // The clip leaves the full width open above y 110 and is rounded only below it, so a head or
    // horns may reach over the rim while the lower part stays inside the curve. The beast stands
    // in the first pose of its show. Its sign is painted last and outside the clipped group, so it
    // lies over the rim.
    return svg(200, 200, dot(100, 102, 94, C.line, "opacity='.25'") + dot(100, 100, 93, 'url(#goldRim)', line(3.4)) + dot(100, 100, 80, `url(#t-${tone})`, stroke(TONE[tone][2], 3)) + `<clipPath id='m'>${path('M0 0 H200 V110 A80 80 0 0 1 20 110 H0Z', '#000')}</clipPath>` + aura(100, 92, 70, '#ffffff', .6)
        + at(100, 100, times(12, k => at(...polar(k * 30, 71), dot(0, 0, 2.6, '#ffffff', "opacity='.7'")))) + `<g clip-path='url(#m)'>${at(isTall ? 108 : 102, isTall ? 166 : 162, draw(beastMoves(hops).show.poses[0], false), isTall ? 1.3 : 1.42)}</g>` + at(100, 182, [leaf('green'), fire('red'), shape('bolt'), snowflake('blue'), shape('star'), shape('stone', 'violet'), shape('shield', 'blue'), shape('flower', 'pink')][i], .36));
}

export default {
    singles: () => ({
        guild_hall_png: hall(), guild_altar_png: altar(), ...Object.fromEntries(OFFERINGS.map((look, i) => [`guild_offering_${i + 1}_png`, offering(look, i)])),
        guild_gate_png: gate(true), guild_gate_ruin_png: gate(false), guild_field_png: field(false), guild_field_night_png: field(true),
        ...Object.fromEntries(FORTS.map((look, i) => [`fort_${i + 1}_png`, fort(look)])), fort_own_png: holder('green'), fort_foe_png: holder('red'), fort_free_png: holder('white'), fort_road_png: race(),
        award_chest_won_png: award(true), award_chest_lost_png: award(false), ...Object.fromEntries(GUARDIANS.map((look, i) => [`guild_beast_${i + 1}_png`, guardian(look, i)])),
    }),
    // The effect of light comes in as lightColumn because column is already the stone pillar that
    // the altar uses.
    anims: () => animsOf({ ui_ghz01: embers, fuqi_zd: couple, shentan: lightColumn('gold', 150) }),
    animAliases: { ui_ghfp: 'burst', ui_ghz02: 'cell_gold', jjy: 'stars', kuafupaiming: 'cell_gold', ui_bujing: 'cell_gold', ui_lcsl: 'chest_glow', ui_zcm: 'coin_fall', shenwang_d_stand: 'sun_god' },
    aliases: {
        wld_bgp45_png: 'guild_gate_png', wld_bgp45_1_png: 'guild_gate_ruin_png', wld_bgp44_png: 'guild_field_png', wld_bgp88_png: 'guild_field_night_png',
        vxbg1698_3_png: 'fort_own_png', vxbg1698_2_png: 'fort_foe_png', vxbg1719_2_png: 'award_chest_won_png', vxbg1719_1_png: 'award_chest_lost_png',
    },
} satisfies Art;
