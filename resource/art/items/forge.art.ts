/*
 * Draws the forge screens with their channels and sockets, and the moving lights that play over
 * them. The still pictures are svg built in layers, effects draw a frame from a time t, and shows
 * list sprites with keys over time. The flash repeats the size of a socket's well, and JOINED ties
 * the two fusion shows together. Lists of tones give both the pictures and their numbered names.
 */
import { animsOf, fade, halo, n, out, polar, sparkle, times, wave, type Effect } from '../effects';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';
import { lights, outburst, show, type Sprite } from '../shows';

/**
 * PRODUCT is the y of the product's socket; MIDDLE is half of WIDTH and must follow it.
 */
const [WIDTH, HEIGHT, MIDDLE, PRODUCT] = [652, 380, 326, 102];

/**
 * Four strokes on one path, widest first: 22 under 16 leaves a dark edge of 3 on both sides, and
 * 16 under 8 a gold one of 4.
 */
const channel = (d: string) => path(d, 'none', stroke(C.line, 22)) + path(d, 'none', stroke(C.gold3, 16)) + path(d, 'none', stroke('#ff9a3c', 8)) + path(d, 'none', stroke('#ffe9a3', 2.5, .8));
/**
 * x and y are the centre. The dark well of 96 leaves a rim of 7, and flash starts at just the size
 * of this well.
 */
const socket = (x: number, y: number) => at(x, y, rect(-55, -55, 110, 110, 20, 'url(#gold)', stroke(C.line, 3)) + rect(-48, -48, 96, 96, 15, C.night1));

const flame = (tone: Tone) => path('M0 -26 Q20 -4 15 10 Q11 21 0 21 Q-11 21 -15 10 Q-18 0 -8 -9 Q-7 -1 -3 0 Q-6 -13 0 -26Z', TONE[tone][1]) + path('M0 -2 Q9 8 6 14 Q3 19 0 19 Q-7 18 -7 12 Q-7 6 0 -2Z', TONE[tone][0]);

/**
 * The flame at .85 spans about y -12 to 28, inside the window's -16 to 32.
 */
const furnace = (tone: Tone) => halo(74, TONE[tone][1], .55)
    + path('M-36 36 L-46 62 H-30 L-20 42Z M36 36 L46 62 H30 L20 42Z', 'url(#gold)', stroke(C.line, 3))
    + oval(0, 4, 58, 46, 'url(#t-brown)', stroke(C.line, 4)) + rect(-50, -46, 100, 16, 7, 'url(#gold)', stroke(C.line, 3))
    + path('M-48 -12 Q-44 -22 -32 -25', 'none', stroke('#ffffff', 4, .5)) + dot(0, 8, 30, 'url(#gold)', stroke(C.line, 3)) + dot(0, 8, 24, C.night1) + at(0, 10, flame(tone), .85);

/** The product's socket stands at the top, the furnace below it. */
function forge(tone: Tone, channels: string[], sockets: [number, number][]): string {
    // Radius 152 lies midway between the rings of 138 and 166.
    const runes = times(24, i => at(...polar(i * 15, 152), rect(-2, -7, 4, 14, 2, C.gold1, "opacity='.3'"), 1, i * 15));
    // Order matters: the furnace hides where the channels meet, and the sockets hide their outer
    // ends. The sparkles are strewn by remainders, not by chance, so the picture comes out the
    // same each time: i = 4 gives x 24 + 788 % 604 = 208.
    return svg(WIDTH, HEIGHT, `<linearGradient id='hall' x1='0' y1='0' x2='0' y2='1'><stop stop-color='${C.night1}'/><stop offset='.6' stop-color='${C.night3}'/><stop offset='1' stop-color='${TONE[tone][2]}'/></linearGradient>`
        + rect(2, 2, WIDTH - 4, HEIGHT - 4, 18, 'url(#hall)', stroke(C.gold3, 4))
        + at(MIDDLE, 204, dot(0, 0, 166, 'none', stroke(C.gold1, 2, .25)) + dot(0, 0, 138, 'none', stroke(C.gold1, 2, .25)) + runes)
        + times(18, i => fade(.5, sparkle(24 + (i * 197) % 604, 120 + (i * 83) % 240, 3 + i % 4, TONE[tone][0])))
        + at(MIDDLE, PRODUCT, halo(70, C.gold2, .5)) + [`M${MIDDLE} 210 V100`, ...channels].map(channel).join('')
        + at(MIDDLE, 212, furnace(tone), .9) + [[MIDDLE, PRODUCT], ...sockets].map(([x, y]) => socket(x, y)).join(''));
}

/** A spark that runs along a channel, through the middle of its part. */
const spark = (dx: number, dy: number): Effect => ({
    count: 8, rate: 20, room: 110,
    // Six sparkles form a tail, each .1 of dx and dy behind the one before. With dx 56 the head
    // goes from -56 through 0 at t = .5 to 56, and at the half the last one is at -28. The factor
    // 1 - t ** 4 keeps the spark bright for long and brings it to nothing at t = 1.
    draw: t => times(6, i => at(n(dx * (2 * t - 1 - i * .1)), n(dy * (2 * t - 1 - i * .1)), fade((1 - i / 6) * (1 - t ** 4), halo(16 - i, C.gold2, .9) + sparkle(0, 0, 20 - 3 * i)))),
});

const flash: Effect = {
    count: 8, rate: 20, room: 84,
    draw: t => at(0, 0, fade(1 - t, rect(-48, -48, 96, 96, 15, '#fff6cf', "opacity='.8'") + rect(-50, -50, 100, 100, 17, 'none', stroke(C.gold1, 6))), n(1 + .4 * out(t))),
};

