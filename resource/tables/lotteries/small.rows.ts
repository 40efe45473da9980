// Small draws: the cards of the weekly war, the lucky turntable, the treasure draw, the wheels of the holy beasts and the group lottery.
import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, itemRow, rankAwards, shopGood, type Prize, type Rows } from '../rows';

/** What each of the five treasure draws may bring beside the rest. */
const TREASURES: Prize[] = [
    [ITEM.soulPosOpenCostItem, 10],
    [ITEM.magicStone, 20],
    [60505, 5],
    [ITEM.rebirthItem, 5],
    [ITEM.highGodPill, 20],
];
/** Draws of a day with a gift. */
const DRAWS = [10, 30, 50, 100, 200, 500];
const PLACES: [last: number, gift: number, least: number][] = [
    [1, 7291021, 300],
    [3, 7291022, 200],
    [10, 7291023, 100],
    [50, 7291024, 50],
];
/** What the points of the treasure wheel buy. */
const WHEEL_GOODS: [title: string, price: number, ...Prize][] = [
    ['召喚令', 20, ITEM.callItem, 1],
    ['招募券', 10, ITEM.recruitTicket, 1],
    ['神星石', 5, ITEM.godStarStone, 10],
    ['綁定元寶', 8, ITEM.giftMoney, 100],
    ['聖獸籤', 30, ITEM.beastTicket, 1],
    ['聖獸金籤', 80, ITEM.rareBeastTicket, 1],
];
/** Which set of awards counts depends on the server's age. */
const SETS = [0, 1, 2, 3];

export default {
    s_item_type: [
        itemRow(52010, '聖獸籤', 4, 50, '使用後轉動聖獸轉盤，四份獎勵必得其一。'),
        itemRow(52011, '聖獸金籤', 5, 50, '使用後轉動珍稀聖獸轉盤，四份獎勵必得其一。'),
    ],
    s_gift: [
        // The daily gift beside the turntable brings its key.
        ...giftRows(1046, [ITEM.luckyKey, 1]),
        // What lies under the cards, with the weight of each.
        ...giftRows(
            7290001,
            [ITEM.giftMoney, 200, 16],
            [ITEM.enhanceStone, 30, 20],
            [ITEM.callItem, 2, 14],
            [60503, 5, 10],
            [ITEM.godStarStone, 20, 16],
            [ITEM.money, 200000, 20],
            [ITEM.premiumMoney, 300, 4],
        ),
        ...TREASURES.flatMap(([item, count], i) =>
            giftRows(
                7291001 + i,
                [ITEM.premiumMoney, 888, 1],
                [ITEM.callItem, 2, 8],
                [ITEM.beastTicket, 1, 10],
                [item, count, 25],
                [ITEM.firstPetChip, 1, 12],
                [ITEM.godStarStone, 10, 26],
                [ITEM.money, 100000, 30],
            ),
        ),
        ...DRAWS.flatMap((_, i) =>
            giftRows(
                7291011 + i,
                i < 4 ? [ITEM.recruitTicket, 1 + i] : [ITEM.rareBeastTicket, 1],
                [ITEM.godStarStone, 20 + 20 * i],
                [ITEM.money, 100000 * (i + 1)],
            ),
        ),
        ...PLACES.flatMap(([, id], i) =>
            giftRows(id, [ITEM.giftMoney, 2000 - 500 * i], [ITEM.recruitTicket, 10 - 2 * i], [ITEM.godStarStone, 100 - 20 * i]),
        ),
        // The treasure wheel, from the top on
        ...giftRows(
            7292001,
            ...[12001000, 14100101, 80, 2005007, 102, 2002008, 2000004, 13001000, 115, 2001007, 550, 2005004].map((item, i): Prize => [
                item,
                item === ITEM.giftMoney ? 100 : 1,
                [0, 2, 9].includes(i) ? 2 : 10,
            ]),
        ),
        ...WHEEL_GOODS.flatMap(([, , item, count], i) => giftRows(7292011 + i, [item, count])),
        // The stages of the recharge box
        ...giftRows(7291061, [ITEM.giftMoney, 600], [ITEM.callItem, 2], [ITEM.godStarStone, 20]),
        ...giftRows(7291062, [ITEM.giftMoney, 6800], [ITEM.recruitTicket, 10], [ITEM.godStarStone, 100], [ITEM.money, 1000000]),
        // The grand prizes of the group lottery, then what the stages of each round pay.
        ...[0, 1, 2].flatMap(i => giftRows(7291031 + i, [ITEM.premiumMoney, 1000 + 500 * i], [ITEM.recruitTicket, 10 + 5 * i])),
        ...[0, 1, 2].flatMap(round =>
            [0, 1, 2].flatMap(stage =>
                giftRows(
                    7291041 + 3 * round + stage,
                    [ITEM.giftMoney, 50 * (stage + 1)],
                    [[ITEM.callItem, ITEM.godStarStone, ITEM.recruitTicket][round], [1, 10, 1][round] * (stage + 1)],
                ),
            ),
        ),
    ],
    s_shop: WHEEL_GOODS.map(([title, price], i) => shopGood(196001 + i, title, 7292011 + i, 10, [[ITEM.treasureWheelPoints, price]])),
    s_achieve: TREASURES.flatMap((_, kind) =>
        DRAWS.map((draws, i) => ({
            id: 1590101 + 10 * kind + i,
            AchieveType: GOAL.treasureDraws + kind,
            GoalVal: draws,
            TypeID: GOAL_CATEGORY.treasureDraws,
            GiftID: 7291011 + i,
            DescInfoID: 77291006,
            activeExp: 0,
        })),
    ),
    s_pk_daypos_award: TREASURES.flatMap((_, kind) => SETS.flatMap(set => rankAwards(151 + kind, PLACES, set))),
} satisfies Rows;
