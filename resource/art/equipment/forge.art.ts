/*
 * Draws the backdrops, two cell marks and five effects for forging. hall paints a common room of
 * brick, light and embers and puts a body into it, cut to the frame; the furnace, the anvil and
 * the smelter are such bodies. Layers follow the order in the string, so moving a shape changes
 * what it covers. The exported functions draw when they are called, and animsOf turns the effects
 * into frames.
 */
import { animsOf, fade, halo, n, out, polar, sparkle, times, type Effect } from '../effects';
import { shape } from '../icons';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';

/** A wall of dark brick in a gold frame, lit from a point, with embers in the air. */
function hall(w: number, h: number, tone: Tone, [x, y]: number[], body = ''): string {
    // One brick more than the width needs, as odd rows start 42 further left: at w = 580, 7 bricks
    // would end at 542 there and leave a gap, while 8 reach 626.
    const [light, main] = TONE[tone], perRow = Math.ceil(w / 84) + 1;
    const brick = (i: number) => { const row = Math.floor(i / perRow); return rect((i % perRow) * 84 - (row % 2) * 42, row * 40, 80, 36, 5, C.night3, `opacity='${.3 + ((i * 7) % 5) * .08}'`); };
    return svg(w, h, `<clipPath id='room'>${rect(2, 2, w - 4, h - 4, 18, '#000')}</clipPath>`
        + `<radialGradient id='light'><stop stop-color='${main}' stop-opacity='.85'/><stop offset='1' stop-color='${main}' stop-opacity='0'/></radialGradient>`
        + `<g clip-path='url(#room)'>${rect(0, 0, w, h, 0, C.night1) + times(perRow * Math.ceil(h / 40), brick) + oval(x, y, w * .5, h * .75, 'url(#light)')
        + times(22, i => dot(n((i * 137.5) % w), n((i * 83.3) % h), 1.5 + (i % 3) * .7, light, "opacity='.55'")) + body}</g>`
        + rect(2, 2, w - 4, h - 4, 18, 'none', stroke(C.gold3, 4)));
}

const flame = (tone: Tone) => path('M0 0 Q-46 -4 -38 -46 Q-28 -34 -22 -40 Q-24 -72 2 -96 Q0 -62 20 -54 Q28 -60 28 -70 Q58 -14 0 0Z', TONE[tone][1])
    + path('M0 0 Q-24 -4 -18 -30 Q-8 -26 0 -56 Q30 -14 0 0Z', TONE[tone][0]);

/**
 * The flame comes first, so that the rim of the bowl covers its foot.
 */
const brazier = (tone: Tone) => at(0, -22, flame(tone), .6) + path('M-34 -26 H34 Q30 2 8 6 V40 H20 V48 H-20 V40 H-8 V6 Q-30 2 -34 -26Z', 'url(#t-brown)', stroke(C.line, 3));

/** A furnace whose mouth holds the result, with channels from the three places. */
function forge(tone: Tone): string {
    const channels = 'M116 238 Q210 238 290 170 M536 238 Q442 238 362 170 M326 280 V180';
    // The stone lies about 50 below the given point. The outer two points are also where their
    // channels begin, so a place that moves needs both changed.
    const plinth = ([x, y]: number[]) => oval(x, y + 54, 72, 18, C.slate3, stroke(C.line, 3)) + oval(x, y + 48, 72, 18, C.slate2, stroke(C.gold2, 3));
    // The sill comes after the flames and hides their feet at y = 198; the channels are drawn
    // later still and run over it. The scale '-.9 .9' mirrors the right flame.
    return hall(652, 400, tone, [326, 140], path('M0 262 H652 V400 H0Z', '#171331', "opacity='.8'") + at(62, 122, brazier(tone)) + at(590, 122, brazier(tone))
        + path('M206 262 L222 110 Q234 44 326 44 Q418 44 430 110 L446 262Z', 'url(#t-dark)', stroke(C.line, 4))
        + path('M244 200 V122 Q250 54 326 54 Q402 54 408 122 V200Z', '#1a0f22', stroke(C.gold2, 5))
        + at(288, 198, flame(tone), .9) + at(364, 198, flame(tone), '-.9 .9') + at(326, 198, flame(tone), 1.35)
        + rect(214, 194, 224, 20, 7, 'url(#gold)', stroke(C.line, 3))
        + path(channels, 'none', stroke(TONE[tone][1], 12, .55)) + path(channels, 'none', stroke(TONE[tone][0], 4))
        + [[116, 238], [326, 288], [536, 238]].map(plinth).join(''));
}

const anvil = () => hall(580, 240, 'orange', [290, 120], path('M0 188 H580 V240 H0Z', '#171331', "opacity='.8'")
    + at(290, 150, path('M-140 0 H104 V20 Q56 24 50 44 Q54 60 82 66 V80 H-72 V66 Q-44 60 -40 44 Q-46 28 -84 24 Q-126 18 -140 0Z', 'url(#steel)', stroke(C.line, 4))
        + path('M-112 7 H94', 'none', stroke('#ffffff', 4, .8)) + rect(-72, 66, 154, 14, 3, 'url(#gold)', stroke(C.line, 3)))
    + sparkle(196, 70, 12, C.gold1) + sparkle(388, 52, 9, C.gold1) + sparkle(376, 116, 6));

/**
 * From back to front: flames, legs and handles, pot, window and trim, then the rivets. The flames
 * stand on the floor and grow from a scale of 1.2 at the sides to 1.5 in the middle. side mirrors
 * one leg and one handle to the other half. The rivet pairs sit 64, 104 and 144 from the middle,
 * each 7 higher than the last, to follow the curve of the pot.
 */
