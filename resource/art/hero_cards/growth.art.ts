/*
 * Paints what accompanies a card's growth: a night backdrop, a looping wheel of light with or
 * without wings, and two shows that run once through 2.6 units of time. A show gets a table of
 * pictures and a list of sprites that name them by key; a sprite's values are given as pairs of
 * time and value, with the easing as a third entry. The shared lights and outburst supply the
 * flash, and the sprites here are timed around it.
 */
import { animsOf, fade, n, sparkle, times, wave, type Effect } from '../effects';
import { shape } from '../icons';
import { around, both, glow } from '../motifs';
import { at, C, canvas, dot, oval, path, rect, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';
import { lights, outburst, show, type Sprite } from '../shows';

/** The night behind a card in a pop-up. */
const stage = () => svg(600, 300, `<clipPath id='edge'>${rect(0, 0, 600, 300, 18, '#000')}</clipPath><g clip-path='url(#edge)'>`
    + rect(0, 0, 600, 300, 0, 'url(#night)') + oval(300, 190, 190, 110, '#b48cf0', "opacity='.35' filter='url(#blur10)'")
    + times(40, i => sparkle((i * 137 + 40) % 600, (i * 89 + 20) % 300, 2 + i % 3, i % 3 ? '#8f84d0' : C.gold1))
    + '</g>' + rect(1.5, 1.5, 597, 297, 17, 'none', stroke(C.gold2, 3)));

/** What stands behind a god mercenary in its new looks: a turning wheel of light, then wings as well. */
const awakened = (tone: Tone, hasWings: boolean): Effect => ({
    count: 8, rate: 8, room: [hasWings ? 104 : 70, 150, hasWings ? 104 : 70, 20],
    draw: t => {
        // This feather is one of a wing and hides the falling one defined further down. Four are
        // fanned from -36 to 27 degrees, shrinking from 1 to .64, and sway together by the wave.
        // One wing is drawn; both makes the pair.
        const [light, main, deep] = TONE[tone], feather = (i: number) =>
            at(8, -54, path('M0 0 Q40 -22 90 -8 Q52 12 0 6Z', `url(#t-${tone})`, stroke(light, 2)), 1 - .12 * i, n(-36 + 21 * i + 4 * wave(t)));
        // The wings come before the wheel, which covers their roots. The wheel has 12 points 30
        // degrees apart and turns by t * 30, so after one loop each point stands where its
        // neighbour stood and no jump shows.
        return oval(0, 0, 46, 14, main, `fill-opacity='.25' ${stroke(light, 2.5)}`) + (hasWings ? fade(.9, both(times(4, feather))) : '')
            + at(0, -82, glow(tone, 48) + dot(0, 0, 48, 'none', stroke(deep, 6, .6)) + dot(0, 0, 48, 'none', stroke(light, 3))
                + around(12, path('M0 -64 L5 -52 L0 -44 L-5 -52Z', light, stroke(main, 1.6)), t * 30));
    },
});

const feather = () => svg(30, 66, path('M15 64 Q2 36 8 16 Q12 4 22 2 Q32 26 15 64Z', '#fff8dc', stroke(C.gold2, 2.4)) + path('M15 62 Q14 34 21 8', 'none', stroke(C.gold2, 2)));
/**
 * The gradient runs from the foot upwards: clear at the very bottom, strongest at .12, clear again
 * at the top. A narrow bright shaft lies over a wider faint one.
 */
const beam = () => svg(80, 400, `<linearGradient id='beam' x1='0' y1='1' x2='0' y2='0'><stop stop-color='#fff0ae' stop-opacity='0'/><stop offset='.12' stop-color='#fff0ae'/><stop offset='1' stop-color='#ffd45a' stop-opacity='0'/></linearGradient>` + path('M14 400 L0 0 H80 L66 400Z', 'url(#beam)', "opacity='.7'") + path('M32 400 L28 0 H52 L48 400Z', 'url(#beam)'));

/** Someone stands there anew: light rises about him, breaks forth, and feathers come down. His middle is at 0, 0. */
const risen = () => show(2.6, { ...lights('gold'), feather: feather(), beam: beam() }, [
    ...[0, -74, 74, -38, 38].map((x, i): Sprite => ({ picture: 'beam', add: true, pivot: [.5, 1], x, y: 110 - Math.abs(x) / 5, size: [[i * .07, .1], [.45 + i * .05, i ? .8 : 1.15, 'out']], alpha: [[0, 0], [i * .07, 0], [.3 + i * .05, .85], [.9, .7], [1.7, 0]] })),
    ...outburst(.45, 230, ['star'], 20),
    ...Array.from({ length: 12 }, (_, i): Sprite => {
        // Feathers set out in four groups at .5, .62, .74 and .86, just after the outburst at .45,
        // and spread evenly from -230 to 232.
        const from = .5 + i % 4 * .12, x = -230 + i * 42;
        // A feather shoots out within .5, then sways 26 to the right and back while it sinks. For
        // i = 1, x goes from -37.6 to -188, -162 and -196. The remainders bind before the sums, so
        // the peak is between -120 and -249. The two zeros at the start of alpha keep it hidden
        // until it sets out.
        return { picture: 'feather', x: [[from, x * .2], [from + .5, x, 'out'], [from + 1.2, x + 26, 'both'], [2.6, x - 8, 'both']], y: [[from, 0], [from + .5, -120 - i * 53 % 130, 'out'], [2.6, 60 + i * 71 % 110, 'both']], turn: [[from, i * 30], [from + 1.2, i * 30 + 70, 'both'], [2.6, i * 30 - 10, 'both']], size: .55 + i % 3 * .15, alpha: [[0, 0], [from, 0], [from + .1, 1], [2, 1], [2.6, 0]] };
    }),
]);

/**
 * The moment the falling star hits. The tail, the flash, the outburst and the crown are timed from
 * it, so moving it moves them together; the end at 2.6 stays.
 */
const STRUCK = .6,
    CROWN = 7;
/** A star falls from the sky into whoever stands there, breaks forth, and smaller ones rise around him as a crown. His middle is at 0, 0. */
const starred = () => show(2.6, { ...lights('gold'), big: canvas(shape('star', 'gold'), [36, 36, 36, 36], 2), small: canvas(shape('star', 'gold'), [36, 36, 36, 36]) }, [
    ...Array.from({ length: 6 }, (_, i): Sprite => {
        // The six sparks of the tail fly the star's path with growing delay, from .05 to .275.
        // They fade out by STRUCK + .05, so the later ones vanish before they arrive.
        const lag = .05 + i * .045;
        return { picture: 'star', add: true, x: [[lag, 150], [STRUCK + lag, 0, 'in']], y: [[lag, -330], [STRUCK + lag, 0, 'in']], size: 1.7 - i * .2, alpha: [[0, 0], [lag, 0], [lag + .1, .9 - i * .1], [STRUCK, .8], [STRUCK + .05, 0]] };
    }),
    { picture: 'big', x: [[0, 150], [STRUCK, 0, 'in']], y: [[0, -330], [STRUCK, 0, 'in']], turn: [[0, -200], [STRUCK, 0]], size: [[0, .5], [STRUCK, 1.2], [STRUCK + .12, 2]], alpha: [[0, 0], [.1, 1], [STRUCK, 1], [STRUCK + .12, 0]] },
    ...outburst(STRUCK, 230, ['star', 'small', 'star'], 18),
    ...Array.from({ length: CROWN }, (_, i): Sprite => {
        // With seven stars the side runs from -3 to 3 and 0 is the middle one; an odd CROWN keeps
        // a star on the axis. They set out from .75 to 1.17.
        const from = STRUCK + .15 + i * .07, side = i - (CROWN - 1) / 2;
        // The square of the side bends the row into an arch: the middle star rises to -128, the
        // outermost only to -11, at 198 to either side. Outer ones are smaller and tilt outwards.
        // The last has settled at 1.67, well before the fading begins at 2.15.
        return { picture: 'small', x: [[from, side * 20], [from + .5, side * 66, 'back'], [2.6, side * 69]], y: [[from, 90], [from + .5, -128 + side * side * 13, 'back'], [2.6, -138 + side * side * 13, 'both']], turn: [[from, 180], [from + .5, side * 8, 'out']], size: [[from, .2], [from + .5, 1.35 - Math.abs(side) * .12, 'back']], alpha: [[0, 0], [from, 0], [from + .08, 1], [2.15, 1], [2.6, 0]] };
    }),
]);

export default {
    shows: { new_look: risen, star_up: starred },
    // The two stages differ only in tone and wings, and the winged one reserves more room at its
    // sides.
    anims: () => animsOf({ awakened_1: awakened('blue', false), awakened_2: awakened('gold', true) }),
    // The grid given for this picture leaves a margin of 20 on each side, which holds the rounded
    // corners of 18 and the gold frame.
    singles: () => ({ card_stage_png: stage() }),
    grids: { card_stage_png: '20,20,560,260' },
} satisfies Art;
