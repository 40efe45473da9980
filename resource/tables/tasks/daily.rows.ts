import { JUMP } from '../../../game/constants/jumpIds';
import { DAILY_CATEGORY, DAILY_GOAL, LOOP_GOAL } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { emptyTables, giftRows, goalRow, range, type Amount, type Rows } from '../rows';

type Gift = Amount[];
const [GOD_CARD, BEAST_PACT, BEAST_PIECE] = [60107, 12001102, 83000024];

const { s_gift } = emptyTables('s_gift');
let lastGift = 7171300;

function gift(items: Gift, id = ++lastGift): number {
    s_gift.push(...giftRows(id, ...items));
    return id;
}

/** The gift of each sign-in. */
gift(
    [
        [ITEM.giftMoney, 20],
        [ITEM.money, 10000],
        [ITEM.enhanceStone, 5],
    ],
    7171300,
);

// Daily tasks. Each step of a goal is worth its points; together they reach the last chest from level 30 on, also without enhancements.

// prettier-ignore
const TASKS: [category: number, type: number, goal: number, points: number, jump: number, level: number, item: Gift[number]][] = [
    [DAILY_CATEGORY.tasks,  DAILY_GOAL.login,          1, 20, 0,                       1, [ITEM.giftMoney, 20]],
    [DAILY_CATEGORY.tasks,  DAILY_GOAL.wins,          15,  2, JUMP.stageMonsters,      1, [ITEM.enhanceStone, 5]],
    [DAILY_CATEGORY.tasks,  DAILY_GOAL.onlineMinutes, 15,  2, 0,                       1, [ITEM.giftMoney, 10]],
    [DAILY_CATEGORY.tasks,  DAILY_GOAL.stageBosses,    2, 15, JUMP.stageBoss,          1, [ITEM.roleSkillBook, 3]],
    [DAILY_CATEGORY.tasks,  DAILY_GOAL.purchases,      1, 30, JUMP.taskPurchase,       1, [ITEM.moneyBox, 1]],
    [DAILY_CATEGORY.growth, DAILY_GOAL.composed,       2, 15, JUMP.equipmentCreation, 12, [ITEM.wingRankItem, 3]],
    [DAILY_CATEGORY.growth, DAILY_GOAL.skillLevels,    3, 10, JUMP.taskSkills,         5, [ITEM.mountRankItem, 3]],
    [DAILY_CATEGORY.growth, DAILY_GOAL.recruits,       1, 50, JUMP.taskRecruit,       30, [ITEM.petRankItem, 5]],
    [DAILY_CATEGORY.growth, DAILY_GOAL.enhancements,   5,  6, JUMP.equipmentEnhance,  65, [ITEM.magicStone, 2]],
];

const tasks = TASKS.map(([category, type, goal, points, , , item], i) =>
    goalRow(category, i + 1, {
        AchieveType: type,
        GoalVal: goal,
        GiftID: gift([[ITEM.exp, 20 * goal * points], [ITEM.money, 5000], item, [ITEM.livenessPoints, points]]),
        activeExp: points,
    }),
);

// prettier-ignore
const CHESTS: [id: number, points: number, gift: Gift][] = [
    [560001,    30, [[ITEM.money, 20000], [ITEM.enhanceStone, 10]]],
    [560002,    60, [[ITEM.giftMoney, 30], [ITEM.petShopCurrency, 50], [ITEM.wingRankItem, 5], [ITEM.mountRankItem, 5]]],
    [560003,    90, [[ITEM.giftMoney, 50], [ITEM.materialBox, 1], [ITEM.roleSkillBook, 5], [ITEM.idleGainItem, 3]]], // enough for a voyage
    [560004,   120, [[ITEM.recruitTicket, 1], [ITEM.petShopCurrency, 100], [ITEM.petRankItem, 10], [ITEM.money, 50000]]],
    [560005,   150, [[ITEM.premiumMoney, 500], [ITEM.magicStone, 5]]],
    [560006,   200, [[ITEM.callItem, 1], [ITEM.highGodPill, 5], [ITEM.materialBox, 2]]],
    [49700007, 250, [[ITEM.premiumMoney, 2000], [ITEM.callItem, 2], [ITEM.weekLuckTicket, 1]]],
];
const chests = CHESTS.map(([id, points, items], i) => ({
    id,
    AchieveType: DAILY_GOAL.points,
    GoalVal: points,
    TypeID: DAILY_CATEGORY.chests,
    GiftID: gift(items),
    DescInfoID: 900560001 + i,
    activeExp: 0,
}));

// The login calendar: each day's main prize. The second week repeats.

