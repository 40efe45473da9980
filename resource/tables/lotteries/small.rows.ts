// Small draws: the cards of the weekly war, the lucky turntable, the treasure draw, the wheels of the holy beasts and the group lottery.
import { giftRows, itemRow, rankAwards, shopGood, type Prize, type Rows } from '../rows';

const [PREMIUM, MONEY, PREMIUM_BOUND, RECRUIT, HERO, SPAR] = [100, 101, 102, 50001, 127, 919];
const [BEAST_TICKET, RARE_BEAST_TICKET, CONTRACT_FRAGMENT] = [52010, 52011, 12002000];

/** The category of the goals for their draws. */
const TREASURE_GOALS = 1598;
/** What each of the five treasure draws may bring beside the rest. */
const TREASURES: Prize[] = [
    [913, 10],
    [14400001, 20],
    [60505, 5],
    [64, 5],
    [90008, 20],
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
    ['召喚令', 20, RECRUIT, 1],
    ['招募券', 10, HERO, 1],
    ['神星石', 5, SPAR, 10],
    ['綁定元寶', 8, PREMIUM_BOUND, 100],
    ['聖獸籤', 30, BEAST_TICKET, 1],
    ['聖獸金籤', 80, RARE_BEAST_TICKET, 1],
];
const WHEEL_POINTS = 121;
/** Which set of awards counts depends on the server's age. */
const SETS = [0, 1, 2, 3];

export default {
    s_item_type: [
        itemRow(52010, '聖獸籤', 4, 50, '使用後轉動聖獸轉盤，四份獎勵必得其一。'),
        itemRow(52011, '聖獸金籤', 5, 50, '使用後轉動珍稀聖獸轉盤，四份獎勵必得其一。'),
    ],
    s_gift: [
        // The daily gift beside the turntable brings its key.
        ...giftRows(1046, [11, 1]),
        // What lies under the cards, with the weight of each.
        ...giftRows(
            7290001,
            [PREMIUM_BOUND, 200, 16],
            [14400000, 30, 20],
            [RECRUIT, 2, 14],
            [60503, 5, 10],
            [SPAR, 20, 16],
            [MONEY, 200000, 20],
            [PREMIUM, 300, 4],
        ),
        ...TREASURES.flatMap(([item, count], i) =>
            giftRows(
                7291001 + i,
                [PREMIUM, 888, 1],
                [RECRUIT, 2, 8],
                [BEAST_TICKET, 1, 10],
                [item, count, 25],
                [CONTRACT_FRAGMENT, 1, 12],
                [SPAR, 10, 26],
                [MONEY, 100000, 30],
            ),
        ),
        ...DRAWS.flatMap((_, i) =>
            giftRows(7291011 + i, i < 4 ? [HERO, 1 + i] : [RARE_BEAST_TICKET, 1], [SPAR, 20 + 20 * i], [MONEY, 100000 * (i + 1)]),
        ),
        ...PLACES.flatMap(([, id], i) => giftRows(id, [PREMIUM_BOUND, 2000 - 500 * i], [HERO, 10 - 2 * i], [SPAR, 100 - 20 * i])),
        // The treasure wheel, from the top on
        ...giftRows(
            7292001,
            ...[12001000, 14100101, 80, 2005007, 102, 2002008, 2000004, 13001000, 115, 2001007, 550, 2005004].map((item, i): Prize => [
                item,
                item === PREMIUM_BOUND ? 100 : 1,
                [0, 2, 9].includes(i) ? 2 : 10,
            ]),
        ),
        ...WHEEL_GOODS.flatMap(([, , item, count], i) => giftRows(7292011 + i, [item, count])),
        // The stages of the recharge box
        ...giftRows(7291061, [PREMIUM_BOUND, 600], [RECRUIT, 2], [SPAR, 20]),
        ...giftRows(7291062, [PREMIUM_BOUND, 6800], [HERO, 10], [SPAR, 100], [MONEY, 1000000]),
        // The grand prizes of the group lottery, then what the stages of each round pay.
        ...[0, 1, 2].flatMap(i => giftRows(7291031 + i, [PREMIUM, 1000 + 500 * i], [HERO, 10 + 5 * i])),
        ...[0, 1, 2].flatMap(round =>
            [0, 1, 2].flatMap(stage =>
                giftRows(
                    7291041 + 3 * round + stage,
                    [PREMIUM_BOUND, 50 * (stage + 1)],
                    [[RECRUIT, SPAR, HERO][round], [1, 10, 1][round] * (stage + 1)],
                ),
            ),
        ),
    ],
    s_shop: WHEEL_GOODS.map(([title, price], i) => shopGood(196001 + i, title, 7292011 + i, 10, [[WHEEL_POINTS, price]])),
    s_achieve: TREASURES.flatMap((_, kind) =>
        DRAWS.map((draws, i) => ({
            id: 1590101 + 10 * kind + i,
            AchieveType: 110091 + kind,
            GoalVal: draws,
            TypeID: TREASURE_GOALS,
            GiftID: 7291011 + i,
            DescInfoID: 77291006,
            activeExp: 0,
        })),
    ),
    s_pk_daypos_award: TREASURES.flatMap((_, kind) => SETS.flatMap(set => rankAwards(151 + kind, PLACES, set))),
} satisfies Rows;
