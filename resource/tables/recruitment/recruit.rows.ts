import { ACT_TYPE } from '../../../game/constants/activityTypes';
import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { JUMP } from '../../../game/constants/jumpIds';
import { giftRows, goalRow, range, shopGood, type Prize, type Rows } from '../rows';
/** Activation cards; a card's chip is 500 further. */
const ORANGE = range(60001, 60007),
    RED = [60008, ...range(60101, 60109), 60114],
    MATES = range(60110, 60113),
    KINGS = range(60201, 60203);
const chips = (cards: number[]) => cards.map(card => card + 500);

const each = (items: number[], count: number, weight = 0) => items.map((item): Prize => [item, count, weight]);

const GOD_TRIAL = ACT_TYPE.godTrial;
const good = (id: number, gift: number, limit: number, currency: number, price: number, floorMap = 0) =>
    shopGood(id, '', gift, limit, [[currency, price]], { oldPrice: price, unlockRob: floorMap && GOD_TRIAL, unlockInsTime: floorMap });
const RECRUIT_GOALS = [10, 30, 60, 100, 200];

/** What god mercenaries of one element give each other, by the skill's type. */
const POSITION_BUFFS: [type: number, name: string, effect: string][] = [
    [2213, '烈火陣', '火系神將攻擊'],
    [2214, '玄水陣', '水系神將防禦'],
    [2215, '青木陣', '木系神將生命'],
    [2216, '天元陣', '超元素神將生命、攻擊、防禦'],
];

export default {
    s_skill: POSITION_BUFFS.flatMap(([type, name, effect]) =>
        range(1, 4).map(level => ({ id: 1000 * type + level, name, source_desc: `${effect}+${5 * level}%`, quality: 4 })),
    ),
    s_skill_sign: POSITION_BUFFS.map(([type]) => [type, 'sign_aid_png', '援護', '', '']),
    s_gift: [
        // Draws of the three orders and of the god king altar
        ...giftRows(
            7120001,
            ...each(ORANGE, 1, 4),
            ...each(chips(ORANGE), 2, 36),
            [ITEM.godPill, 5, 400],
            [ITEM.godStarStone, 1, 200],
            [ITEM.godMercenaryDrug, 1, 120],
        ),
        ...giftRows(
            7120002,
            ...each(ORANGE, 1, 10),
            ...each(chips(ORANGE), 5, 50),
            [ITEM.godPill, 10, 300],
            [ITEM.godStarStone, 2, 200],
            [ITEM.godMercenaryDrug, 2, 80],
        ),
        ...giftRows(
            7120003,
            ...each(RED, 1, 5),
            ...each(ORANGE, 1, 15),
            ...each(chips([...RED, ...MATES]), 5, 40),
            [ITEM.godPill, 30, 280],
            [ITEM.godStarStone, 5, 200],
            [ITEM.callItem, 1, 100],
        ),
        ...giftRows(
            7120004,
            ...each(KINGS, 1, 5),
            ...each(chips(KINGS), 2, 65),
            [50029, 2, 120],
            [50030, 2, 120],
            [ITEM.soulCoin, 50, 250],
            [ITEM.godStarStone, 10, 300],
        ),
        // Their sure prizes
        ...giftRows(7120011, ...each(ORANGE, 1)),
        ...giftRows(7120012, ...each(ORANGE, 1)),
        ...giftRows(7120013, ...each(RED, 1)),
        ...giftRows(7120014, ...each(KINGS, 1)),
        ...giftRows(7120024, ...range(24200001, 24200003).map((card): Prize => [ITEM.card, card])),
        // Extra recruits, and the award for the god king altar's score
        ...giftRows(1020603, ...each(ORANGE, 1)),
        ...giftRows(1020604, ...each([...ORANGE.slice(0, 4), ...RED.slice(1, 5)], 1)),
        ...giftRows(1020605, ...each(RED, 1)),
        ...giftRows(2690006, [50029, 10], [50030, 10], [ITEM.godKingSpar, 50], [ITEM.godStarStone, 100]),
        // Goods; the palace gives one of the entries
        ...range(0, 3).flatMap(i => [...giftRows(7120030 + i, [60110 + i, 1]), ...giftRows(7120040 + i, [60105 + i, 1])]),
        ...range(0, 1).flatMap(i => giftRows(7120050 + i, [50029 + i, 1], [50029 + i, 5], [50029 + i, 10])),
        ...RECRUIT_GOALS.flatMap((_, i) =>
            giftRows(7120060 + i, [ITEM.recruitTicket, i + 1], [ITEM.friendPoints, 100], [ITEM.money, 50000 * (i + 1)]),
        ),
    ],
    s_shop: [
        ...range(0, 3).map(i => good(204001 + i, 7120030 + i, 1, ITEM.callItem, 10 + 5 * i)),
        ...range(0, 3).map(i => good(215001 + i, 7120040 + i, 1, ITEM.godKingSpar, 60 + 20 * i)),
        good(232001, 7120050, 0, ITEM.godKingSpar, 20, 6000000),
        good(232002, 7120051, 0, ITEM.godKingSpar, 20, 6000001),
    ],
    s_achieve: [
        ...RECRUIT_GOALS.map((goal, i) =>
            goalRow(GOAL_CATEGORY.recruits, 1 + i, { AchieveType: GOAL.recruits, GoalVal: goal, GiftID: 7120060 + i }),
        ),
        // Recharges, in hundredths, that open the second and third order
        goalRow(GOAL_CATEGORY.recruitUnlocks, 1, { AchieveType: GOAL.secondRecruitOrder, GoalVal: 999, GiftID: 7120061 }),
        goalRow(GOAL_CATEGORY.recruitUnlocks, 2, { AchieveType: GOAL.thirdRecruitOrder, GoalVal: 2999, GiftID: 7120064 }),
    ],
    s_achieve_op: [[GOAL.recruits, JUMP.taskRecruit, 0, 0, 0]],
    s_item_type_ext: range(60601, 60614).map(chip => ({
        id: chip,
        item_type1: ITEM.godKingSpar,
        min1: 1,
        max1: 2,
        item_type2: ITEM.soulCoin,
        min2: 5,
        max2: 20,
    })),
    s_item_cfg: [
        [120001, 24, JUMP.taskRecruit, 'city_recruit_png'],
        ...range(60501, 60508).map(chip => [120000 + chip, chip, JUMP.taskRecruit, 'city_recruit_png']),
    ],
} satisfies Rows;
