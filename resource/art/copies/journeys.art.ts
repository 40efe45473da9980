// Escort, mines, expedition, voyages, the game of dice and the towers.
import { animsOf, fade, polar, sparkle, times, wave, type Effect } from '../effects';
import { shape } from '../icons';
import { blossom, drop, flame as fire, leaf, moon, rock, snowflake, sun } from '../motifs';
import { PROPS } from '../land';
import { at, C, dot, n, oval, path, rect, stroke, svg, TONE, word, type Tone } from '../pen';
import type { Art } from '../recipes';
import { aura, cloud, dice, sky } from '../scenery';
import { arch, brazier, crag, keep, lantern, pennant, plaque, roof } from '../world/buildings';
import { framed, SEASONS, stand, vista } from '../world/vistas';

/**
 * Used wide as an underlay: 12 under a wheel's 7 leaves 2.5 of dark rim on each side. The coloured
 * stroke has to follow it, or it would be hidden.
 */
const line = (width = 3) => stroke(C.line, width);
/**
 * Calls `draw` with -1 and then 1, so the right half covers the left where they meet. It does not
 * mirror anything itself: the callback multiplies by the side. A rectangle must also take off half
 * its width, as `s * 44 - 7` does for a post 14 wide, giving -51 to -37 and 37 to 51.
 */
const both = (draw: (side: number) => string) => draw(-1) + draw(1);
/**
 * The height follows the half width, so 96 gives 14.4. It is translucent and belongs before the
 * thing that stands on it.
 */
const shade = (x: number, y: number, rx: number) => oval(x, y, rx, rx * .15, C.line, "opacity='.26'");
/** Of the five and six qualities. */
const QUALITIES: Tone[] = ['white', 'green', 'blue', 'violet', 'orange', 'red'];

// Escort

const wheel = (x: number, r: number, turn = 0) => at(x, -r, dot(0, 0, r, 'none', line(12)) + dot(0, 0, r, 'none', stroke('#a9683a', 7)) + times(4, i => at(0, 0, path(`M0 ${-r} V${r}`, 'none', stroke('#8a5426', 4.4)), 1, i * 45 + turn)) + dot(0, 0, 7, 'url(#gold)', line(2.4)));
/**
 * One list per cart, read with the same index as its quality; a sixth cart without a sixth list
 * would throw in `cartBody`. Positions count from the foot of the wheels. Within a list the later
 * thing lies on top, and all of them are painted before the box, whose sides hide their lower
 * parts so that they seem to stand inside.
 */
const LOADS: [x: number, y: number, thing: string, size: number][][] = [
    [[0, -96, 'bag', .9]], [[-26, -94, 'box', .8], [28, -92, 'bag', .8]], [[-30, -96, 'chest', .86], [30, -94, 'box', .84]], [[-34, -96, 'chest', .84], [34, -96, 'chest', .84], [0, -122, 'gem', .62]],
    [[-36, -98, 'chest', .9], [36, -98, 'chest', .9], [0, -130, 'diamond', .86], [0, -96, 'coins', .9]],
];
/** Its wheels stand at 0, 0. Finer ones carry more. @param turn of its wheels @param lift of its box */
const cartBody = (tone: Tone, i: number, turn = 0, lift = 0) => at(0, lift, path('M84 -52 Q106 -58 114 -42', 'none', line(12)) + path('M84 -52 Q106 -58 114 -42', 'none', stroke('#a9683a', 6)) + LOADS[i].map(([x, y, name, size]) => at(x, y, shape(name), size)).join('')
    + path('M-88 -76 H88 L76 -34 H-76Z', `url(#t-${tone})`, line(3.4)) + rect(-94, -82, 188, 12, 5, 'url(#gold)', line(2.8)) + path('M-58 -68 L-54 -36 M-20 -68 V-36 M20 -68 V-36 M58 -68 L54 -36', 'none', stroke(TONE[tone][2], 3.4, .6)) + at(-88, -80, pennant(0, 0, 60, i % 2 ? 'red' : tone === 'white' ? 'blue' : tone)))
    + wheel(-48, 27, turn) + wheel(48, 27, turn);