// prettier-ignore
const PRIZES: Gift = [
    [ITEM.giftMoney, 200], [GOD_CARD, 1], [ITEM.wingRankItem, 30], [ITEM.recruitTicket, 3], [ITEM.mountRankItem, 30], [ITEM.materialBox, 5], [BEAST_PACT, 1],
    [ITEM.giftMoney, 300], [ITEM.petRankItem, 50], [ITEM.enhanceStone, 60], [ITEM.callItem, 2], [ITEM.highGodPill, 20], [ITEM.magicStone, 20], [ITEM.premiumMoney, 500],
];
/** By now the first looks are reborn: each day has as much powder for one kind of them as its next rank takes. */
const POWDER_DAY = 29;
const POWDERS = 12;
const giftOfDay = (day: number): Gift => [
    PRIZES[day <= 7 ? day - 1 : 7 + ((day - 1) % 7)],
    [ITEM.money, 10000 * day],
    [ITEM.moneyBox, 1],
    [ITEM.roleSkillBook, 5],
    ...(day < POWDER_DAY ? [] : [[ITEM.firstGrowthItem + ((day - POWDER_DAY) % POWDERS), 40] satisfies Gift[number]]),
];
const calendar = (from: number, to: number) =>
    range(from, to).map(day =>
        goalRow(DAILY_CATEGORY.loginDays, day, { AchieveType: DAILY_GOAL.loginDays, GoalVal: day, GiftID: gift(giftOfDay(day)) }),
    );
const days = calendar(1, 28);
/** What the banners of some days show. */
[2, 3, 4, 7].forEach((day, i) => gift(giftOfDay(day).slice(0, 2), 2540000 + i));

// Loop activities

// prettier-ignore
const PACKAGES: [type: number, rmbPackage: number, limit: number, gift: Gift][] = [
    [LOOP_GOAL.enhancePackage, 146, 3, [[ITEM.premiumMoney, 60], [ITEM.enhanceStone, 30], [ITEM.money, 100000]]],
    [LOOP_GOAL.recruitPackage, 147, 2, [[ITEM.premiumMoney, 300], [ITEM.recruitTicket, 3], [ITEM.petRankItem, 30], [ITEM.materialBox, 3]]],
    [LOOP_GOAL.godPackage, 148, 1, [[ITEM.premiumMoney, 680], [ITEM.callItem, 5], [ITEM.highGodPill, 30], [ITEM.magicStone, 20]]],
];
const purchases = PACKAGES.flatMap(([type, , limit, items], group) => {
    const giftId = gift(items);
    return range(1, limit).map(n =>
        goalRow(DAILY_CATEGORY.loops, 100 + 10 * group + n, {
            AchieveType: type,
            GoalVal: n,
            GiftID: giftId,
            DescInfoID: 77171020 + group,
        }),
    );
});
const shopWindow = gift([
    [ITEM.festivalPoints, 1],
    [ITEM.callItem, 1],
    [ITEM.highGodPill, 5],
    [ITEM.materialBox, 1],
    [ITEM.magicStone, 5],
    [ITEM.enhanceStone, 10],
]);
const tokens = gift([[ITEM.festivalPoints, 5]]);

// Their gifts come last, so that the others keep their ids.
days.push(...calendar(29, 84));

export default {
    s_achieve: [...tasks, ...chests, ...days, ...purchases],
    s_achieve_op: [...TASKS.map(([, type, , , jump]) => [type, jump, 0, 0, 0]), [LOOP_GOAL.recruits, JUMP.taskRecruit, 0, 0, 0]],
    s_achieve_limit: TASKS.map(([, type, , , , level]) => [type, level, 1, 0]),
    s_loop_achieve: [
        {
            id: 1,
            type: 1,
            group: 1,
            order: 1,
            achieveType: LOOP_GOAL.wins,
            remain_day: 7,
            shop_type: 168,
            shop_remain_day: 7,
            drop_gift: tokens,
            shop_gift: shopWindow,
            rule: '活動期間在關卡地圖上每打贏5場戰鬥，即可獲得5枚慶典代幣。代幣可在慶典商店兌換獎勵。',
            shop_name: '慶典商店',
        },
        { id: 2, type: 2, group: 1, order: 1, achieveType: LOOP_GOAL.recruits, remain_day: 7, rule: '招募次數越多，獎勵越豐厚' },
        ...PACKAGES.map(([type, rmbPackage], i) => ({
            id: 3 + i,
            type: 3,
            group: 1 + i,
            order: 1,
            achieveType: type,
            remain_day: 7,
            rmb_pkg: rmbPackage,
        })),
    ],
    s_item_use_cost: [{ itemType: BEAST_PACT, pkgID: gift([[BEAST_PIECE, 50]], 7602000), defaultOpenNum: 1 }],
    s_item_cfg: [ITEM.petShopCurrency, ITEM.roleSkillBook].map(item => [320000 + item, item, 187, 'entry_daily_png']),
    s_gift,
} satisfies Rows;
