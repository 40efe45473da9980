import { goalRow, itemRow, rankAwards, type Prize, type Rows } from '../rows';

const [PREMIUM_BOUND, MONEY] = [102, 101];
/** Whatever lies in these gifts has a weight. */
const gift = (id: number, prizes: Prize[]) => prizes.map(([item, count, weight = 1]) => [id, item, count, weight]);

/** What the places of the wheel give, with their pictures there. */
const WHEEL: [shown: number, name: string, ...Prize][] = [
    [35008, '獸魂', 33, 10, 12],
    [35009, '羽靈', 32, 10, 12],
    [35010, '刃魄', 34, 10, 12],
    [35011, '玉髓', 35, 10, 12],
    [35012, '印砂', 37, 10, 10],
    [35013, '旗穗', 38, 10, 10],
    [35020, '綁定元寶', 102, 500, 2],
    [35014, '甲片', 39, 10, 8],
    [35015, '書頁', 40, 10, 8],
    [35016, '瑤池花', 41, 10, 6],
    [35017, '霓裳扇', 43, 10, 5],
    [35018, '冰弦', 42, 10, 5],
    [35019, '劍穗', 44, 10, 5],
    [35021, '中級技魂書', 91, 1, 1],
];
/** One for each box. */
const BOXES: Prize[] = [
    [127, 5],
    [50001, 3],
    [PREMIUM_BOUND, 888],
    [60508, 10],
    [919, 50],
    [913, 20],
    [14400000, 100],
    [14400001, 30],
    [90008, 30],
    [MONEY, 500000],
];

/** What the best of a day earn, by their last place; the first must have drawn thirty times. */
const PLACES: [last: number, gift: number, least: number][] = [
    [1, 821531, 300],
    [3, 821532, 200],
    [10, 821533, 100],
    [100, 821534, 50],
];

/** Boxes opened in all, each with its own gift. */
const BOX_GOALS = [10, 30, 60, 100, 200, 500, 1000];

export default {
    s_item_type: WHEEL.map(([item, name]) => itemRow(item, name, item > 35019 ? 5 : 4, 30, `轉動幸運轉盤有機會獲得${name}。`)),
    s_gift: [
        ...gift(821499, [
            [127, 2, 4],
            [50001, 1, 6],
            [PREMIUM_BOUND, 100, 8],
            [919, 10, 14],
            [913, 5, 14],
            [14400001, 10, 16],
            [14400000, 20, 18],
            [MONEY, 50000, 20],
        ]),
        // The big egg
        ...gift(821500, [
            [60508, 10, 3],
            [127, 5, 5],
            [PREMIUM_BOUND, 500, 6],
            [50001, 3, 6],
        ]),
        ...gift(
            821501,
            WHEEL.map(([, , ...prize]) => prize),
        ),
        ...PLACES.flatMap(([, id], i) =>
            gift(id, [
                [PREMIUM_BOUND, 1000 - 250 * i],
                [127, 8 - 2 * i],
                [919, 80 - 20 * i],
            ]),
        ),
        ...BOX_GOALS.flatMap((_, i) =>
            gift(821541 + i, [
                [127, 1 + i],
                [913, 10 + 10 * i],
                [MONEY, 50000 * (i + 1)],
            ]),
        ),
        ...BOXES.flatMap((prize, i) => gift(821511 + i, [prize])),
    ],
    s_achieve: BOX_GOALS.map((boxes, i) => goalRow(66, 1 + i, { AchieveType: 110070, GoalVal: boxes, GiftID: 821541 + i })),
    s_pk_daypos_award: [67, 75, 88, 90].flatMap(ranking => rankAwards(ranking, PLACES)),
} satisfies Rows;