/** 230 by 190. */
const cart = (tone: Tone, i: number) => svg(230, 190, (i > 2 ? aura(112, 84, 92, TONE[tone][0], .8) : '') + shade(112, 178, 96) + at(112, 176, cartBody(tone, i)));
/** A cart on its way, its foot at 0, 0. */
const rolling = (tone: Tone, i: number): Effect => ({
    count: 6, rate: 12, room: [126, 160, 126, 14],
    // Four bars through the hub look the same after 45 degrees, so an eighth of a turn closes the
    // loop. The lift moves the box and its load but not the wheels, which stay on the ground.
    // Puffs are a quarter of a loop apart; at age 0.5 one is at -101, -12 with radius 11 and
    // opacity 0.4. Opacity reaches 0 at the end of a puff's life, which hides its jump back to the
    // start.
    draw: t => oval(0, 2, 96, 11, C.line, "opacity='.22'") + times(4, k => { const age = (t + k / 4) % 1; return dot(n(-84 - 34 * age), n(-6 - 12 * age), n(6 + 10 * age), '#e9dcc0', `opacity='${n((1 - age) * .8)}'`); }) + cartBody(tone, i, t * 45, n(-2 * Math.abs(wave(t)))),
});

/** 680 by 420; five carts go along it, from 600, 330 up to 100, 190. */
const escortRoad = () => framed(680, 420, vista(680, 420, SEASONS.autumn, 1.2, .4) + path('M-30 214 Q170 150 330 250 T720 350', 'none', stroke('#8a5a2c', 108)) + path('M-30 214 Q170 150 330 250 T720 350', 'none', stroke('#e4bc88', 96)) + path('M-30 190 Q170 126 330 226 T720 326 M-30 240 Q170 176 330 276 T720 376', 'none', `${stroke('#c49460', 5)} stroke-dasharray='30 22'`)
    + [[60, 400, .8], [230, 410, .6], [620, 200, .7], [470, 190, .6]].map(([x, y, s]) => stand(x, y, PROPS.maple, s)).join('') + stand(390, 396, PROPS.rock, .7));

/** The road of the escort's window from above, through `getDartSrcPosInfo` at 0.62, and what stands beside it. */
const WAY = [[108, 112], [270, 143], [126, 446], [337, 351], [462, 220], [525, 107], [691, 197], [844, 446], [1012, 482], [1276, 453], [1118, 138]];
/**
 * Painted in this order after the road, so a later thing covers an earlier one and may cover the
 * road too. The places are written out independently of `WAY`: if the road is moved, these do not
 * follow and have to be checked against it.
 */
