import type { DisplayObject } from '#engine';

export function IsObjectEmpty(map: object | null | undefined): boolean {
    for (const key in map) if (Object.hasOwn(map, key)) return false;
    return true;
}

/** Replaces the content of dst by src[begin] up to src[end - 1]. */
export function CopyArray<T>(src: readonly T[] | null | undefined, dst: T[] | null | undefined, begin = 0, end = src?.length ?? 0): void {
    if (!src || !dst) return;
    const part = src.slice(begin, Math.max(begin, end));
    dst.length = 0;
    for (const it of part) dst.push(it);
}

/** Removes every key and keeps the object, which others may hold. */
export function ClearObject(map: Record<string | number, any> | null | undefined): void {
    for (const key in map) delete map[key];
}

/** Empties the list in place. */
export function ClearArr(list: unknown[] | null | undefined): void {
    if (list) list.length = 0;
}

/** Removes the empty entries in place. */
export function ClearArrNull(list: unknown[]): void {
    let n = 0;
    for (const it of list) if (it != null) list[n++] = it;
    list.length = n;
}

/** Takes every listener off a display object, the last registered first. */
export function ClearEvtLsn(object: DisplayObject): void {
    for (const r of object.eventListeners().reverse()) object.removeEventListener(r.type, r.listener, r.context, r.useCapture);
}
