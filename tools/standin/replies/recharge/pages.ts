import { CONTAIN_ALL_DAILY_GIFTS, GOAL, RECHARGE_PAGE_GROUPS } from '#game';
import { dailyGoal } from '../../game/dailyGoals';
import { sellPackages, soldWith } from '../../game/packageSales';

/** The gift of an activity on a page; the package has the activity's number. */
const GIFTS = 7241000;

/** Activities of each page, how often each package is sold, and in how many days. */
const PAGES: Record<keyof typeof RECHARGE_PAGE_GROUPS, [first: number, times: number, days: number]> = {
    daily: [621, 3, 1],
    weekly: [641, 2, 7],
    monthly: [661, 1, 30],
    material: [651, 3, 7],
};

for (const [first, times, days] of Object.values(PAGES))
    for (const type of [first, first + 1, first + 2]) sellPackages(type, { steps: Array(times).fill([type, GIFTS + type]), days });

const [daily] = PAGES.daily;
soldWith([...new Set(Object.values(CONTAIN_ALL_DAILY_GIFTS))], [daily, daily + 1, daily + 2]);

for (const type of [GOAL.dailyRechargePageGift, GOAL.monthlyRechargePageGift]) dailyGoal(type);
