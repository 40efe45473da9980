// After servers have merged.
import { RANK_TYPE } from '../../../game/constants/rankTypes';
import { ACTIVITY, ACTIVITY_PAGE } from '../../../game/constants/announcedActivities';
import { JUMP } from '../../../game/constants/jumpIds';
import { ITEM } from '../../../game/constants/itemTypes';
import { CARD_KIND } from '../../../game/constants/cardAttributes';
import { activityRow, giftRows, GREAT_RANKING_GIFTS, range, rankAwards, shopGood, type Prize, type Rows } from '../rows';
/** Packs of a chain, the next one richer and dearer. */
const CHAINS: [name: string, item: number, price: number][] = [
    ['強化', ITEM.enhanceStone, 60],
    ['招募', ITEM.recruitTicket, 120],
    ['召喚', ITEM.callItem, 240],
    ['寶箱', ITEM.materialBox, 90],
];
const STEPS = 3;
/** What bosses drop during the merge's events, and the exchange takes. */
const TOKEN = ITEM.festivalPoints;

const mergeRow = (id: number, look: Parameters<typeof activityRow>[2]) => activityRow(id, 3, look);

const WING_RANKING = RANK_TYPE.wings;
const places = (firstGift: number) => [1, 3, 10, 20, 50, 100].map((last, i) => [last, firstGift + i, 0] as const);
/** The wheel's eight prizes on each day since the merge, with their weights; the last one is the day's best. */
const WHEEL = 506850;
const wheelPrizes = (day: number): Prize[] => [
    [ITEM.money, 100000, 30],
    [ITEM.enhanceStone, 30, 24],
    [ITEM.giftMoney, 50, 18],
    [ITEM.materialBox, 2, 14],
    [ITEM.recruitTicket, 2, 10],
    [ITEM.callItem, 2, 8],
    [ITEM.premiumMoney, 200, 3],
    [[60501, ITEM.godKingSpar, 60503, ITEM.godPill][day % 4], [10, 20, 10, 800][day % 4], 1],
];

export default {
    bus_list_ser: [
        mergeRow(ACTIVITY.mergeLogin, {
            title: '登入好禮',
            icon: 'calendar_png',
            desc: '合服期間每天登入，都有好禮。',
            itemTitle: '登入第{0}天',
        }),
        mergeRow(ACTIVITY.mergeBossScore, {
            title: '首領積分',
            icon: 'horn_png',
            desc: '擊敗首領累積積分，領取獎勵。',
            itemTitle: '積分達到{0}',
            goType: JUMP.dailyBosses,
        }),
        mergeRow(ACTIVITY.mergeGiftPacks, {
            title: '合服禮包',
            icon: 'chest_png',
            tbl: ACTIVITY_PAGE.own,
            desc: '一檔售完，更豐厚的下一檔隨即上架。',
        }),
        mergeRow(ACTIVITY.mergeExchange, { title: '代幣兌換', icon: 'ticket_png', tbl: ACTIVITY_PAGE.own }),
        mergeRow(ACTIVITY.mergeWheel, {
            title: '合服轉盤',
            icon: 'star_png',
            tbl: ACTIVITY_PAGE.own,
            desc: '每天更換獎品，每次抽獎附贈代幣。',
        }),
        mergeRow(ACTIVITY.mergeFund, { title: '合服基金', icon: 'diamond_png' }),
        mergeRow(ACTIVITY.mergeSpending, {
            title: '消費排行',
            icon: 'cup_png',
            tbl: ACTIVITY_PAGE.own,
            desc: '每天依消費的元寶排名，24:00結算。',
            goType: JUMP.premiumShop,
        }),
        mergeRow(ACTIVITY.mergeRechargeTotal, {
            title: '首儲累計',
            icon: 'diamond_violet_png',
            desc: '合服期間累計儲值，領取豪禮。',
            itemTitle: '累計儲值${0}',
            goType: JUMP.recharge,
        }),
        mergeRow(ACTIVITY.mergeWingGoals, {
            title: '羽翼衝階',
            icon: 'wing_png',
            desc: '提升羽翼階數，領取好禮。',
            itemTitle: '羽翼達到{0}',
            goType: JUMP.wing,
            cardType: CARD_KIND.wing,
        }),
        mergeRow(ACTIVITY.mergeArena, {
            title: '競技爭鋒',
            icon: 'cup_png',
            desc: '競技場名次越高，獎勵越豐厚。',
            itemTitle: '競技場達到第{0}名',
            goType: JUMP.arena,
        }),
        mergeRow(ACTIVITY.mergeFestivalTotal, {
            title: '慶典累儲',
            icon: 'chest_violet_png',
            desc: '慶典期間累計儲值，再送好禮。',
            itemTitle: '累計儲值${0}',
            goType: JUMP.recharge,
        }),
        mergeRow(-WING_RANKING, { title: '羽翼排行', icon: 'wing_png', desc: '比一比誰的羽翼最強，每天24:00結算。', goType: JUMP.wing }),
        mergeRow(ACTIVITY.mergeDailyRecharge, {
            title: '天天儲值',
            icon: 'diamond_png',
            desc: '每天儲值，天天有獎。',
            itemTitle: '今日儲值${0}',
            goType: JUMP.recharge,
        }),
    ],
    s_pk_daypos_award: [
        ...range(93, 103).flatMap(type => rankAwards(type, places(GREAT_RANKING_GIFTS), 1)),
        ...rankAwards(WING_RANKING, places(1301)),
    ],
    s_gift: [
        ...range(0, 11).flatMap(day => giftRows(WHEEL + day, ...wheelPrizes(day))),
        ...CHAINS.flatMap(([, item], chain) =>
            range(0, STEPS - 1).flatMap(step =>
                giftRows(
                    7264001 + 10 * chain + step,
                    [item, 5 * (step + 1)],
                    [ITEM.giftMoney, 50 * (step + 1)],
                    [ITEM.money, 50000 * (step + 1)],
                ),
            ),
        ),
    ],
    s_shop: [
        ...range(0, STEPS - 1).flatMap(step =>
            CHAINS.map(([name, , price], chain) => {
                const id = 148001 + 4 * step + chain,
                    next = step < STEPS - 1 ? id + 4 : 0;
                return shopGood(id, `${name}禮包${step + 1}`, 7264001 + 10 * chain + step, 2, [[ITEM.premiumMoney, price * (step + 1)]], {
                    next,
                });
            }),
        ),
        shopGood(162001, '召喚令', 1103, 5, [[TOKEN, 120]]),
        shopGood(162002, '強化石×10', 1101, 20, [[TOKEN, 10]]),
        shopGood(162003, '魔階石×5', 1102, 10, [[TOKEN, 20]]),
        shopGood(162004, '金幣寶箱', 1104, 10, [[TOKEN, 15]]),
        shopGood(162005, '重生石', 1139, 3, [[TOKEN, 60]]),
    ],
} satisfies Rows;
