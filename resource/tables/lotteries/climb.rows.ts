// The climb's floors: what challenges bring, the goals for the score, and what its places earn.
import { GOAL } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, goalRow, range, rankAwards, shopGood, type Amount, type Rows } from '../rows';
const FLOORS = 9;
/** The gifts of a floor stand in this order. */
const OUTCOMES = [
    { currency: 4, stones: 6 }, // a boss beaten
    { currency: 1, stones: 2 }, // lost against him
    { currency: 6, stones: 9 }, // a player beaten
    { currency: 2, stones: 3 }, // lost against him
];
const RARE = [ITEM.soulPosOpenCostItem, ITEM.godStarStone, ITEM.recruitTicket];

const GOALS = [20, 60, 120, 200, 300, 500, 800, 1200];
/** Types of goals by their lists: the first run has one, the second one for each of its weekdays. */
const CHAINS: [category: number, type: number][] = [
    [159, GOAL.climb],
    [1594, GOAL.mondayClimb],
    [1595, GOAL.wednesdayClimb],
    [1596, GOAL.fridayClimb],
    [1597, GOAL.sundayClimb],
];
/** `more`: how much more than the ranking's least score a place needs, in per cent. */
const PLACES: [last: number, gift: number, more: number][] = [
    [1, 6821001, 100],
    [3, 6821002, 60],
    [10, 6821003, 30],
    [50, 6821004, 0],
];
/** Of the day, of the week and of the second run, as the game's constants name them. */
const LEAST = { 174: 700, 175: 2000, 147: 2000 };
const awardsOf = (ranking: keyof typeof LEAST, set?: number) =>
    rankAwards(
        ranking,
        PLACES.map(([last, gift, more]) => [last, gift, (LEAST[ranking] * (100 + more)) / 100]),
        set,
    );
/** The chips of a pet, as many as wake it. */
const PRIZE: Amount = [83000066, 60],
    PRIZE_GIFT = 6821010;

export default {
    s_gift: [
        ...[0, 100].flatMap(run =>
            range(0, FLOORS - 1).flatMap(floor => {
                const first = 6820000 + run + 10 * floor;
                return [
                    ...OUTCOMES.flatMap(({ currency, stones }, i) =>
                        giftRows(
                            first + i,
                            [ITEM.climbShopCurrency, currency * (1 + Math.floor(floor / 3))],
                            [ITEM.enhanceStone, stones + floor],
                            [ITEM.giftMoney, 5 * stones],
                        ),
                    ),
                    ...giftRows(first + OUTCOMES.length, [RARE[Math.floor(floor / 3)], 1]),
                ];
            }),
        ),
        ...GOALS.flatMap((_, i) => giftRows(6821020 + i, [ITEM.giftMoney, 50 * (i + 1)], [ITEM.climbShopCurrency, 10 * (i + 1)])),
        ...PLACES.flatMap(([, id], i) =>
            giftRows(id, [ITEM.giftMoney, 1200 - 300 * i], [ITEM.climbShopCurrency, 200 - 50 * i], [ITEM.godStarStone, 20 - 5 * i]),
        ),
        ...giftRows(PRIZE_GIFT, PRIZE),
    ],
    s_achieve: CHAINS.flatMap(([category, type]) =>
        GOALS.map((score, i) =>
            goalRow(category, 901 + i, { AchieveType: type, GoalVal: score, GiftID: 6821020 + i, DescInfoID: 901590001 + i }),
        ),
    ),
    s_pk_daypos_award: [...awardsOf(174), ...awardsOf(175), ...range(1, 7).flatMap(weekday => awardsOf(147, weekday))],
    s_shop: [shopGood(147001, '星軌賢者', PRIZE_GIFT, 1, [[ITEM.climbShopCurrency, 1200]])],
} satisfies Rows;
