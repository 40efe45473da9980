// The first eight days of a server, and the rankings by what players have spent or done.
import { SHOP } from '../../../game/constants/shopTypes';
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { ACTIVITY, ACTIVITY_PAGE } from '../../../game/constants/announcedActivities';
import { JUMP } from '../../../game/constants/jumpIds';
import { ITEM } from '../../../game/constants/itemTypes';
import { activityRow, giftRows, GREAT_RANKING_GIFTS, range, rankAwards, shopGood, type Rows } from '../rows';

const RANKING = { icon: 'cup_png' };
/** Rank type, title, and the least count that takes part. */
const ACTIONS: [rankType: number, title: string, least: number, gift: number][] = [
    [180, '招募排行', 20, 2240005],
    [181, '招募排行', 20, 2240105],
    [185, '寶石排行', 30, 2240305],
    [182, '狩獵排行', 30, 2240205],
    [186, '寶庫排行', 1, 2240405],
    [184, '寶箱排行', 2, 2240505],
    [183, '符文排行', 30, 2240605],
];
/** Gifts of a ranking that asks for nothing but time. */
const SMALL_GIFTS = 1301;
const PLACES = [1, 3, 10, 20, 50, 100],
    TIMES_LEAST = [10, 6, 4, 2.5, 1.5, 1];

const brackets = (least: number, firstGift = GREAT_RANKING_GIFTS) =>
    PLACES.map((last, i) => [last, firstGift + i, Math.ceil(least * TIMES_LEAST[i])] as const);

export default {
    bus_list_ser: [
        activityRow(ACTIVITY.openingBoss, 1, { title: '開服首領', icon: 'horn_png', tbl: ACTIVITY_PAGE.own }),
        activityRow(2501, 1, {
            title: '等級衝刺',
            icon: 'book_green_png',
            desc: '提升隊伍等級，領取成長好禮。',
            itemTitle: '隊伍達到{0}級',
            currDesc: '目前{0}級',
            goType: JUMP.stageBoss,
        }),
        activityRow(2502, 1, {
            title: '戰力飛升',
            icon: 'sword_png',
            showType: 1,
            desc: '戰力越高，獎勵越豐厚。',
            itemTitle: '戰力達到{0}',
            currDesc: '目前戰力{0}',
            goType: JUMP.taskHero,
        }),
        activityRow(2503, 1, {
            title: '鍛造大師',
            icon: 'anvil_png',
            desc: '活動期間合成裝備，累計領獎。',
            itemTitle: '合成裝備{0}次',
            currDesc: '已合成{0}次',
            goType: JUMP.equipmentCreation,
        }),
        activityRow(ACTIVITY.firstServerGoal, 1, {
            title: '全服招募',
            icon: 'card_orange_png',
            showIcon: 1,
            tbl: ACTIVITY_PAGE.twoTargets,
            desc: '全服一起招募夥伴，人人有獎。',
            itemTitle: '全服招募{1}次，自己招募{0}次',
            currDesc: '自己已招募{0}次',
            goType: JUMP.taskRecruit,
        }),
        activityRow(ACTIVITY.firstTier, 1, {
            title: '全民儲值',
            icon: 'diamond_png',
            tbl: ACTIVITY_PAGE.twoTargets,
            showType: 7,
            desc: '儲值的人越多，大家的獎勵越好。',
            itemTitle: '全服{0}人達成，自己也達標',
            goType: JUMP.recharge,
        }),
        activityRow(SHOP.openingEvent, 1, {
            title: '開服特賣',
            icon: 'ticket_png',
            tbl: ACTIVITY_PAGE.shop,
            desc: '開服八天限定，每天補貨。',
        }),
        ...ACTIONS.map(([type, title]) => activityRow(-type, 1, { ...RANKING, title })),
        activityRow(ACTIVITY.openingUnlisted, 1, {
            title: '神將集結',
            icon: 'card_orange_png',
            itemTitle: '擁有{0}位神將',
            currDesc: '已有{0}位',
        }),
        activityRow(-RANK_TYPE.power, 12, {
            ...RANKING,
            title: '戰力排行',
            isFixed: 1,
            tbl: ACTIVITY_PAGE.own,
            showType: 1,
            rank_subtitle: '戰力',
            rank_desc1: '提升戰力，爭奪榜首。',
            rank_desc2: '戰力達到{0}可獲參與獎',
            rank_desc3: '戰力達到{0}',
            rank_desc4: '榜首專屬獎勵',
        }),
        activityRow(ACTIVITY.yearBoss, 2, {
            title: '年獸餘威',
            icon: 'flag_png',
            desc: '完成目標，領取挑戰年獸的門票。',
            itemTitle: '擊敗首領{0}次',
            currDesc: '已擊敗{0}次',
            goType: JUMP.dailyBosses,
        }),
        activityRow(10485, 2, { ...RANKING, title: '消費排行', tbl: ACTIVITY_PAGE.own }),
        activityRow(10486, 2, { ...RANKING, title: '積分排行', tbl: ACTIVITY_PAGE.own }),
        activityRow(ACTIVITY.totalRecharge, 5, {
            title: '累計儲值',
            icon: 'diamond_png',
            desc: '累計的儲值都算在內，達標就能領取豪禮。',
            itemTitle: '累計儲值${0}',
            currDesc: '已儲值${0}',
            goType: JUMP.recharge,
        }),
    ],
    s_pk_daypos_award: [
        ...ACTIONS.flatMap(([type, , least]) => rankAwards(type, brackets(least))),
        ...range(1, 2).flatMap(set => rankAwards(107, brackets(10000), set)),
        ...range(1, 4).flatMap(set => rankAwards(108, brackets(3000, SMALL_GIFTS), set)),
    ],
    s_gift: [
        ...PLACES.flatMap((_, i) =>
            giftRows(
                GREAT_RANKING_GIFTS + i,
                [ITEM.giftMoney, [5000, 3000, 2000, 1200, 800, 500][i]],
                [ITEM.callItem, [20, 12, 8, 5, 3, 2][i]],
                [ITEM.money, 1000000 - 150000 * i],
            ),
        ),
        ...ACTIONS.flatMap(([, , , id]) =>
            giftRows(id, [ITEM.giftMoney, 100], [ITEM.recruitTicket, 2], [ITEM.enhanceStone, 30], [ITEM.money, 100000]),
        ),
        ...[1772004, 1772104].flatMap(id => giftRows(id, [ITEM.callItem, 3], [ITEM.enhanceStone, 60], [ITEM.money, 300000])),
        ...[1771004, 1771304, 1771404, 1771104].flatMap(id =>
            giftRows(id, [ITEM.giftMoney, 200], [ITEM.materialBox, 3], [ITEM.money, 200000]),
        ),
    ],
    // The opening sale: 131 and what it sells, for premium money.
    s_shop: [
        shopGood(131001, '召喚令', 1103, 3, [[ITEM.premiumMoney, 200]], { oldPrice: 280 }),
        shopGood(131002, '強化石×10', 1101, 20, [[ITEM.premiumMoney, 15]], { oldPrice: 20 }),
        shopGood(131003, '金幣寶箱', 1104, 10, [[ITEM.premiumMoney, 20]], { oldPrice: 30 }),
        shopGood(131004, '材料寶箱', 1105, 10, [[ITEM.premiumMoney, 40]], { oldPrice: 50 }),
        shopGood(131005, '重生石', 1139, 5, [[ITEM.premiumMoney, 60]], { oldPrice: 80 }),
    ],
} satisfies Rows;