const smelter = () => hall(580, 560, 'orange', [290, 440], times(5, i => at(130 + i * 80, 560, flame('orange'), 1.5 - Math.abs(i - 2) * .15))
    + [1, -1].map(side => at(290, 0, path('M120 420 L170 548 H128 L70 440Z', 'url(#t-brown)', stroke(C.line, 4))
        + path('M200 110 Q272 96 262 170 Q254 220 210 226', 'none', stroke(C.line, 22)) + path('M200 110 Q272 96 262 170 Q254 220 210 226', 'none', stroke(C.gold2, 14)), `${side} 1`)).join('')
    + path('M84 48 H496 Q522 250 486 380 Q456 466 290 466 Q124 466 94 380 Q58 250 84 48Z', 'url(#t-brown)', stroke(C.line, 5))
    + rect(108, 58, 364, 334, 22, '#2a1424', stroke(C.gold2, 4)) + rect(64, 24, 452, 30, 12, 'url(#gold)', stroke(C.line, 4))
    + at(290, 428, shape('anvil'), .7) + times(6, i => dot(290 + (i % 2 ? 1 : -1) * (64 + (i >> 1) * 40), 430 - (i >> 1) * 7, 7, 'url(#gold)', stroke(C.line, 2))));

/** Sparks of a hammer blow, which fall as they fly. */
const sparks: Effect = {
    count: 10, rate: 20, room: 150,
    draw: t => fade(1.2 - t, halo(30 + 60 * t, TONE.orange[1], .7) + sparkle(0, 0, 90 * (1 - t), '#fff6d0') + times(14, i => {
        // A streak covers the outer part of the reach, and its head falls faster than its tail, 16
        // against 10. At t = .5 spark 0 has a reach of 60 and runs from y = -38.2 to -52.
        const reach = (80 + (i % 3) * 26) * out(t), [x, y] = polar(i * 25.7, reach), [tailX, tailY] = polar(i * 25.7, reach * .72);
        return path(`M${tailX} ${n(tailY + 10 * t)} L${x} ${n(y + 16 * t)}`, 'none', stroke(i % 2 ? C.gold1 : TONE.orange[1], n(6 - 4 * t)));
    })),
};

/** A ring of runes that turns and closes in. */
const runes: Effect = {
    count: 14, rate: 14, room: 150,
    draw: t => {
        const r = n(132 - 66 * out(t));
        // The opacity rises from .3 to full by t = .175 and falls from two thirds on. The runes
        // sit at .89 r, midway between the rings at r and .78 r.
        return fade(Math.min(4 * t + .3, 3 - 3 * t), halo(r * .7, TONE.violet[1], .5) + dot(0, 0, r, 'none', stroke(TONE.violet[0], 4)) + dot(0, 0, n(r * .78), 'none', stroke('#ffffff', 2))
            + times(8, i => at(...polar(i * 45 + t * 150, r * .89), path('M0 -9 L6 0 L0 9 L-6 0Z', '#ffffff', stroke(TONE.violet[1], 2)), 1, n(i * 45 + t * 150))));
    },
};

const glitter: Effect = {
    count: 10, rate: 16, room: 100,
    draw: t => fade(1.2 - t, halo(24 + 30 * t, TONE.violet[0], .8) + times(9, i => sparkle((i - 4) * 19, 44 - (60 + (i * 37) % 60) * out(t), 13 - 6 * t, i % 2 ? '#ffffff' : TONE.violet[1]))),
};

/** A ring that spreads softly from a round button, and leaves it readable. */
const ripple: Effect = {
    count: 14, rate: 10, room: 60,
    // Radius 36 less half the width of 7 leaves the inner 32 points clear from the first frame on.
    draw: t => fade(1 - t, dot(0, 0, n(36 + 16 * out(t)), 'none', stroke(TONE.gold[1], n(7 - 5 * t)))),
};

/** Glints that run around a button and leave its label free. */
const invitation: Effect = {
    count: 12, rate: 12, room: [140, 48, 140, 48],
    // A circle of radius 1 is stretched to an ellipse of 124 by 34. One cycle moves the six glints
    // by 60 degrees, each into the place of the next, so the loop closes. With their own radius of
    // 10 they stay just inside the room.
    draw: t => times(6, i => { const [x, y] = polar((i + t) * 60, 1); return sparkle(x * 124, y * 34, 10, '#ffffff'); }),
};

export default {
    sheet: () => ({
        forge_locked_png: svg(96, 96, rect(1, 1, 94, 94, 14, C.night1, "opacity='.55'") + at(74, 72, shape('lock'), .42)),
        forge_chosen_png: svg(108, 108, rect(4, 4, 100, 100, 17, 'none', stroke(C.jade2, 6)) + dot(86, 86, 18, 'url(#t-jade)', stroke(C.line, 3))
            + path('M77 86 L84 93 L96 79', 'none', stroke('#ffffff', 5))),
    }),
    singles: () => ({
        forge_equipment_png: forge('orange'),
        forge_jewels_png: forge('violet'),
        forge_anvil_png: anvil(),
        forge_smelter_png: smelter(),
        forge_hall_png: hall(580, 220, 'gold', [290, 120]),
    }),
    anims: () => animsOf({ ui_qianghua: sparks, ui_kuosan: ripple, ui_fmcg01: runes, ui_fmcg02: glitter, ui_jihuo: invitation }),
} satisfies Art;