const BESIDE: [x: number, y: number, thing: string, size: number][] = [[398, 120, PROPS.maple, .8], [620, 90, PROPS.rock, .6], [820, 150, PROPS.maple, .9], [920, 130, PROPS.house, .6], [1010, 190, PROPS.maple, .7], [1300, 130, PROPS.maple, .9], [30, 290, PROPS.maple, .8], [290, 280, PROPS.bush, .7], [590, 330, PROPS.maple, .8], [690, 360, PROPS.rock, .8], [960, 350, PROPS.maple, .8], [1090, 330, PROPS.stall, .7], [40, 548, PROPS.bush, .8], [300, 548, PROPS.maple, .7], [470, 540, PROPS.house, .66], [620, 530, PROPS.maple, .9], [720, 540, PROPS.bush, .8], [1180, 550, PROPS.bush, .8], [1330, 330, PROPS.maple, .8]];
/** 1364 by 560. */
function escortMap(): string {
    // `way` is one path, starting `M108 112L270 143`, which is stroked three times so that the
    // layers match at each bend: 74 dark, 64 light for a border of 5, then the dashes. The
    // scattered patches and tufts draw from one `roll`, so an extra call among the patches would
    // shift all the tufts after them. Patches use only `grass[0]` and `grass[2]`, because the
    // ground already has `grass[1]`.
    const { grass, road, tuft } = SEASONS.autumn.land, roll = dice(57), way = `M${WAY.map(point => point.join(' ')).join('L')}`, along = (color: string, width: number) => path(way, 'none', stroke(color, width));
    return svg(1364, 560, rect(0, 0, 1364, 560, 0, grass[1]) + times(26, i => oval(n(roll(0, 1364)), n(roll(0, 560)), n(roll(50, 130)), n(roll(20, 50)), grass[i % 2 * 2], "opacity='.5'")) + times(150, () => path(`M${n(roll(10, 1350))} ${n(roll(16, 550))} q-2 -9 -8 -12 m8 12 q0 -11 1 -16 m-1 16 q3 -8 9 -10`, 'none', stroke(tuft, 3, .5)))
        + along('#8a5a2c', 74) + along(road[1], 64) + path(way, 'none', `${stroke(road[0], 4, .6)} stroke-dasharray='26 22'`) + BESIDE.map(([x, y, thing, size]) => stand(x, y, thing, size)).join(''));
}

// Mines, 230 by 200

const mine = (tone: Tone, i: number) => svg(230, 200, shade(114, 188, 104) + at(114, 186, at(0, 0, crag('#8f84a8', '#bdb3d2'), '.92 .86') + aura(0, -44, 70, TONE[tone][0], .95) + path('M-42 0 V-56 Q-42 -88 0 -88 Q42 -88 42 -56 V0Z', '#2f1c32', line(3.2)) + aura(0, -26, 42, TONE[tone][1], .8) + both(s => rect(s * 44 - 7, -84, 14, 84, 3, '#a9683a', line(2.8))) + rect(-60, -98, 120, 17, 4, '#c08a52', line(2.8))
    + at(0, -22, shape('gem', tone === 'white' ? 'gold' : tone === 'orange' ? 'gold' : tone as Tone), .62) + both(s => at(s * 76, -8, times(2, k => path('M-9 0 L-11 -28 L0 -44 L11 -28 L9 0Z', `url(#t-${tone})`, line(2.6)).replace('<path', `<path transform='rotate(${k * 34 * s}) scale(${1 - k * .3})'`)))) + both(s => at(s * 40, -142, path('M-7 0 L-9 -20 L0 -32 L9 -20 L7 0Z', `url(#t-${tone})`, line(2.4)), 1, s * 24))) + times(i + 1, k => sparkle(36 + k * 32, 40 + k % 2 * 24, 9)));

/** 320 by 290. */
const expedition = () => svg(320, 290, shade(160, 276, 140) + at(160, 274, both(s => keep(s * 104, 0, 34, 168, '#9390ba') + at(s * 104, 0, roof(-176, 52, 40, 'blue', .14))) + keep(0, 0, 72, 128, '#b3b0d2') + aura(0, -54, 76, '#8fe8ff', .9) + arch(0, 46, 104, 'url(#t-blue)') + path('M0 -50 q14 -3 11 14 q-8 19 -27 5 q-16 -24 8 -41 q33 -11 44 22 q2 41 -41 46', 'none', stroke('#ffffff', 6, .85)) + roof(-144, 104, 48, 'violet', .56) + plaque(-112, 'map', undefined, 'gold', 24) + both(s => brazier(s * 62, 6, 'blue'))));

// Voyages

