import { ATTR, getRingGift, MsgAchieve2, RING, s_achieve, type s_achieve_item } from '#game';
import { body, type Connection } from './Connection';
import { hook } from './hooks';
import { giftOf, type Amount } from './items';
import { attr } from './role';
import { roleState } from './state';

/** Of one achievement type: how far the role has come and up to which goal it has claimed, now and in the period before. */
export interface Progress {
    reached: number;
    claimed: number;
    lastReached: number;
    lastClaimed: number;
}

const NONE: Readonly<Progress> = { reached: 0, claimed: 0, lastReached: 0, lastClaimed: 0 };
const MAX_PROGRESS = 2 ** 31 - 1;

export const achievements = roleState('achievements', () => ({}) as Record<number, Progress>);

/** A goal was claimed, or retrieved from the period before; its gift follows. */
export const onGoalClaimed = hook<[goal: s_achieve_item, isRetrieved: boolean]>();

/** So many steps of a type were retrieved from the period before. */
export const onRetrieved = hook<[type: number, steps: number]>();

export function progress(c: Connection, type: number): Readonly<Progress> {
    return achievements(c)[type] ?? NONE;
}

export function sendProgress(c: Connection, types: number[]): void {
    if (!types.length) return;
    c.send(
        MsgAchieve2,
        0,
        body(w => {
            w.pushUint16(types.length);
            for (const type of types) {
                const { claimed, reached, lastClaimed, lastReached } = progress(c, type);
                for (const value of [type, claimed, Math.min(reached, MAX_PROGRESS), lastClaimed, lastReached]) w.pushInt32(value);
            }
        }),
    );
}

/** Changes a type's progress and tells the client. Features report deeds instead: see `did`. */
export function setProgress(c: Connection, type: number, change: Partial<Progress>): void {
    achievements(c)[type] = { ...progress(c, type), ...change };
    sendProgress(c, [type]);
}

/** Goals that begin anew, as those of a daily event. */
export function renewGoals(c: Connection, types: number[]): void {
    for (const type of types) delete achievements(c)[type];
    sendProgress(c, types);
}

/** The goals of a type, rising. */
export function goalsOf(type: number): s_achieve_item[] {
    return s_achieve.Ins.QueryByAchieveType(type).map(row => s_achieve.Ins.CacheNew(row)!);
}

export function isRing(goal: s_achieve_item): boolean {
    return Object.values<number>(RING).includes(goal.TypeID);
}

export function giftOfGoal(c: Connection, goal: s_achieve_item): number {
    return isRing(goal) ? getRingGift(goal.TypeID, goal.GiftID, attr(c, ATTR.ringGiftGrade)) : goal.GiftID;
}

/** Claims all goals of a type that are reached, and returns what they hold. */
export function takeGoals(c: Connection, type: number): Amount[] {
    const { reached, claimed } = progress(c, type),
        goals = goalsOf(type).filter(goal => goal.GoalVal > claimed && goal.GoalVal <= reached);
    if (goals.length) setProgress(c, type, { claimed: goals.at(-1)!.GoalVal });
    return goals.flatMap(goal => giftOf(giftOfGoal(c, goal)));
}
