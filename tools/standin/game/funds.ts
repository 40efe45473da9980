// Funds: paid once with premium money, they pay back a step a day.
import { ITEM } from '#game';
import { announce, goalOf } from './announcements';
import { pay, type Amount } from './items';
import type { Season } from './seasons';

interface Fund {
    price: number;
    /** The days on which it pays; the day of the purchase is 1. */
    steps: readonly (readonly [day: number, award: readonly Amount[]])[];
    days?: Season;
}

/** Announces a fund. */
export function fund(type: number, { price, steps, days }: Fund): void {
    announce(type, {
        days,
        // The payments of days that were still to come are owed, too.
        owed(c) {
            const { count: bought, taken } = goalOf(c, type);
            return bought ? steps.flatMap(([, award], i) => (taken & (1 << i) ? [] : award)) : [];
        },
        steps: steps.map(([day, award]) => ({ target: [1, day], award })),
        // The count of a fund is the day of the purchase.
        counts: c => {
            const { count: bought } = goalOf(c, type);
            return bought ? [1, c.store.clock.day - bought + 1] : [0, 0];
        },
        buy(c) {
            if (!goalOf(c, type).count && pay(c, [[ITEM.premiumMoney, price]])) goalOf(c, type).count = c.store.clock.day;
        },
    });
}
