// On which days an event runs. `announce` and `shopRule` take a season as `days`.
import { DAY_SECONDS } from '#game';
import type { Realm } from './Realm';

/** Its first and last day, as days of the server, whether today is one of them or not; nothing where it has none. */
export type Season = (r: Realm) => readonly [first: number, last: number] | undefined;

/** From a day of the server to another, both included; the opening day is 1. */
export const sinceOpening =
    (first: number, last: number): Season =>
    () => [first, last];

/** The same, counted from the day on which the servers merged. */
export const sinceMerge =
    (first: number, last: number): Season =>
    ({ store: { clock } }) => {
        const before = clock.day - clock.mergeDay;
        return clock.mergeDay ? [before + first, before + last] : undefined;
    };

/** A season of one day, which begins anew each day. */
export const today: Season = ({ store: { clock } }) => [clock.day, clock.day];

/** One of several events that take turns by the week, from Monday to Sunday: `inTurn(0, 2)` is the first of two. */
export const inTurn =
    (turn: number, of: number): Season =>
    ({ store: { clock } }) => {
        const monday = clock.day - clock.weekday + 1 + 7 * ((((turn - clock.week) % of) + of) % of);
        return [monday, monday + 6];
    };

export function isInSeason(r: Realm, days: Season | undefined): boolean {
    const season = days?.(r),
        { day } = r.store.clock;
    return !days || (!!season && day >= season[0] && day <= season[1]);
}

/** When it begins and ends, in seconds. */
export function timesOfSeason(r: Realm, days: Season): [start: number, end: number] {
    const [first, last] = days(r) ?? [0, 0],
        { day, midnight } = r.store.clock;
    return [midnight + (first - day - 1) * DAY_SECONDS, midnight + (last - day) * DAY_SECONDS];
}
