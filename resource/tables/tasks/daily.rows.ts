import { ITEM } from '../../../game/constants/itemTypes';
import { emptyTables, giftRows, goalRow, range, type Amount, type Rows } from '../rows';

type Gift = Amount[];

const [EXP, PREMIUM, MONEY, GIFT_MONEY, POINTS] = [3, 100, 101, 102, 900];
const [WING_ITEM, MOUNT_ITEM, PET_ITEM, PET_COIN, RECRUIT_TICKET, SKILL_BOOK] = [32, 33, 36, 81, 127, 923];
const [MONEY_BOX, MATERIAL_BOX, CALL, GOD_PILL, STONE, MAGIC_STONE, TOKEN] = [8002, 8003, 50001, 90008, 14400000, 14400001, 14500001];
const [GOD_CARD, BEAST_PACT, BEAST_PIECE, LUCK_TICKET] = [60107, 12001102, 83000024, 82];

const { s_gift } = emptyTables('s_gift');
let lastGift = 7171300;

function gift(items: Gift, id = ++lastGift): number {
    s_gift.push(...giftRows(id, ...items));
    return id;
}

/** The gift of each sign-in. */
gift(
    [
        [GIFT_MONEY, 20],
        [MONEY, 10000],
        [STONE, 5],
    ],
    7171300,
);

// Daily tasks. Each step of a goal is worth its points; together they reach the last chest from level 30 on, also without enhancements.

// prettier-ignore
const TASKS: [category: number, type: number, goal: number, points: number, jump: number, level: number, item: Gift[number]][] = [
    [53, 111001,  1, 20,   0,  1, [GIFT_MONEY, 20]], // log in
    [53, 111004, 15,  2,  15,  1, [STONE, 5]],       // fights on a stage
    [53, 111005, 15,  2,   0,  1, [GIFT_MONEY, 10]], // minutes online
    [53, 111002,  2, 15,  16,  1, [SKILL_BOOK, 3]],  // stage bosses
    [53, 111021,  1, 30, 407,  1, [MONEY_BOX, 1]],   // purchases
    [54, 111006,  2, 15,   2, 12, [WING_ITEM, 3]],   // pieces composed
    [54, 111007,  3, 10, 402,  5, [MOUNT_ITEM, 3]],  // skill levels
    [54, 111011,  1, 50, 404, 30, [PET_ITEM, 5]],    // recruitings
    [54, 111003,  5,  6,  73, 65, [MAGIC_STONE, 2]], // enhancements
];

const tasks = TASKS.map(([category, type, goal, points, , , item], i) =>
    goalRow(category, i + 1, {
        AchieveType: type,
        GoalVal: goal,
        GiftID: gift([[EXP, 20 * goal * points], [MONEY, 5000], item, [POINTS, points]]),
        activeExp: points,
    }),
);

// prettier-ignore
const CHESTS: [id: number, points: number, gift: Gift][] = [
    [560001,    30, [[MONEY, 20000], [STONE, 10]]],
    [560002,    60, [[GIFT_MONEY, 30], [PET_COIN, 50], [WING_ITEM, 5], [MOUNT_ITEM, 5]]],
    [560003,    90, [[GIFT_MONEY, 50], [MATERIAL_BOX, 1], [SKILL_BOOK, 5], [ITEM.idleGainItem, 3]]], // enough for a voyage
    [560004,   120, [[RECRUIT_TICKET, 1], [PET_COIN, 100], [PET_ITEM, 10], [MONEY, 50000]]],
    [560005,   150, [[PREMIUM, 500], [MAGIC_STONE, 5]]],
    [560006,   200, [[CALL, 1], [GOD_PILL, 5], [MATERIAL_BOX, 2]]],
    [49700007, 250, [[PREMIUM, 2000], [CALL, 2], [LUCK_TICKET, 1]]],
];
const chests = CHESTS.map(([id, points, items], i) => ({
    id,
    AchieveType: 111601,
    GoalVal: points,
    TypeID: 56,
    GiftID: gift(items),
    DescInfoID: 900560001 + i,
    activeExp: 0,
}));

