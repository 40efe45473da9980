import { ATTR, FUND_INVEST_COST, FUND_INVEST_COST2, ITEM } from '#game';
import { announce, sendActivityProgress } from '../../game/announcements';
import type { Connection } from '../../game/Connection';
import { fund } from '../../game/funds';
import type { Amount } from '../../game/items';
import { onPurchase } from '../../game/payment';
import { attr } from '../../game/role';
import { roleState } from '../../game/state';

/** By activity: the day on which the fund was bought, and a bit for each award taken. */
const funds = roleState('funds', () => ({}) as Record<number, { since: number; taken: number }>);

function take(c: Connection, type: number, bit: number, award: readonly Amount[]): readonly Amount[] {
    const fund = funds(c)[type];
    if (!fund || fund.taken & (1 << bit)) return [];
    fund.taken |= 1 << bit;
    return award;
}

// Funds for premium money, which pay on seven days

const DAILY: [type: number, cost: number][] = [
    [96, FUND_INVEST_COST],
    [166, FUND_INVEST_COST2],
];
const DAYS = 7;

for (const [type, price] of DAILY)
    fund(type, {
        price,
        steps: Array.from({ length: DAYS }, (_, i) => [
            i + 1,
            [
                [ITEM.premiumMoney, price / 8 + 100 * i],
                [ITEM.giftMoney, 200 + 50 * i],
                [type === 96 ? 50001 : 14400001, 2 + i],
            ],
        ]),
    });

// Packages that pay at levels of the player

const LEVEL_FUNDS = [500, 503, 504, 505, 501, 506, 507, 508, 509, 510, 511, 512, 513, 514, 515];
/** Each is offered so many levels after the one before, and pays at these levels from then on. */
const APART = 12,
    PAYS_AT = [0, 4, 8, 12, 18, 24];

LEVEL_FUNDS.forEach((type, i) => {
    const from = 10 + APART * i,
        awards = PAYS_AT.map((_, n): Amount[] => [
            [ITEM.premiumMoney, 800 + 100 * i + 200 * n],
            [ITEM.giftMoney, 300 + 100 * n],
        ]);
    announce(type, {
        // The first step tells the package, and has no award and no bit.
        steps: [{ target: [0, type, from], award: [] }, ...awards.map((award, n) => ({ target: [from + PAYS_AT[n], 1, from], award }))],
        progress: c => ({ value: [attr(c, ATTR.level), funds(c)[type] ? 1 : 0, attr(c, ATTR.level)], taken: funds(c)[type]?.taken ?? 0 }),
        claim: (c, step) => (step && attr(c, ATTR.level) >= from + PAYS_AT[step - 1] ? take(c, type, step - 1, awards[step - 1]) : []),
    });
    onPurchase((c, pkg) => {
        if (pkg.id !== type) return;
        funds(c)[type] ??= { since: c.store.clock.day, taken: 0 };
        sendActivityProgress(c, type);
    });
});
