import { progress, setProgress } from './achievements';
import type { Connection } from './Connection';
import { atNewDay, beforeLogin, forVeteran, ORDER } from './hooks';
import { onPurchase } from './payment';
import { Registry } from './Registry';

const goals = new Registry<number | (() => number), (c: Connection) => boolean>(type => `The daily goal ${type} is given twice`);

/**
 * A gift that can be claimed once a day while its card or offer runs: the goal of an achievement type in one of the daily categories.
 * @param type a function where a table says it
 */
export function dailyGoal(type: number | (() => number), isDue: (c: Connection) => boolean = () => true): void {
    goals.set(type, isDue);
}

/** Reaches today's goals that have become due. */
function reachDailyGoals(c: Connection): void {
    for (const [type, isDue] of goals) {
        const goal = typeof type === 'number' ? type : type();
        if (isDue(c) && !progress(c, goal).reached) setProgress(c, goal, { reached: 1 });
    }
}

beforeLogin(reachDailyGoals, ORDER.last + 1);
atNewDay(reachDailyGoals, ORDER.last);
forVeteran(reachDailyGoals, ORDER.last + 1);
onPurchase(reachDailyGoals, ORDER.last);
