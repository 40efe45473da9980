import { Flag } from '#game';

/** A red dot: its flag, alone or with the keys to read. */
export type Dot = number | readonly [flag: number, ...keys: number[]];

export const flagOfDot = (dot: Dot): number => (typeof dot === 'number' ? dot : dot[0]);

export function anyDotLit(dots: readonly Dot[]): boolean {
    return dots.some(dot => !!(typeof dot === 'number' ? Flag.Get(dot) : Flag.Get(...(dot as [number, ...number[]]))));
}
