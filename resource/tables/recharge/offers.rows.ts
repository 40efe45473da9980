import { ACTIVITY_PAGE } from '../../../game/constants/announcedActivities';
import { GOAL, GOAL_CATEGORY } from '../../../game/constants/goalTypes';
import { ITEM } from '../../../game/constants/itemTypes';
import { giftRows, goalRow, type Amount, type Rows } from '../rows';

type Gift = Amount[];
/** The god who is promised for it. */
const SUN_TREE = 60113;

/** Activities on the pages of the recharge window. Their packages and gifts have ids of the same number. */
// prettier-ignore
const OFFERS: [type: number, group: number, title: string, subtitle: string, picture: string, gift: Gift][] = [
    [621, 7, '冒險補給', '每日限購3次', 'chest_png', [[ITEM.enhanceStone, 30], [ITEM.money, 50000], [ITEM.roleSkillBook, 5]]],
    [622, 7, '招募補給', '每日限購3次', 'card_violet_png', [[ITEM.recruitTicket, 2], [ITEM.giftMoney, 150], [ITEM.money, 100000]]],
    [623, 7, '神將補給', '每日限購3次', 'card_orange_png', [[ITEM.callItem, 2], [ITEM.highGodPill, 10], [ITEM.godMercenaryDrug, 10], [ITEM.giftMoney, 200]]],
    [641, 8, '羽翼坐騎', '每週限購2次', 'wing_png', [[ITEM.wingRankItem, 60], [ITEM.mountRankItem, 60], [ITEM.money, 200000]]],
    [642, 8, '寵物養成', '每週限購2次', 'paw_png', [[ITEM.petRankItem, 120], [ITEM.recruitTicket, 5], [ITEM.giftMoney, 300]]],
    [643, 8, '神將養成', '每週限購2次', 'card_orange_png', [[ITEM.callItem, 8], [ITEM.highGodPill, 60], [ITEM.godMercenaryDrug, 60], [ITEM.materialBox, 5]]],
    [661, 9, '月度寶匣', '每月限購1次', 'chest_blue_png', [[ITEM.callItem, 5], [ITEM.enhanceStone, 200], [ITEM.giftMoney, 600]]],
    [662, 9, '月度珍藏', '每月限購1次', 'chest_violet_png', [[ITEM.callItem, 12], [ITEM.magicStone, 60], [ITEM.highGodPill, 80], [ITEM.giftMoney, 1000]]],
    [663, 9, '月度至尊', '每月限購1次', 'chest_red_png', [[ITEM.callItem, 35], [ITEM.godMercenaryDrug, 150], [ITEM.materialBox, 20], [ITEM.giftMoney, 3000]]],
    [651, 10, '強化材料', '每週限購3次', 'anvil_png', [[ITEM.enhanceStone, 100], [ITEM.magicStone, 10]]],
    [652, 10, '進階材料', '每週限購3次', 'wing_png', [[ITEM.wingRankItem, 40], [ITEM.mountRankItem, 40], [ITEM.weaponRankItem, 20], [ITEM.talismanRankItem, 20]]],
    [653, 10, '技能材料', '每週限購3次', 'book_green_png', [[ITEM.roleSkillBook, 60], [ITEM.godMercenaryDrug, 40], [ITEM.skillSoulBookB, 40]]],
];

/** Gifts that are claimed once a day, by the type of their goal. */
// prettier-ignore
const DAILY: [type: number, gift: Gift][] = [
    [GOAL.bonusPackagesGift, [[ITEM.giftMoney, 20], [ITEM.enhanceStone, 5]]],
    [GOAL.investmentFundGift, [[ITEM.giftMoney, 20], [ITEM.wingRankItem, 3]]],
    [GOAL.limitedPackagesGift, [[ITEM.giftMoney, 20], [ITEM.mountRankItem, 3]]],
    [GOAL.dailyRechargeGift, [[ITEM.giftMoney, 20], [ITEM.roleSkillBook, 3]]],
    [GOAL.earnedCardsGift, [[ITEM.giftMoney, 30], [ITEM.enhanceStone, 5]]],
    [GOAL.dailyRechargePageGift, [[ITEM.giftMoney, 20], [ITEM.money, 20000]]],
    [GOAL.rechargeCycleGift, [[ITEM.giftMoney, 20], [ITEM.enhanceStone, 5]]],
    [GOAL.monthlyRechargePageGift, [[ITEM.giftMoney, 30], [ITEM.money, 30000]]],
    [GOAL.petWeekPrivilegesGift, [[ITEM.giftMoney, 20], [ITEM.petRankItem, 3]]],
    [GOAL.vipGift, [[ITEM.premiumMoney, 200]]],
    [GOAL.superVipGift, [[ITEM.premiumMoney, 500]]],
    [GOAL.artifactDailyGift, [[ITEM.giftMoney, 30], [ITEM.magicStone, 1]]],
];

export default {
    bus_list_ser: OFFERS.map(([id, group, title, subtitle, picture]) => ({
        id,
        group,
        tbl: ACTIVITY_PAGE.own,
        title,
        rank_subtitle: subtitle,
        img_entry: picture,
        list_icon: picture,
    })),
    s_achieve: DAILY.map(([type], i) =>
        goalRow(GOAL_CATEGORY.dailyGifts, 1001 + i, { AchieveType: type, GoalVal: 1, GiftID: 7241100 + i, DescInfoID: 900581001 }),
    ),
    s_gift: [
        // The first recharge: one for each day
        ...giftRows(1990017, [SUN_TREE, 1], [ITEM.recruitTicket, 10], [ITEM.giftMoney, 500]),
        ...giftRows(1990021, [ITEM.callItem, 15], [ITEM.materialBox, 10], [ITEM.highGodPill, 100]),
        ...giftRows(450500, [ITEM.giftMoney, 100], [ITEM.enhanceStone, 20], [ITEM.money, 50000]),
        ...giftRows(450501, [ITEM.giftMoney, 200], [ITEM.recruitTicket, 1], [ITEM.roleSkillBook, 10]),
        ...giftRows(450502, [ITEM.petRankItem, 30], [ITEM.giftMoney, 100], [ITEM.materialBox, 1]),
        ...OFFERS.flatMap(([type, , , , , gift]) => giftRows(7241000 + type, ...gift)),
        ...DAILY.flatMap(([, gift], i) => giftRows(7241100 + i, ...gift)),
    ],
} satisfies Rows;