/**
 * Must stay above .4: the last stars set out at .3 and are full .1 later, and their keys have to
 * rise in time. given lasts just this long, so if both start together it ends as the stars meet.
 */
const JOINED = .7;
/** What is drawn in from all around becomes one. */
const fusion = () => show(1.7, lights('orange'), [
    ...Array.from({ length: 16 }, (_, i): Sprite => {
        // Four waves, .1 apart. The point halfway is turned 50 degrees further, so the stars curve
        // inward.
        const from = i % 4 * .1, [x, y] = polar(i * 22.5, 190), [midX, midY] = polar(i * 22.5 + 50, 100);
        return { picture: 'star', x: [[from, x], [(from + JOINED) / 2, midX], [JOINED, 0, 'in']], y: [[from, y], [(from + JOINED) / 2, midY], [JOINED, 0, 'in']], size: [[from, .4], [JOINED, 1.3]], alpha: [[0, 0], [from, 0], [from + .1, 1], [JOINED, 1], [JOINED + .03, 0]] };
    }),
    { picture: 'ring', add: true, size: [[0, 2.2], [JOINED, .2, 'in']], alpha: [[0, 0], [.2, .9], [JOINED, 1], [JOINED + .05, 0]] },
    { picture: 'glow', add: true, size: [[0, .2], [JOINED, 1]], alpha: [[0, 0], [JOINED, .8], [JOINED + .1, 0]] },
    ...outburst(JOINED, 170, ['star'], 18),
]);
/** One of those that are joined gives off its light. */
const given = () => show(JOINED, lights('orange'), [
    { picture: 'glow', add: true, size: [[0, 1.2], [JOINED, .2, 'in']], alpha: [[0, 0], [.15, 1], [JOINED, .6]] },
    { picture: 'ring', add: true, size: [[0, .9], [JOINED, .1, 'in']], alpha: [[0, 0], [.1, 1], [JOINED, .8]] },
    ...Array.from({ length: 5 }, (_, i): Sprite => ({ picture: 'star', x: [[0, (i - 2) * 18], [JOINED, 0]], y: [[0, 20], [JOINED, -60, 'in']], size: [[0, .3], [.3, .9], [JOINED, .3]], alpha: [[0, 0], [.1, 1], [JOINED, 0]] })),
]);

/**
 * The place sets the number in both the vxbg1843 and the xyhf names: red is 1, gold is 4.
 */
const ELEMENT_TONES: Tone[] = ['red', 'blue', 'green', 'gold'];

const aura = (tone: Tone): Effect => ({
    count: 12, rate: 10, room: 96,
    // While t goes from 0 to 1 each sparkle moves 60 degrees, to the place of the next, so the
    // ring repeats without a jump.
    draw: t => halo(58 + 5 * wave(t), TONE[tone][1], .6) + times(6, i => sparkle(...polar(60 * (i + t), 72), 9, TONE[tone][0])),
});

const sky = (tone: Tone) => svg(556, 146, rect(0, 0, 556, 146, 16, C.night1) + rect(0, 0, 556, 146, 16, TONE[tone][2], "opacity='.75'")
    + times(22, i => fade(.6, sparkle(16 + (i * 151) % 524, 12 + (i * 47) % 122, 2 + i % 4, TONE[tone][0]))) + rect(2, 2, 552, 142, 14, 'none', stroke(C.gold3, 4)));

/**
 * fill-opacity leaves the border solid, which opacity would not.
 */
const plate = (tone: Tone) => svg(96, 96, rect(2, 2, 92, 92, 14, TONE[tone][0], `fill-opacity='.55' ${stroke(TONE[tone][1], 2.5)}`));
const arrow = (tone: Tone, turn: number) => svg(30, 30, at(15, 15, path('M0 -13 L12 1 H5 V12 H-5 V1 H-12Z', `url(#t-${tone})`, stroke(C.line, 2)), 1, turn));

/** Behind god equipment, by its quality and star. */
const PLATES: Record<string, Tone> = { wld_bgp63_png: 'paper', wld_bgp119_1_png: 'gold', wld_bgp119_2_png: 'orange', wld_bgp119_3_png: 'red', wld_bgp119_4_png: 'pink', wld_bgp119_5_png: 'violet' };
const eachPlate = (make: (tone: Tone) => string) => Object.fromEntries(Object.entries(PLATES).map(([name, tone]) => [name, make(tone)]));

export default {
    shows: { ronghe: fusion, ronghe_2: given, ui_hecheng2: () => show(1, lights('gold'), outburst(0, 150, ['star'], 16)) },
    sheet: () => ({ vxbg1062_1_png: arrow('red', 180), vxbg1062_2_png: arrow('green', 0), ...eachPlate(plate) }),
    singles: () => ({
        forge_items_png: forge('orange', ['M80 215 H572', 'M200 310 V215', 'M452 310 V215'], [[80, 215], [572, 215], [200, 316], [452, 316]]),
        forge_souls_png: forge('violet', ['M130 215 H326'], [[130, 215]]),
        ...Object.fromEntries(ELEMENT_TONES.map((tone, i) => [`vxbg1843_${i + 1}_png`, sky(tone)])),
    }),
    grids: eachPlate(() => '24,24,48,48'),
    anims: () => animsOf({
        ui_hecheng: spark(56, 0), ui_hecheng1: spark(0, -30), ui_hecheng3: flash,
        ...Object.fromEntries(ELEMENT_TONES.map((tone, i) => [`xyhf_${i + 1}`, aura(tone)])),
    }),
} satisfies Art;
