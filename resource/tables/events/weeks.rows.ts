// The steps of the activities that run by the week, and what their rankings earn.
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, GREAT_RANKING_GIFTS, range, rankAwards, type Amount, type Rows } from '../rows';

const steps: unknown[][] = [],
    gifts: unknown[][] = [];
let lastGift = 7271000;

/** @param award of the nth step */
function activity(type: number, needs: readonly number[], award: (n: number) => Amount[]): void {
    needs.forEach((need, i) => {
        const gift = ++lastGift;
        steps.push([100 * type + i + 1, type, i + 1, need, gift]);
        gifts.push(...giftRows(gift, ...award(i + 1)));
    });
}

for (const [i, type] of [1, 2, 3].entries())
    activity(type, [500, 2000, 5000, 10000, 20000, 50000], n => [
        [[ITEM.recruitTicket, ITEM.callItem, ITEM.enhanceStone][i], (i === 2 ? 40 : 2) * n],
        [ITEM.giftMoney, 60 * n],
        [ITEM.money, 50000 * n],
    ]);
// Lamps: the same stage comes again, richer each time.
for (const type of [11, 12, 13, 46])
    activity(type, range(1, 6).fill(5), n => [
        [ITEM.callItem, 2 * n],
        [ITEM.enhanceStone, 30 * n],
        [ITEM.giftMoney, 80 * n],
    ]);
for (const type of range(21, 24))
    activity(type, [10, 30, 60, 100, 200, 300, 500], n => [
        [ITEM.recruitTicket, n],
        [ITEM.callItem, Math.ceil(n / 2)],
        [ITEM.money, 40000 * n],
    ]);
activity(41, [1, 3, 5, 10, 15], n => [
    [ITEM.materialBox, n],
    [ITEM.enhanceStone, 20 * n],
    [ITEM.giftMoney, 40 * n],
]);
for (const type of range(51, 54))
    activity(type, [3, 8, 15, 25, 40], n => [
        [ITEM.materialBox, n],
        [ITEM.premiumMoney, 20 * n],
        [ITEM.money, 40000 * n],
    ]);

/** Last places and the least counts of the brackets. */
const places = (least: number[]) => [1, 3, 10, 20, 50, 100].map((last, i) => [last, GREAT_RANKING_GIFTS + i, least[i]] as const);

export default {
    s_week_activity_order: steps,
    s_gift: gifts,
    s_pk_daypos_award: [
        ...range(204, 207).flatMap(type => rankAwards(type, places([300, 200, 120, 80, 40, 10]))),
        ...range(212, 215).flatMap(type => rankAwards(type, places([40, 30, 20, 15, 10, 3]))),
    ],
} satisfies Rows;
