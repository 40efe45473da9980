import { progress, setProgress } from './achievements';
import type { Connection } from './Connection';
import { atNewDay, beforeLogin, forVeteran, ORDER } from './hooks';
import { onPurchase } from './payment';

const goals: { type: () => number; isDue: (c: Connection) => boolean }[] = [];

/**
 * A gift that can be claimed once a day while its card or offer runs: the goal of an achievement type in one of the daily categories.
 * @param type a function where a table says it
 */
export function dailyGoal(type: number | (() => number), isDue: (c: Connection) => boolean = () => true): void {
    goals.push({ type: typeof type === 'number' ? () => type : type, isDue });
}

/** Reaches today's goals that have become due. */
export function reachDailyGoals(c: Connection): void {
    for (const { type, isDue } of goals) if (isDue(c) && !progress(c, type()).reached) setProgress(c, type(), { reached: 1 });
}

beforeLogin(reachDailyGoals, ORDER.last + 1);
atNewDay(reachDailyGoals, ORDER.last);
forVeteran(reachDailyGoals, ORDER.last + 1);
onPurchase(reachDailyGoals, ORDER.last);
