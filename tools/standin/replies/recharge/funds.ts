import { ACTIVITY, ATTR, FUND_INVEST_COST, FUND_INVEST_COST2, HALL_FUNDS, ITEM } from '#game';
import { announce } from '../../game/announcements';
import { fund } from '../../game/funds';
import type { Amount } from '../../game/items';
import { onPurchase, packageStock } from '../../game/payment';
import { attr } from '../../game/role';
import { roleState } from '../../game/state';

/** By activity: the day on which the fund was bought, and a bit for each award taken. */
const funds = roleState('funds', () => ({}) as Record<number, { since: number; taken: number }>);

// Funds for premium money, which pay on seven days

const DAILY: [type: number, cost: number][] = [
    [ACTIVITY.investmentFund, FUND_INVEST_COST],
    [ACTIVITY.secondInvestmentFund, FUND_INVEST_COST2],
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
                [type === ACTIVITY.investmentFund ? ITEM.callItem : ITEM.magicStone, 2 + i],
            ],
        ]),
    });

// Packages that pay at levels of the player

const [HALL_FUND, NEXT_HALL_FUND] = HALL_FUNDS,
    EVERY_TEN = [0, 10, 20, 30, 40],
    ALL_TAKEN = 0b111110;

interface LevelFund {
    pkg: number;
    /** The level from which on it is offered. */
    from: number;
    /** The fund pays at these levels from then on, beginning with so much premium money. */
    paysAt: readonly number[];
    first: number;
    /** The bit of the first award: the step that tells the package has one in the hall's funds only. */
    bit?: number;
}

function levelFund(type: number, { pkg, from, paysAt, first, bit = 0 }: LevelFund): void {
    const awards = paysAt.map((_, n): Amount[] => [
        [ITEM.premiumMoney, first + 200 * n],
        [ITEM.giftMoney, 300 + 100 * n],
    ]);
    announce(type, {
        steps: [{ target: [0, pkg, from], award: [] }, ...awards.map((award, n) => ({ target: [from + paysAt[n], 1, from], award }))],
        progress(c) {
            const isWaiting = type === NEXT_HALL_FUND && funds(c)[HALL_FUND]?.taken !== ALL_TAKEN,
                level = isWaiting ? 0 : attr(c, ATTR.level);
            return { value: [level, funds(c)[type] ? 1 : 0, level], taken: funds(c)[type]?.taken ?? 0 };
        },
        claim(c, step) {
            const fund = funds(c)[type],
                mark = 1 << (step - 1 + bit);
            if (!step || !fund || fund.taken & mark || attr(c, ATTR.level) < from + paysAt[step - 1]) return [];
            fund.taken |= mark;
            return awards[step - 1];
        },
    });
    packageStock((c, id) => (id === pkg ? Number(!funds(c)[type]) : undefined));
    onPurchase((c, bought) => {
        if (bought.id === pkg) funds(c)[type] ??= { since: c.store.clock.day, taken: 0 };
    });
}

[500, 503, 504, 505, 501, 506, 507, 508, 509, 510, 511, 512, 513, 514, 515].forEach((type, i) =>
    levelFund(type, { pkg: type, from: 10 + 12 * i, paysAt: [0, 4, 8, 12, 18, 24], first: 800 + 100 * i }),
);

levelFund(HALL_FUND, { pkg: 24001, from: 20, paysAt: EVERY_TEN, first: 500, bit: 1 });
levelFund(NEXT_HALL_FUND, { pkg: 24002, from: 70, paysAt: EVERY_TEN, first: 1000, bit: 1 });
