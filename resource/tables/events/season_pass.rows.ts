// The season pass: the gifts of its levels, and its tasks, each a goal whose gift holds experience.
import { JUMP } from '../../../game/constants/jumpIds';
import { GOAL_CATEGORY, SEASON_GOAL } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, goalRow, range, type Rows } from '../rows';

const [DAILY, WEEKLY, MONTHLY] = [1, 101, 1001];

const TASKS: [type: number, goal: number, set: number, exp: number, title: string, text: string, goTo: number][] = [
    [SEASON_GOAL.dayEnhancements, 5, DAILY, 2, '每日強化', '強化裝備 {0}/{1}', JUMP.equipmentEnhance],
    [SEASON_GOAL.dayPurchases, 3, DAILY, 2, '每日購物', '在商店購買 {0}/{1}', JUMP.shops],
    [SEASON_GOAL.weekEnhancements, 60, WEEKLY, 10, '每週鍛鍊', '強化裝備 {0}/{1}', JUMP.equipmentEnhance],
    [SEASON_GOAL.monthLogins, 20, MONTHLY, 30, '每月登入', '登入天數 {0}/{1}', 0],
    [SEASON_GOAL.monthBosses, 100, MONTHLY, 30, '每月首領', '擊敗首領 {0}/{1}', JUMP.bossHall],
    [SEASON_GOAL.monthSpending, 10000, MONTHLY, 40, '每月消費', '消費元寶 {0}/{1}', JUMP.premiumShop],
];
/** Tasks whose goals other rows declare. */
const OLDER: [type: number, exp: number][] = [
    [SEASON_GOAL.dayLogin, 2],
    [SEASON_GOAL.dayWins, 2],
    [SEASON_GOAL.weekBosses, 8],
    [SEASON_GOAL.weekRecruits, 8],
    [SEASON_GOAL.monthLevels, 30],
];
const giftOf = (type: number) => 7270000 + type - 1000;

const LEVELS = 30,
    /** A point is sold for 100: a level costs what its gifts are worth. */
    EXP_A_LEVEL = 10,
    LEVEL_GIFT = 7282000;
const CHIPS = 60503;
/** Each fifth level is rich, each tenth richer. */
const worthOf = (level: number) => (level % 10 === 0 ? 6 : level % 5 === 0 ? 3 : 1);
const levelGifts = (level: number) => {
    const worth = worthOf(level),
        base = LEVEL_GIFT + 2 * level;
    return [
        ...giftRows(base, [ITEM.giftMoney, 20 * worth], [ITEM.enhanceStone, 10 * worth]),
        ...giftRows(base + 1, [ITEM.premiumMoney, 50 * worth], [ITEM.callItem, 2 * worth], [worth > 1 ? CHIPS : ITEM.recruitTicket, worth]),
    ];
};

export default {
    s_swl_lev: range(1, LEVELS).map(level => [level, level, EXP_A_LEVEL * (level - 1), LEVEL_GIFT + 2 * level, LEVEL_GIFT + 2 * level + 1]),
    s_gift: [
        ...range(1, LEVELS).flatMap(levelGifts),
        ...[...OLDER, ...TASKS.map(([type, , , exp]) => [type, exp])].flatMap(([type, exp]) =>
            giftRows(giftOf(type), [ITEM.seasonPassExp, exp]),
        ),
        ...giftRows(700111, [ITEM.giftMoney, 500], [ITEM.callItem, 5], [ITEM.enhanceStone, 200]),
    ],
    s_achieve: TASKS.map(([type, goal]) =>
        goalRow(GOAL_CATEGORY.seasonPass, type - 1000, {
            AchieveType: type,
            GoalVal: goal,
            GiftID: giftOf(type),
            DescInfoID: 77270000 + type - 1000,
            activeExp: 10,
        }),
    ),
    s_achieve_op: TASKS.map(([type, , , , , , goTo]) => [type, goTo, 0, 0, 0]),
    s_swl_task: TASKS.map(([type, , set, , title, text]) => [type - 1000, set, type, title, text]),
} satisfies Rows;
