// What the cards at the top of the rankings of scores wear: `cw` for pets, `hb` for god mercenaries, then the group of places from 1 to 5.
import { animsOf, fade, n, polar, sparkle, times, wave, type Effect } from '../effects';
import { shape } from '../icons';
import { crown } from '../motifs';
import { at, dot, oval, stroke, TONE, type Tone } from '../pen';
import type { Art } from '../recipes';

const PLACE_TONES: Tone[] = ['gold', 'white', 'orange', 'violet', 'blue'];

/** On the plate of the place, to the left of its number. */
const plateSign = (tone: Tone, sign: string): Effect => ({
    count: 8, rate: 8, room: [64, 28, 60, 28],
    draw: t => at(-36, n(wave(t) * 1.5), sign, .46) + times(2, i => sparkle(i ? 44 : -50, i ? 10 : -13, 1 + 7 * Math.max(0, wave(t + i / 2)), TONE[tone][0])),
});

/** One half of the lights that circle a figure's feet; a better place has more of them. */
const orbit = (tone: Tone, lights: number, isFront: boolean): Effect => ({
    count: 8, rate: 8, room: [62, 44, 62, 32],
    draw: t => (isFront ? '' : oval(0, 10, 48, 14, TONE[tone][1], `fill-opacity='.2' ${stroke(TONE[tone][0], 2.5, .9)}`)) + times(lights, i => {
        const [x, y] = polar((i + t) * 360 / lights, 48);
        return y >= 0 === isFront ? at(x, n(y * .29), fade(.55, dot(0, 0, 7, TONE[tone][1])) + sparkle(0, 0, 10, TONE[tone][0])) : '';
    }),
});

export default {
    anims: () => animsOf(Object.fromEntries(PLACE_TONES.flatMap((tone, i) => [
        [`cw_No${i + 1}`, plateSign(tone, shape('paw', tone))],
        [`hb_No${i + 1}`, plateSign(tone, crown(tone))],
        [`cw_chenghao${i + 1}A`, orbit(tone, 7 - i, true)],
        [`cw_chenghao${i + 1}B`, orbit(tone, 7 - i, false)],
    ]))),
    animAliases: Object.fromEntries(PLACE_TONES.flatMap((_, i) => ['A', 'B'].map(half => [`hb_chenghao${i + 1}${half}`, `cw_chenghao${i + 1}${half}`]))),
} satisfies Art;