/** 300 by 270. */
const ship = () => svg(300, 270, aura(150, 120, 128, '#ffffff', .4) + at(150, 232, path('M0 -30 V-206 M-62 -30 V-150', 'none', line(12)) + path('M0 -30 V-206 M-62 -30 V-150', 'none', stroke('#c08a52', 6)) + path('M8 -196 Q92 -164 96 -62 Q50 -46 8 -54Z', 'url(#t-red)', line(3.4)) + path('M-8 -184 Q-30 -120 -8 -56 Q-44 -50 -66 -60 Q-84 -110 -60 -146 Q-30 -150 -8 -184Z', '#fff6e0', line(3.4)) + path('M12 -160 Q54 -148 80 -136 M12 -124 Q56 -116 92 -104 M12 -88 Q54 -84 94 -74', 'none', stroke(TONE.red[2], 3, .6))
    + at(48, -112, dot(0, 0, 22, C.gold1, line(2.6)) + at(0, 0, shape('star'), .5)) + path('M0 -206 q22 -8 44 4 q-20 4 -16 14 q-14 -6 -28 -2Z', 'url(#t-gold)', line(2.6)) + path('M-118 -44 Q-96 -34 -60 -34 H72 Q104 -38 126 -66 Q128 -14 88 16 H-76 Q-108 -4 -118 -44Z', 'url(#t-brown)', line(3.6)) + path('M-108 -22 Q0 -8 112 -26', 'none', stroke(C.gold2, 6)) + [-62, -22, 18, 58].map(x => dot(x, -2, 7, '#ffdf8a', line(2.6))).join('') + at(120, -72, dot(0, 0, 12, 'url(#gold)', line(2.8))))
    + path('M6 244 q18 -16 36 0 t36 0 t36 0 t36 0 t36 0 t36 0 t36 0 t30 0 V262 Q150 272 6 262Z', '#55c4de', stroke('#ffffff', 4)));
/**
 * The land's colour comes first, then as many things as wanted, which `island` collects with a
 * rest pattern. Their offsets count from 110, 130, so the first rock stands at 146, 134. The red
 * chest belongs to index 3, not to an entry here: reordering the list would hand it to another
 * island.
 */
const ISLANDS: [string, ...[number, number, string, number][]][] = [['#9cd86c', [-20, 0, PROPS.tree, .5], [36, 4, PROPS.rock, .5]], ['#f0dba8', [-10, 0, PROPS.house, .34], [54, 6, PROPS.lamp, .5]], ['#eef5fd', [-24, 2, PROPS.pine, .56], [30, 6, PROPS.pine, .42]], ['#eabc78', [0, 2, PROPS.maple, .52], [-50, 8, PROPS.rock, .46]], ['#b8a8ec', [0, 4, PROPS.cherry, .56], [56, 8, PROPS.rock, .4]]];
/** 220 by 180. */
const island = ([land, ...things]: (typeof ISLANDS)[number], i: number) => svg(220, 180, oval(110, 142, 104, 32, '#ffffff', "opacity='.5'") + path('M20 134 Q32 104 76 108 Q110 92 148 108 Q192 106 200 134 Q190 162 110 162 Q30 162 20 134Z', '#caa566', line(3.2)) + path('M30 128 Q44 106 80 112 Q112 98 146 112 Q182 110 190 128 Q178 146 110 146 Q42 146 30 128Z', land, stroke('#f6e6bc', 5)) + things.map(([x, y, thing, size]) => stand(110 + x, 130 + y, thing, size)).join('') + (i === 3 ? at(150, 124, shape('chest', 'red'), .5) : ''));
/** 680 by 900. */
function sea(): string {
    // Each wave takes three numbers in turn, for x, y and opacity. Changing how many are taken
    // rearranges the waves that follow.
    const roll = dice(19);
    // A wave is 56 wide and may start at -10 or as far as 660, so some are cut by the edges and
    // the water seems to go on beyond them. In the compass only hand 0 is red, the one left
    // unturned and pointing up; the hub comes last to cover where the four hands meet.
    return svg(680, 900, sky(680, 900, '#8fe0ee', '#4fb8d8', '#2f8fc4', '#2568a8') + times(90, () => path(`M${n(roll(-10, 660))} ${n(roll(20, 890))} q14 -9 28 0 t28 0`, 'none', stroke('#ffffff', 4, roll(.2, .5)))) + path('M120 800 Q60 640 250 600 T520 420 T300 240 T540 90', 'none', `${stroke('#ffffff', 7, .8)} stroke-dasharray='4 22'`)
        + at(590, 810, dot(0, 0, 52, '#fff6dc', `opacity='.9' ${line(3)}`) + times(4, i => at(0, 0, path('M-9 0 L0 -44 L9 0Z', i ? '#cba468' : C.red2, line(2)), 1, i * 90)) + dot(0, 0, 7, 'url(#gold)', line(2))));
}

