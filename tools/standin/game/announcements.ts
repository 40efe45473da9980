// The activities that the server announces, with their steps and the role's progress.
import { ActivityContent, ActivityStep, DAY_SECONDS, GoodItemInfo, MsgCard2 } from '#game';
import type { Connection } from './Connection';
import type { Amount } from './items';

export interface Announced {
    /** Each with up to three targets, one for each counter, and its award. */
    steps?: { target: number | readonly number[]; award: readonly Amount[] }[];
    /** How the client learns which steps are claimed: from the bits of `taken`, or, with another kind than 2 and 3, from the counters. */
    kind?: number;
    /** When it began and ends, where that matters; else it is said to begin now and to run on. */
    start?: (c: Connection) => number;
    end?: (c: Connection) => number;
    /** The gift on show. */
    gift?: (c: Connection) => number;
    /** Claims the step with this index. What it returns is paid, together with other steps claimed at once; then the progress is sent. */
    claim?: (c: Connection, step: number) => readonly Amount[] | void;
    /** Up to three counters; `taken` has a bit for each step that is claimed. */
    progress?: (c: Connection) => { value: number | readonly number[]; taken: number };
    /** Answers `CreateActivityBuyReq`; the progress is sent afterwards. */
    buy?: (c: Connection) => void;
}

/** The server tells which steps are claimed. */
const CLAIMS_TOLD = 2;
/** They never end: each is said to run for so many seconds more. */
const RUNS_FOR = 30 * DAY_SECONDS;

export const announced = new Map<number, Announced>();

const threeOf = (values: number | readonly number[]) => Object.assign([0, 0, 0], typeof values === 'number' ? [values] : values);

/** Has an activity run for every role. */
export function announce(type: number, activity: Announced = {}): void {
    announced.set(type, activity);
}

export function sendActivityContent(c: Connection, type: number): void {
    const activity = announced.get(type);
    if (!activity) return;
    const steps = (activity.steps ?? []).map(({ target, award }, i) =>
        ActivityStep.of({
            id: 1000 * type + i,
            getType: activity.kind ?? CLAIMS_TOLD,
            maxPrg: threeOf(target),
            items: award.map(([idItemType, unItemAmount]) => GoodItemInfo.of({ idItemType, unItemAmount })),
        }),
    );
    const startTime = activity.start?.(c) ?? c.now,
        endTime = activity.end?.(c) ?? c.now + RUNS_FOR;
    c.send(
        MsgCard2,
        46,
        ActivityContent.of({
            type,
            startTime,
            totalTime: endTime - startTime,
            endTime,
            giftId: activity.gift?.(c) ?? 0,
            steps,
        }),
    );
}

export function sendActivityProgress(c: Connection, type: number): void {
    if (!announced.has(type)) return;
    const { value = 0, taken = 0 } = announced.get(type)!.progress?.(c) ?? {};
    c.send(MsgCard2, 43, type, 1000 * type, threeOf(value), taken, 0, c.now);
}
