/** Makes a type read-only, with all that it contains. */
export type Fixed<T> = T extends (...args: never[]) => unknown ? T : T extends object ? { readonly [K in keyof T]: Fixed<T[K]> } : T;

/** Values by a whole number: a level, a day, a quality, an activity type ... A missing entry reads as undefined. */
export type ByNum<T> = Readonly<Record<number, T>>;

export interface XY {
    readonly x: number;
    readonly y: number;
}

/** Types a record or list of constants read-only, without losing what it holds. */
export function fixed<T extends object>(value: T): Fixed<T> {
    return value as Fixed<T>;
}

/** Entry of a price or time list: an index outside the list takes its first or last entry. */
export function entryAt<T>(list: readonly T[], index: number): T {
    return list[Math.max(0, Math.min(Math.trunc(index) || 0, list.length - 1))];
}
