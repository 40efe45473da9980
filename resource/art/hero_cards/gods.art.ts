/*
 * Paints the night scene for a god mercenary: a hall, a pedestal, a disc of stars with and without
 * its ring, and a small star unlit and lit. One helper strews the stars for both hall and disc,
 * and the same disc lies under the ringed and the bare picture, so these two match exactly. The
 * one animation lets sparkles flare along a button's edges.
 */
import { animsOf, n, polar, sparkle, times, wave, type Effect } from '../effects';
import { at, C, dot, oval, path, rect, stroke, svg } from '../pen';
import type { Art } from '../recipes';

/**
 * Ten corners, 36 degrees apart, lie by turns at r and at .48 of it: 58 and about 27.8 for the
 * large star.
 */
const star = (r: number, fill: string, more = '') => path(`M${times(10, i => `${polar(i * 36, i % 2 ? r * .48 : r).join(' ')} `)}Z`, fill, more);
/**
 * Places follow from the index by remainder, so they stay within w by h and never change between
 * runs. On 648 by 300 the first star is at 40, 20 and the sixth at 77, 165. Every third is gold.
 */
const sky = (w: number, h: number, count: number) => times(count, i => sparkle((i * 137 + 40) % w, (i * 89 + 20) % h, 2 + i % 4, i % 3 ? '#8f84d0' : C.gold1));
const cloud = (x: number, y: number, scale: number) => at(x, y, `<g opacity='.28'>${oval(0, 0, 70, 16, '#d8cdf0') + dot(-24, -14, 22, '#d8cdf0') + dot(14, -20, 28, '#d8cdf0')}</g>`, scale);

/** The night behind a god mercenary. */
const hall = () => svg(648, 440, `<clipPath id='edge'>${rect(0, 0, 648, 440, 18, '#000')}</clipPath><g clip-path='url(#edge)'>`
    + rect(0, 0, 648, 440, 0, 'url(#night)') + sky(648, 300, 46)
    + oval(324, 290, 170, 130, '#b48cf0', "opacity='.4' filter='url(#blur10)'")
    + path('M0 350 L70 270 L120 320 L180 250 L270 360 L380 360 L470 240 L530 310 L590 262 L648 340 V440 H0Z', '#2a2358', "opacity='.85'")
    + cloud(130, 360, 1.2) + cloud(530, 350, 1.3) + cloud(500, 170, .6)
    + path('M0 384 Q324 340 648 384 V440 H0Z', '#1b1640') + '</g>' + rect(1.5, 1.5, 645, 437, 17, 'none', stroke(C.gold2, 3)));

/**
 * Built from the floor up. The drum's outline is open to view at the top until the white oval, of
 * the same half width of 116, closes it.
 */
const pedestal = () => svg(320, 110, oval(160, 62, 152, 40, 'url(#t-dark)', stroke(C.line, 3)) + oval(160, 52, 152, 36, '#6a5fa8', stroke(C.gold2, 3))
    + path('M44 32 V48 A116 28 0 0 0 276 48 V32Z', 'url(#goldDeep)', stroke(C.line, 3)) + oval(160, 32, 116, 27, 'url(#t-white)', stroke(C.gold2, 4))
    + oval(160, 32, 86, 18, 'none', `${stroke(C.gold2, 2)} stroke-dasharray='10 7'`));

/**
 * Centred on 0, 0 for the caller to place. The stars fill a square of 100 to each side, whose
 * corners are 141 from the middle and thus still inside the radius of 146.
 */
const disc = () => dot(0, 0, 146, 'url(#night)', stroke(C.gold2, 4)) + at(-100, -100, sky(200, 200, 16));
/**
 * Each chord joins a point to the third one further on, 3 * 36 = 108 degrees, and ten of them
 * close into a star.
 */
const ring = () => svg(300, 300, at(150, 150, disc() + dot(0, 0, 116, 'none', stroke('#8f84d0', 3))
    + times(10, i => path(`M${polar(i * 36, 116).join(' ')} L${polar(i * 36 + 108, 116).join(' ')}`, 'none', stroke('#8f84d0', 1.2, .4)))
    + at(0, -10, star(58, 'url(#gold)', `${stroke('#6b3208', 3)} filter='url(#glow)'`))));

const subStar = (isLit: boolean) => svg(52, 52, at(26, 26, dot(0, 0, 23, isLit ? '#6b3fb0' : C.night1, stroke(isLit ? C.gold1 : '#6d7292', 2.5))
    + star(n(isLit ? 19 : 15), isLit ? 'url(#gold)' : '#4c4479', isLit ? "filter='url(#glow)'" : '')));

/** Glints along the edge of a button that waits for a tap. */
const glints: Effect = {
    count: 12, rate: 12, room: [104, 46, 104, 46],
    // Even sparkles sit on the upper edge, odd ones on the lower. Where the wave is negative the
    // size is held at 0, so a glint rests for that part of the loop.
    draw: t => times(6, i => sparkle(-85 + i * 34, i % 2 ? 28 : -28, Math.max(0, 12 * wave(t + i * .37)))),
};

export default {
    anims: () => animsOf({ ui_jihuo: glints }),
    sheet: () => ({ wld_bgp216_1_png: subStar(false), wld_bgp216_2_png: subStar(true) }),
    singles: () => ({
        god_hall_png: hall(),
        god_pedestal_png: pedestal(),
        god_star_ring_png: ring(),
        god_star_sky_png: svg(300, 300, at(150, 150, disc())),
    }),
    animAliases: { ui_SX: 'burst', ui_erjicuo: 'burst', ui_xyds: 'rays' },
} satisfies Art;
