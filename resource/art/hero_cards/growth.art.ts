import { animsOf, fade, n, sparkle, times, wave, type Effect } from '../effects';
import { around, both, glow } from '../motifs';
import { at, C, dot, oval, path, rect, stroke, svg, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';

/** The night behind a card in a pop-up. */
const stage = () => svg(600, 300, `<clipPath id='edge'>${rect(0, 0, 600, 300, 18, '#000')}</clipPath><g clip-path='url(#edge)'>`
    + rect(0, 0, 600, 300, 0, 'url(#night)') + oval(300, 190, 190, 110, '#b48cf0', "opacity='.35' filter='url(#blur10)'")
    + times(40, i => sparkle((i * 137 + 40) % 600, (i * 89 + 20) % 300, 2 + i % 3, i % 3 ? '#8f84d0' : C.gold1))
    + '</g>' + rect(1.5, 1.5, 597, 297, 17, 'none', stroke(C.gold2, 3)));

/** What stands behind a god mercenary in its new looks: a turning wheel of light, then wings as well. */
const awakened = (tone: Tone, hasWings: boolean): Effect => ({
    count: 8, rate: 8, room: [hasWings ? 104 : 70, 150, hasWings ? 104 : 70, 20],
    draw: t => {
        const [light, main, deep] = TONE[tone], feather = (i: number) =>
            at(8, -54, path('M0 0 Q40 -22 90 -8 Q52 12 0 6Z', `url(#t-${tone})`, stroke(light, 2)), 1 - .12 * i, n(-36 + 21 * i + 4 * wave(t)));
        return oval(0, 0, 46, 14, main, `fill-opacity='.25' ${stroke(light, 2.5)}`) + (hasWings ? fade(.9, both(times(4, feather))) : '')
            + at(0, -82, glow(tone, 48) + dot(0, 0, 48, 'none', stroke(deep, 6, .6)) + dot(0, 0, 48, 'none', stroke(light, 3))
                + around(12, path('M0 -64 L5 -52 L0 -44 L-5 -52Z', light, stroke(main, 1.6)), t * 30));
    },
});

export default {
    anims: () => animsOf({ awakened_1: awakened('blue', false), awakened_2: awakened('gold', true) }),
    singles: () => ({ card_stage_png: stage() }),
    grids: { card_stage_png: '20,20,560,260' },
} satisfies Art;
