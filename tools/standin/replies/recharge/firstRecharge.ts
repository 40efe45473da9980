import { ATTR, FIRST_CHARGE_ACTIVITIES, STACKABLECHARGE_GIFT } from '#game';
import { announce, sendActivityProgress } from '../../game/announcements';
import type { Connection } from '../../game/Connection';
import { giftOf } from '../../game/items';
import { onPurchase } from '../../game/payment';
import { attr } from '../../game/role';
import { roleState } from '../../game/state';

/** What each activity asks for, in hundredths; its gift is paid on so many days. */
const SUMS = [99, 1499];
const DAYS = 3;

/** By activity: the day on which its sum was reached, and a bit for each award taken. */
const reached = roleState('firstRecharge', () => ({}) as Record<number, { day: number; taken: number }>);
const daysOf = (c: Connection, type: number) => (reached(c)[type] ? c.store.clock.day - reached(c)[type].day + 1 : 0);

FIRST_CHARGE_ACTIVITIES.forEach((type, i) => {
    const gift = () => giftOf(STACKABLECHARGE_GIFT[type]!);
    announce(type, {
        steps: Array.from({ length: DAYS }, (_, day) => ({ target: [SUMS[i], day + 1], award: [] })),
        progress: c => ({ value: [attr(c, ATTR.totalRecharge), daysOf(c, type)], taken: reached(c)[type]?.taken ?? 0 }),
        claim(c, step) {
            const state = reached(c)[type];
            if (!state || step >= Math.min(DAYS, daysOf(c, type)) || state.taken & (1 << step)) return [];
            state.taken |= 1 << step;
            return [gift()[step]];
        },
    });
    onPurchase(c => {
        if (attr(c, ATTR.totalRecharge) >= SUMS[i]) reached(c)[type] ??= { day: c.store.clock.day, taken: 0 };
        sendActivityProgress(c, type);
    });
});