// Dice

const PIPS: [number, number][][] = [[[0, 0]], [[-1, -1], [1, 1]], [[-1, -1], [0, 0], [1, 1]], [[-1, -1], [1, -1], [-1, 1], [1, 1]], [[-1, -1], [1, -1], [0, 0], [-1, 1], [1, 1]], [[-1, -1], [1, -1], [-1, 0], [1, 0], [-1, 1], [1, 1]]];
/** 100 by 100. */
const die = (pips: [number, number][], i: number) => svg(100, 100, rect(9, 14, 82, 82, 18, '#8595b5', line(3.2)) + rect(9, 7, 82, 80, 18, 'url(#t-white)', line(3.2)) + path('M20 18 Q30 12 52 12', 'none', stroke('#ffffff', 5)) + pips.map(([x, y]) => dot(50 + x * 22, 47 + y * 22, i ? 8.4 : 15, i === 0 || i === 3 ? C.red2 : C.night2, stroke(C.line, 1.4))).join(''));
/**
 * Stops at 5 although a side has seven places: the seventh is the corner with which the next side
 * starts. Four sides thus give 24 places, with no corner counted twice.
 */
const side = (place: (i: number) => [number, number]): [number, number][] => Array.from({ length: 6 }, (_, i) => place(i));
/** A board of places around the edge, 7 by 7, 680 by 680; each place is 84 wide, their middles 92 apart, the first one at 64, 616. */
function board(look: 'green' | 'night'): string {
    // Corners have the indexes 0, 6, 12 and 18, so `i % 6` is 0 there and they turn red; the
    // others cycle through three tones. The dark lower tile ends at y + 46 and the upper one at y
    // + 40, which leaves a lip of 6 that makes the place look raised.
    const isNight = look === 'night', cell = (x: number, y: number, i: number) => { const tones: Tone[] = isNight ? ['violet', 'blue', 'pink'] : ['gold', 'green', 'orange'], tone = i % 6 ? tones[i % 3] : 'red'; return rect(x - 42, y - 38, 84, 84, 14, TONE[tone][2], line(3)) + rect(x - 42, y - 42, 84, 82, 14, `url(#t-${tone})`, line(3)) + rect(x - 33, y - 33, 66, 64, 9, TONE[tone][0], "opacity='.75'"); };
    // The order is the way around the board: from the lower left corner up, across the top, down
    // the right side and back along the bottom. Place 7 is `[1, 0]`, drawn at 156, 64, and the
    // last, 23, is `[1, 6]` at 156, 616, right beside the start. `cell` relies on this order to
    // find the corners.
    const places: [number, number][] = [...side(i => [0, 6 - i]), ...side(i => [i, 0]), ...side(i => [6, i]), ...side(i => [6 - i, 6])];
    // `vista` returns a whole picture, so its own svg tags are removed and its content goes into
    // an inner svg, which keeps its coordinates and cuts off what sticks out. The view fills 112
    // to 568 while the inner edges of the places lie at 106 and 574, a gap of 6 for the golden
    // border. The flag is painted after the places, to stand on the first one.
    return svg(680, 680, rect(3, 3, 674, 674, 30, 'url(#goldRim)', line(3.4)) + rect(14, 14, 652, 652, 22, isNight ? '#2a2360' : '#2b8f5f', stroke(C.gold3, 3)) + `<svg x='112' y='112' width='456' height='456' viewBox='0 0 456 456'>${vista(456, 456, isNight ? SEASONS.night : SEASONS.spring, 1, .56).replace(/<\/?svg[^>]*>/g, '')}</svg>` + rect(112, 112, 456, 456, 18, 'none', stroke(C.gold2, 6)) + places.map(([x, y], i) => cell(64 + x * 92, 64 + y * 92, i)).join('') + at(64, 614, shape('flag', 'blue'), .78));
}
/** 90 by 120, its foot at 45, 108. */
const piece = () => svg(90, 120, shade(45, 108, 34) + at(45, 108, path('M-30 0 Q-28 -12 -17 -18 Q-10 -42 -14 -56 H14 Q10 -42 17 -18 Q28 -12 30 0 Q0 10 -30 0Z', 'url(#t-red)', line(3.4)) + rect(-20, -62, 40, 10, 5, 'url(#gold)', line(2.8)) + dot(0, -80, 21, 'url(#t-red)', line(3.4)) + path('M-11 -87 Q-7 -95 2 -96', 'none', stroke('#ffffff', 4.4, .9)) + path('M-18 -8 Q0 -2 18 -8', 'none', stroke(C.gold1, 3))));

