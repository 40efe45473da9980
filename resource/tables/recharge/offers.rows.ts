import { giftRows, goalRow, type Amount, type Rows } from '../rows';

type Gift = Amount[];

const [PREMIUM, MONEY, GIFT_MONEY] = [100, 101, 102];
const [WING, MOUNT, PET, CALL, SOUL, STONE, MAGIC_STONE, GOD_PILL, BOX, TICKET, SKILL_BOOK] = [
    32, 33, 36, 50001, 50002, 14400000, 14400001, 90008, 8003, 127, 923,
];
/** The god who is promised for it. */
const SUN_TREE = 60113;

/** Activities on the pages of the recharge window. Their packages and gifts have ids of the same number. */
// prettier-ignore
const OFFERS: [type: number, group: number, title: string, subtitle: string, picture: string, gift: Gift][] = [
    [621, 7, '冒險補給', '每日限購3次', 'chest_png', [[STONE, 30], [MONEY, 50000], [SKILL_BOOK, 5]]],
    [622, 7, '招募補給', '每日限購3次', 'card_violet_png', [[TICKET, 2], [GIFT_MONEY, 150], [MONEY, 100000]]],
    [623, 7, '神將補給', '每日限購3次', 'card_orange_png', [[CALL, 2], [GOD_PILL, 10], [SOUL, 10], [GIFT_MONEY, 200]]],
    [641, 8, '羽翼坐騎', '每週限購2次', 'wing_png', [[WING, 60], [MOUNT, 60], [MONEY, 200000]]],
    [642, 8, '寵物養成', '每週限購2次', 'paw_png', [[PET, 120], [TICKET, 5], [GIFT_MONEY, 300]]],
    [643, 8, '神將養成', '每週限購2次', 'card_orange_png', [[CALL, 8], [GOD_PILL, 60], [SOUL, 60], [BOX, 5]]],
    [661, 9, '月度寶匣', '每月限購1次', 'chest_blue_png', [[CALL, 5], [STONE, 200], [GIFT_MONEY, 600]]],
    [662, 9, '月度珍藏', '每月限購1次', 'chest_violet_png', [[CALL, 12], [MAGIC_STONE, 60], [GOD_PILL, 80], [GIFT_MONEY, 1000]]],
    [663, 9, '月度至尊', '每月限購1次', 'chest_red_png', [[CALL, 35], [SOUL, 150], [BOX, 20], [GIFT_MONEY, 3000]]],
    [651, 10, '強化材料', '每週限購3次', 'anvil_png', [[STONE, 100], [MAGIC_STONE, 10]]],
    [652, 10, '進階材料', '每週限購3次', 'wing_png', [[WING, 40], [MOUNT, 40], [34, 20], [35, 20]]],
    [653, 10, '技能材料', '每週限購3次', 'book_green_png', [[SKILL_BOOK, 60], [SOUL, 40], [91, 40]]],
];

/** Gifts that are claimed once a day, by their achievement type. They are of the daily category 58. */
// prettier-ignore
const DAILY: [type: number, gift: Gift][] = [
    [115002, [[GIFT_MONEY, 20], [STONE, 5]]],
    [115011, [[GIFT_MONEY, 20], [WING, 3]]],
    [115013, [[GIFT_MONEY, 20], [MOUNT, 3]]],
    [115014, [[GIFT_MONEY, 20], [SKILL_BOOK, 3]]],
    [115015, [[GIFT_MONEY, 30], [STONE, 5]]],
    [115016, [[GIFT_MONEY, 20], [MONEY, 20000]]],
    [115020, [[GIFT_MONEY, 20], [STONE, 5]]],
    [115021, [[GIFT_MONEY, 30], [MONEY, 30000]]],
    [115024, [[GIFT_MONEY, 20], [PET, 3]]],
    [115030, [[PREMIUM, 200]]],
    [115031, [[PREMIUM, 500]]],
    [110113, [[GIFT_MONEY, 30], [MAGIC_STONE, 1]]],
];

export default {
    bus_list_ser: OFFERS.map(([id, group, title, subtitle, picture]) => ({
        id,
        group,
        tbl: 1,
        title,
        rank_subtitle: subtitle,
        img_entry: picture,
        list_icon: picture,
    })),
    s_achieve: DAILY.map(([type], i) =>
        goalRow(58, 1001 + i, { AchieveType: type, GoalVal: 1, GiftID: 7241100 + i, DescInfoID: 900581001 }),
    ),
    s_gift: [
        // The first recharge: one for each day
        ...giftRows(1990017, [SUN_TREE, 1], [TICKET, 10], [GIFT_MONEY, 500]),
        ...giftRows(1990021, [CALL, 15], [BOX, 10], [GOD_PILL, 100]),
        ...giftRows(450500, [GIFT_MONEY, 100], [STONE, 20], [MONEY, 50000]),
        ...giftRows(450501, [GIFT_MONEY, 200], [TICKET, 1], [SKILL_BOOK, 10]),
        ...giftRows(450502, [PET, 30], [GIFT_MONEY, 100], [BOX, 1]),
        ...OFFERS.flatMap(([type, , , , , gift]) => giftRows(7241000 + type, ...gift)),
        ...DAILY.flatMap(([, gift], i) => giftRows(7241100 + i, ...gift)),
    ],
} satisfies Rows;
