import { ACTIVITY, ATTR, FIRST_CHARGE_ACTIVITIES, STACKABLECHARGE_GIFT } from '#game';
import { announce, goalOf, runs } from '../../game/announcements';
import type { Connection } from '../../game/Connection';
import { giftOf, type Amount } from '../../game/items';
import { onPurchase } from '../../game/payment';
import { attr } from '../../game/role';
import { inTurn, type Season } from '../../game/seasons';
import { roleState } from '../../game/state';

interface SumOffer {
    /** In hundredths. */
    sum: number;
    /** One award for each day from the one on which the sum was reached. */
    awards: () => readonly Amount[];
    /** The sum begins anew with each season; without one, all counts that was ever recharged. */
    season?: Season;
}

/** By activity: the day on which its sum was reached, and a bit for each award taken. */
const reached = roleState('firstRecharge', () => ({}) as Record<number, { day: number; taken: number }>);

function paysOverDays(type: number, { sum, awards, season }: SumOffer): void {
    const days = 3,
        amount = (c: Connection) => (season ? goalOf(c, type).count : attr(c, ATTR.totalRecharge));
    const stateOf = (c: Connection) => {
        const state = reached(c)[type];
        return season && state && state.day < season(c)![0] ? undefined : state;
    };
    const daysOf = (c: Connection) => (stateOf(c) ? c.store.clock.day - stateOf(c)!.day + 1 : 0);
    announce(type, {
        name: season ? '儲值贈禮' : '首次儲值',
        days: season,
        // The awards of days that were still to come are owed, too.
        owed: c => (stateOf(c) ? awards().filter((_, i) => i < days && !(stateOf(c)!.taken & (1 << i))) : []),
        steps: () => awards().map((award, day) => ({ target: [sum, day + 1, season ? 7 : 0], award: [award] })),
        progress: c => ({ value: [amount(c), daysOf(c), 7], taken: stateOf(c)?.taken ?? 0 }),
        claim(c, step) {
            const state = stateOf(c);
            if (!state || step >= Math.min(days, daysOf(c)) || state.taken & (1 << step)) return [];
            state.taken |= 1 << step;
            return [awards()[step]];
        },
    });
    onPurchase((c, _pkg, _count, paid) => {
        if (!runs(c, type)) return;
        if (season) goalOf(c, type).count += paid;
        if (amount(c) >= sum && !stateOf(c)) reached(c)[type] = { day: c.store.clock.day, taken: 0 };
    });
}

FIRST_CHARGE_ACTIVITIES.forEach((type, i) => paysOverDays(type, { sum: [99, 2999][i], awards: () => giftOf(STACKABLECHARGE_GIFT[type]!) }));

const WEEK_GIFTS = [
    { type: ACTIVITY.weekGift, sum: 1999, gift: 7242104 },
    { type: ACTIVITY.higherWeekGift, sum: 4999, gift: 7242105 },
];
for (const { type, sum, gift } of WEEK_GIFTS) paysOverDays(type, { sum, awards: () => giftOf(gift), season: inTurn(0, 1) });
