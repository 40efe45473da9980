import { GetTime } from '#core';

const accepted = new WeakMap<object, Map<string, number>>();

/** Lets a press on a control through when the last one that got through lies at least so many ms back. */
export function CheckClickDT(control: object, ms: number, key = ''): boolean {
    let times = accepted.get(control);
    if (!times) accepted.set(control, (times = new Map()));
    const now = GetTime(),
        last = times.get(key);
    if (last !== undefined && now - last < ms) return false;
    times.set(key, now);
    return true;
}