/** Thrown, it comes to rest on its face. */
const thrown = (face: number): Effect => ({
    count: 14, rate: 16, room: [74, 166, 74, 62],
    // The first 72 percent of the loop is the throw, the rest shows the result lying still, with a
    // short sparkle between 0.74 and 0.95.
    draw: t => {
        // `flight` stays at 1 after landing, which switches off height, spin and changing faces
        // together. `inside` takes the outer svg tags and leading definitions off a finished die
        // so that it can sit in a group; its gradients are then looked up by id in the picture
        // around it. The `s` flag lets the pattern cross line breaks.
        const flight = Math.min(1, t / .72), inside = (i: number) => die(PIPS[i], i).replace(/^<svg[^>]*>(<defs>.*?<\/defs>)?|<\/svg>$/gs, '');
        // The cosine gives the bounces and `1 - flight` makes them lower: the die starts 96 up,
        // touches ground at flight 1/3, rises to 32 at 2/3 and lands at 1. Moving it by -50, -50
        // puts its middle at 0, 0, so it spins around its centre. With face 5, t = 0.5 shows (5 +
        // 7) % 6 = 0. The spin would end at 540 degrees, upside down, so the resting die is set to
        // 0.
        return oval(0, 48, n(30 + 14 * flight), 9, C.line, "opacity='.25'") + at(0, n(-96 * Math.abs(Math.cos(flight * Math.PI * 1.5)) * (1 - flight)), at(-50, -50, inside(flight < 1 ? (face + Math.floor(t * 14)) % 6 : face)), 1, flight < 1 ? n(flight * 540) : 0)
            + (t > .74 && t < .95 ? times(5, i => sparkle(...polar(i * 72, 58), 9)) : '');
    },
});
/** What glitters on a mine. */
const glitter = (tone: Tone, i: number): Effect => ({ count: 10, rate: 9, room: 90, draw: t => times(3 + i, k => sparkle(...polar(k * 137, 24 + k * 9), 13 * Math.max(0, wave(t + k * .29)), k % 2 ? '#ffffff' : TONE[tone][0])) });
/** The light in which a climber rises: before him, and behind. */
const ascent = (isFront: boolean): Effect => ({
    count: 14, rate: 14, room: [80, 230, 80, 26],
    // Both layers take their strength from the same curve, so front and back swell and fade
    // together when they run in step.
    draw: t => {
        // Grows from 0 to 1 at about t = 0.45 and is back at 0 from about t = 0.91. The light is
        // therefore gone before the loop starts over, and the restart does not show.
        const strength = Math.sin(Math.min(1, t * 1.1) * Math.PI);
        // In front, sparks rise twice per loop, from 10 to -190. Their x depends on `i` alone, so
        // they go straight up. The added 1, 2 and 4 keep sizes above zero when the strength is 0,
        // so tiny points remain, whereas the column behind fades as a whole.
        return isFront ? times(10, i => { const age = (t * 2 + i * .1) % 1; return sparkle(n(Math.sin(i * 2.3) * 46), n(10 - 200 * age), 11 * strength * (1 - age) + 1, i % 2 ? '#ffffff' : C.gold1); }) + oval(0, 4, n(52 * strength + 4), n(14 * strength + 2), 'none', stroke('#ffffff', 4))
            : fade(strength, `<defs><linearGradient id='up' x1='0' y1='1' x2='0' y2='0'><stop stop-color='#fff2bd' stop-opacity='.95'/><stop offset='1' stop-color='#bfe6ff' stop-opacity='0'/></linearGradient></defs>` + path('M-48 6 L-62 -216 H62 L48 6 Q0 22 -48 6Z', 'url(#up)') + oval(0, 6, 62, 17, '#ffffff', "opacity='.7'"));
    },
});