// The login calendar: each day's main prize. The second week repeats.

// prettier-ignore
const PRIZES: Gift = [
    [GIFT_MONEY, 200], [GOD_CARD, 1], [WING_ITEM, 30], [RECRUIT_TICKET, 3], [MOUNT_ITEM, 30], [MATERIAL_BOX, 5], [BEAST_PACT, 1],
    [GIFT_MONEY, 300], [PET_ITEM, 50], [STONE, 60], [CALL, 2], [GOD_PILL, 20], [MAGIC_STONE, 20], [PREMIUM, 500],
];
/** By now the first looks are reborn: each day has as much powder for one kind of them as its next rank takes. */
const POWDER_DAY = 29;
const FIRST_POWDER = 200,
    POWDERS = 12;
const giftOfDay = (day: number): Gift => [
    PRIZES[day <= 7 ? day - 1 : 7 + ((day - 1) % 7)],
    [MONEY, 10000 * day],
    [MONEY_BOX, 1],
    [SKILL_BOOK, 5],
    ...(day < POWDER_DAY ? [] : [[FIRST_POWDER + ((day - POWDER_DAY) % POWDERS), 40] satisfies Gift[number]]),
];
const calendar = (from: number, to: number) =>
    range(from, to).map(day => goalRow(15, day, { AchieveType: 400004, GoalVal: day, GiftID: gift(giftOfDay(day)) }));
const days = calendar(1, 28);
/** What the banners of some days show. */
[2, 3, 4, 7].forEach((day, i) => gift(giftOfDay(day).slice(0, 2), 2540000 + i));

// Loop activities

// prettier-ignore
const PACKAGES: [achieveType: number, rmbPackage: number, limit: number, gift: Gift][] = [
    [33, 146, 3, [[PREMIUM, 60], [STONE, 30], [MONEY, 100000]]],
    [34, 147, 2, [[PREMIUM, 300], [RECRUIT_TICKET, 3], [PET_ITEM, 30], [MATERIAL_BOX, 3]]],
    [35, 148, 1, [[PREMIUM, 680], [CALL, 5], [GOD_PILL, 30], [MAGIC_STONE, 20]]],
];
const purchases = PACKAGES.flatMap(([type, , limit, items], group) => {
    const giftId = gift(items);
    return range(1, limit).map(n =>
        goalRow(64, 100 + 10 * group + n, { AchieveType: type, GoalVal: n, GiftID: giftId, DescInfoID: 77171020 + group }),
    );
});
const shopWindow = gift([
    [TOKEN, 1],
    [CALL, 1],
    [GOD_PILL, 5],
    [MATERIAL_BOX, 1],
    [MAGIC_STONE, 5],
    [STONE, 10],
]);
const tokens = gift([[TOKEN, 5]]);

// Their gifts come last, so that the others keep their ids.
days.push(...calendar(29, 84));

export default {
    s_achieve: [...tasks, ...chests, ...days, ...purchases],
    s_achieve_op: [...TASKS.map(([, type, , , jump]) => [type, jump, 0, 0, 0]), [32, 404, 0, 0, 0]],
    s_achieve_limit: TASKS.map(([, type, , , , level]) => [type, level, 1, 0]),
    s_loop_achieve: [
        {
            id: 1,
            type: 1,
            group: 1,
            order: 1,
            achieveType: 30,
            remain_day: 7,
            shop_type: 168,
            shop_remain_day: 7,
            drop_gift: tokens,
            shop_gift: shopWindow,
            rule: '活動期間在關卡地圖上每打贏5場戰鬥，即可獲得5枚慶典代幣。代幣可在慶典商店兌換獎勵。',
            shop_name: '慶典商店',
        },
        { id: 2, type: 2, group: 1, order: 1, achieveType: 32, remain_day: 7, rule: '招募次數越多，獎勵越豐厚' },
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
    s_item_cfg: [PET_COIN, SKILL_BOOK].map(item => [320000 + item, item, 187, 'entry_daily_png']),
    s_gift,
} satisfies Rows;
