import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { goalRow, itemRow, rankAwards, type Prize, type Rows } from '../rows';
/** Whatever lies in these gifts has a weight. */
const gift = (id: number, prizes: Prize[]) => prizes.map(([item, count, weight = 1]) => [id, item, count, weight]);

/** What the places of the wheel give, with their pictures there. */
const WHEEL: [shown: number, name: string, ...Prize][] = [
    [35008, '獸魂', ITEM.mountRankItem, 10, 12],
    [35009, '羽靈', ITEM.wingRankItem, 10, 12],
    [35010, '刃魄', ITEM.weaponRankItem, 10, 12],
    [35011, '玉髓', ITEM.talismanRankItem, 10, 12],
    [35012, '印砂', ITEM.formationRankItem, 10, 10],
    [35013, '旗穗', ITEM.stateRankItem, 10, 10],
    [35020, '綁定元寶', ITEM.giftMoney, 500, 2],
    [35014, '甲片', ITEM.beastRankItem, 10, 8],
    [35015, '書頁', ITEM.lineageRankItem, 10, 8],
    [35016, '瑤池花', ITEM.maidRankItem, 10, 6],
    [35017, '霓裳扇', ITEM.godSpearRankItem, 10, 5],
    [35018, '冰弦', ITEM.warBookRankItem, 10, 5],
    [35019, '劍穗', ITEM.specialArmourRankItem, 10, 5],
    [35021, '中級技魂書', ITEM.skillSoulBookB, 1, 1],
];
/** One for each box. */
const BOXES: Prize[] = [
    [ITEM.recruitTicket, 5],
    [ITEM.callItem, 3],
    [ITEM.giftMoney, 888],
    [60508, 10],
    [ITEM.godStarStone, 50],
    [ITEM.soulPosOpenCostItem, 20],
    [ITEM.enhanceStone, 100],
    [ITEM.magicStone, 30],
    [ITEM.highGodPill, 30],
    [ITEM.money, 500000],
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
            [ITEM.recruitTicket, 2, 4],
            [ITEM.callItem, 1, 6],
            [ITEM.giftMoney, 100, 8],
            [ITEM.godStarStone, 10, 14],
            [ITEM.soulPosOpenCostItem, 5, 14],
            [ITEM.magicStone, 10, 16],
            [ITEM.enhanceStone, 20, 18],
            [ITEM.money, 50000, 20],
        ]),
        // The big egg
        ...gift(821500, [
            [60508, 10, 3],
            [ITEM.recruitTicket, 5, 5],
            [ITEM.giftMoney, 500, 6],
            [ITEM.callItem, 3, 6],
        ]),
        ...gift(
            821501,
            WHEEL.map(([, , ...prize]) => prize),
        ),
        ...PLACES.flatMap(([, id], i) =>
            gift(id, [
                [ITEM.giftMoney, 1000 - 250 * i],
                [ITEM.recruitTicket, 8 - 2 * i],
                [ITEM.godStarStone, 80 - 20 * i],
            ]),
        ),
        ...BOX_GOALS.flatMap((_, i) =>
            gift(821541 + i, [
                [ITEM.recruitTicket, 1 + i],
                [ITEM.soulPosOpenCostItem, 10 + 10 * i],
                [ITEM.money, 50000 * (i + 1)],
            ]),
        ),
        ...BOXES.flatMap((prize, i) => gift(821511 + i, [prize])),
    ],
    s_achieve: BOX_GOALS.map((boxes, i) =>
        goalRow(GOAL_CATEGORY.lotteryBoxes, 1 + i, { AchieveType: GOAL.lotteryBoxes, GoalVal: boxes, GiftID: 821541 + i }),
    ),
    s_pk_daypos_award: [67, 75, 88, 90].flatMap(ranking => rankAwards(ranking, PLACES)),
} satisfies Rows;
