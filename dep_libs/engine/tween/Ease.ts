import { reportOnce } from '../base/report';

/** From the part of the time that has passed, 0 to 1, to the part of the way. */
export type EaseFunction = (t: number) => number;

const powIn =
    (power: number): EaseFunction =>
    t =>
        t ** power;

/** Goes past the end by the overshoot and comes back. */
const backOut =
    (overshoot: number): EaseFunction =>
    t =>
        (t - 1) ** 2 * ((overshoot + 1) * (t - 1) + overshoot) + 1;

const named = {
    linear: (t: number) => t,
    quadIn: (t: number) => t * t,
    quadOut: (t: number) => t * (2 - t),
    quadInOut: (t: number) => (t < 0.5 ? 2 * t * t : 1 - 2 * (1 - t) ** 2),
    sineIn: (t: number) => 1 - Math.cos((t * Math.PI) / 2),
    sineOut: (t: number) => Math.sin((t * Math.PI) / 2),
    sineInOut: (t: number) => (1 - Math.cos(t * Math.PI)) / 2,
} satisfies Record<string, EaseFunction>;

/** The curves that skins may name, and those that take a number. */
export const Ease = { ...named, powIn, backOut };

export type EaseName = keyof typeof named;

/** A curve as code or a skin gives it; an unknown name is reported and moves evenly. */
export function findEase(ease: EaseFunction | string | null | undefined): EaseFunction {
    if (typeof ease === 'function') return ease;
    if (!ease) return named.linear;
    if (Object.hasOwn(named, ease)) return named[ease as EaseName];
    reportOnce(`Unknown ease "${ease}".`);
    return named.linear;
}