// Towers: eight floors to lay upon each other, 440 by 150, each with its element

const FLOORS: [Tone, string][] = [['red', fire('orange')], ['blue', drop('blue')], ['green', leaf('green')], ['brown', rock('white')], ['jade', snowflake('blue')], ['pink', blossom('pink', 5)], ['violet', moon('gold')], ['gold', sun('gold')]];
/**
 * `sign` is a drawing already made, while `tone` is a key into the colours. Windows span 104 to
 * 156 on each side, between pillars that end at 93 and begin at 167. The roof is painted after the
 * walls and covers their upper edge; the base reaches 8 below the foot line, to 148 of the 150, so
 * there is hardly room for a thicker one.
 */
const floor = ([tone, sign]: (typeof FLOORS)[number]) => svg(440, 150, at(220, 140, rect(-176, -84, 352, 84, 4, TONE[tone][0], line(3.4)) + rect(-176, -84, 352, 16, 0, C.line, "opacity='.18'") + [-176, -84, 84, 176].map(x => rect(x - 9, -84, 18, 84, 3, TONE[tone][2], line(2.8))).join('') + both(s => rect(s * 130 - 26, -62, 52, 42, 4, '#ffdf8a', line(2.8)) + path(`M${s * 130} -62 v42 M${s * 130 - 26} -41 h52`, 'none', stroke('#8a4d17', 2.6)))
    + dot(0, -38, 34, 'url(#goldRim)', line(3)) + dot(0, -38, 27, `url(#t-${tone})`, stroke(TONE[tone][2], 2)) + at(0, -38, sign, .6) + at(0, 0, roof(-86, 210, 44, tone === 'gold' ? 'gold' : tone, .84)) + both(s => lantern(s * 190, -82)) + rect(-196, -6, 392, 14, 4, '#a3a9bf', line(3))));
/** Clouds about a tower, 720 by 1280, in three moods. */
function heavens(colors: string[], tone: string): string {
    // The three moods each pass three colours and a tone of seven signs, so all get 3 * 7 + 7 = 28
    // and the same arrangement in different colours. A tone written with four signs would give 25
    // and move the clouds.
    const roll = dice(colors.length * 7 + tone.length);
    // Clouds step down by 46 from about 120 to 1270 and gain opacity from 0.35 to 0.85, so the
    // foot of the tower lies in the thickest ones. Replacing a plain string touches just the first
    // `<g`, so the opacity is set once on the outer group and not again on groups within it.
    // Sparkles keep to the upper 700.
    return svg(720, 1280, sky(720, 1280, ...colors) + aura(360, 420, 420, tone, .8) + times(26, i => cloud(n(roll(-20, 740)), n(120 + i * 46 + roll(-20, 20)), n(roll(.35, .8)), '#ffffff', '#d8cdf0').replace('<g', `<g opacity='${n(.35 + i * .02)}'`)) + times(40, () => sparkle(n(roll(0, 720)), n(roll(0, 700)), n(roll(2, 8)))));
}

