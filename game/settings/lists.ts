type Key = string | number;
type Values = { [key: Key]: any };

/** Sorts in place; only a comparison result of exactly 1 swaps two entries. */
export function ArrSafeSort<T>(list: T[], compare: (a: T, b: T) => number): void {
    for (let i = 0; i < list.length; i++) {
        for (let j = i + 1; j < list.length; j++) {
            if (compare(list[i], list[j]) === 1) [list[i], list[j]] = [list[j], list[i]];
        }
    }
}

/**
 * Index of an entry in a sorted list, -1 when it isn't there.
 * @param compare above 0 when the entry sought lies before the one given, below 0 when behind, 0 when this is it
 */
export function binarySearch<T>(
    list: readonly T[],
    compare: (entry: T, index: number, list: readonly T[]) => number,
    low = 0,
    high = list.length - 1,
): number | undefined {
    if (!list.length) return undefined;
    while (low <= high) {
        const at = (low + high) >> 1,
            way = compare(list[at], at, list);
        if (!way) return at;
        if (way > 0) high = at - 1;
        else low = at + 1;
    }
    return -1;
}

/** Cuts a list into rows of so many; the last may be shorter. */
export function FormatArray<T>(list: readonly T[] | null | undefined, size: number): T[][] | undefined {
    if (!list?.length || size < 1) return undefined;
    const rows: T[][] = [];
    for (let i = 0; i < list.length; i += size) rows.push(list.slice(i, i + size));
    return rows;
}

/** The values of a map in the order of its keys. */
export function ConvObjToArr<T>(map: { [key: Key]: T } | null | undefined): T[] {
    return map ? Object.values(map) : [];
}

export function ConvObjKyeToArr(map: object | null | undefined): string[] {
    return map ? Object.keys(map) : [];
}

/** Removes the entries that hold nothing, in place; 0 stays. */
export function ReduceArr<T>(list: T[]): T[] {
    let n = 0;
    for (const it of list) if (it || (it as unknown) === 0) list[n++] = it;
    list.length = n;
    return list;
}

export function InitArr<T>(count: number, value: T): T[] {
    return Array<T>(count).fill(value);
}

/** Adds the values of one map into another and returns that one, or the one that there is. */
export function ConcatObj<T extends Values>(from: T, into: T | null | undefined): T;
export function ConcatObj<T extends Values>(from: T | null | undefined, into: T): T;
export function ConcatObj<T extends Values>(from: T | null | undefined, into: T | null | undefined): T | null | undefined;
export function ConcatObj(from: Values | null | undefined, into: Values | null | undefined): Values | null | undefined {
    if (!from || !into) return into ?? from;
    for (const key of Object.keys(from)) into[key] = into[key] ? sum(into[key], from[key], 1) : from[key];
    return into;
}

/** A new map of what the first has more than the second. */
export function SubObj<T extends Values>(a: T | null | undefined, b: T | null | undefined): T {
    if (!a || !b) return a ?? ({} as T);
    const rest: Values = {};
    for (const key of Object.keys(a)) rest[key] = b[key] ? sum(a[key], b[key], -1) : a[key];
    return rest as T;
}

/** Rates are texts such as "2.5%". */
function sum(a: number | string, b: number | string, sign: 1 | -1): number | string {
    if (typeof a === 'number' && typeof b === 'number') return a + sign * b;
    return `${Number((parseFloat(String(a)) + sign * parseFloat(String(b))).toFixed(6))}%`;
}

/** Consecutive numbers, both ends included; empty when the last is before the first. */
export function idsBetween(first: number, last: number): number[] {
    return Array.from({ length: last - first + 1 }, (_, i) => first + i);
}