/** Where no gift lies, the wheel of events turns. */
const eventSquare = () => svg(80, 80, at(40, 40, dot(0, 0, 36, 'url(#goldRim)', line(2.4))
    + times(8, i => at(0, 0, path('M0 0 L-12 -29 A31.4 31.4 0 0 1 12 -29Z', i % 2 ? '#6f55c8' : '#3d3186'), 1, i * 45)) + dot(0, 0, 17, 'url(#gold)', line(2)) + word('?', 28, 0, 10, '#8a2f1c', C.gold1, 2)));

/**
 * The alias tables give further names to pictures and animations made here, without drawing them
 * again. Their right-hand names must match keys from `singles` or `anims`: renaming
 * `mine_cave_1_png` there means changing it here too.
 */
export default {
    // Carts stop at the fifth quality because `LOADS` has five lists; mines use all six. An alias
    // for mines is built for each quality as well, so the two grow together.
    singles: () => ({
        ...Object.fromEntries(QUALITIES.slice(0, 5).map((tone, i) => [`escort_cart_${i + 1}_png`, cart(tone, i)])), escort_road_png: escortRoad(), escort_map_png: escortMap(), ...Object.fromEntries(QUALITIES.map((tone, i) => [`mine_cave_${i + 1}_png`, mine(tone, i)])), expedition_gate_png: expedition(),
        voyage_ship_png: ship(), ...Object.fromEntries(ISLANDS.map((look, i) => [`voyage_island_${i + 1}_png`, island(look, i)])), voyage_sea_png: sea(),
        ...Object.fromEntries(PIPS.map((pips, i) => [`die_${i + 1}_png`, die(pips, i)])), dice_board_png: board('green'), dice_board_night_png: board('night'), dice_piece_png: piece(), wld_wd51_png: eventSquare(),
        ...Object.fromEntries(FLOORS.map((look, i) => [`tower_floor_${i + 1}_png`, floor(look)])),
        tower_sky_png: heavens(['#5fb4f0', '#bfe6ff', '#fff3d6'], '#ffffff'), tower_sky_dusk_png: heavens(['#3a3580', '#a86cc0', '#ffc0a8'], '#ffd0b8'), tower_sky_night_png: heavens(['#12163a', '#2f2a6c', '#5a4aa0'], '#8f9cff'),
    }),
    // Letters A to E follow the cart's index, and `animAliases` repeats the same five. In
    // `glitter`, negative waves are cut to 0, so a spark vanishes for part of the loop instead of
    // getting a negative size, and higher qualities show more of them: 3 for the first, 8 for the
    // sixth.
    anims: () => animsOf({
        ...Object.fromEntries(QUALITIES.slice(0, 5).map((tone, i) => [`mache${'ABCDE'[i]}_01`, rolling(tone, i)])),
        ...Object.fromEntries(PIPS.map((_, i) => [`touzi_${i + 1}`, thrown(i)])),
        ...Object.fromEntries(QUALITIES.map((tone, i) => [`ks_${i + 1}`, glitter(tone, i)])),
        ui_dxcga: ascent(true), ui_dxcgb: ascent(false),
    }),
    animAliases: Object.fromEntries(['A', 'B', 'C', 'D', 'E'].map(letter => [`mache${letter}_02`, `mache${letter}_01`])),
    aliases: {
        ...Object.fromEntries(QUALITIES.map((_, i) => [`vxbg1987_${i + 1}_png`, `mine_cave_${i + 1}_png`])),
        jpg123_jpg: 'tower_sky_png', jpg123_1_jpg: 'tower_sky_dusk_png', jpg123_2_jpg: 'tower_sky_night_png',
    },
} satisfies Art;
