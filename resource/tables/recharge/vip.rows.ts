import { OFFLINE_PRIVILEGE_VIP } from '../../../game/constants/balance/gates';
import { ITEM } from '../../../game/constants/itemTypes';
import { VIP_RIGHT } from '../../../game/constants/vipRights';
import rights from '../base/s_vip_2.json';
import { giftRows, range, type Rows } from '../rows';

const HIGHEST = 12;

const valueOf = (right: number, vip: number): number => rights.s_vip_2.find(([id]) => id === right)![vip + 1];
const percentOf = (right: number, vip: number): number => valueOf(right, vip) / 100;

/** What a level is bought for. A line with nothing to tell is left out. */
const linesOf = (vip: number): string[] => {
    const count = (right: number, text: (count: number) => string) => {
        const value = valueOf(right, vip);
        return value ? [text(value)] : [];
    };
    return [
        ...count(VIP_RIGHT.fastFights, n => `每日可快速戰鬥${n}次`),
        ...count(VIP_RIGHT.moneyExchanges, n => `每日可兌換金幣${n}次`),
        ...count(VIP_RIGHT.arenaResets, n => `每日可重置競技場${n}次`),
        ...count(VIP_RIGHT.materialFights, n => `每個材料副本每日可加購${n}次`),
        ...count(VIP_RIGHT.areaBossFights, n => `野外首領與世界首領每日各可加購${n}次`),
        ...count(VIP_RIGHT.escorts, n => `押鏢與劫鏢每日各可加購${n}次`),
        ...count(VIP_RIGHT.gloryFights, n => `榮耀之戰每日可加購${n}次`),
        ...count(VIP_RIGHT.artifactShopResets, n => `神器商店與碎片商店每日各可免費重置${n}次`),
        `掛機收益+${percentOf(VIP_RIGHT.offlineGains, vip)}%`,
        ...(vip >= OFFLINE_PRIVILEGE_VIP ? ['離線期間另有額外的經驗與金幣'] : []),
        `經驗球（限領一次）經驗+${percentOf(VIP_RIGHT.experienceBall, vip)}%`,
        ...count(VIP_RIGHT.petSkillLocks, n => `洗練寵物技能時可鎖定${n}個技能`),
        ...count(VIP_RIGHT.guildEnvelopes, n => `每日可搶公會紅包${n}個`),
        ...count(VIP_RIGHT.auctionSales, n => `每日拍賣收益的元寶上限${n}`),
        ...count(VIP_RIGHT.guildTasksAtOnce, () => '可一鍵完成公會任務'),
        ...count(VIP_RIGHT.escortFinish, n => `每日可免費立即完成押鏢${n}次`),
        ...count(VIP_RIGHT.contendSweep, () => '可一鍵掃蕩公會爭霸'),
    ];
};

/** The gifts of the free levels are steps of one ladder, on which a level's own is seven steps above its daily one. */
const freeGift = (step: number): number => (step > 15 ? 7242200 : 1200) + step;

export default {
    s_free_vip: range(0, 18).map(vip => ({
        vip_lev: vip,
        need_exp: 100 * vip ** 2,
        lev_gift: freeGift(vip + 7),
        day_gift: freeGift(vip),
        bag: 5 * vip,
        arr_type0: 2,
        arr_val0: 50 * vip,
        arr_type1: 3,
        arr_val1: 30 * vip,
        arr_type2: 1,
        arr_val2: 200 * vip,
        extra_offline_gift_time: 1800 * vip,
        voyage_point_max: 15000 + 1000 * vip,
    })),
    // The steps up to 15 stand in `base/s_gift.json`.
    s_gift: range(16, 25).flatMap(step =>
        giftRows(
            freeGift(step),
            [ITEM.giftMoney, 50 * (step + 1)],
            [ITEM.enhanceStone, 5 * (step + 2)],
            [ITEM.money, 5000 * (step + 1)],
            [ITEM.callItem, 1 + Math.floor(step / 5)],
        ),
    ),
    s_vip_right: range(1, HIGHEST).map(vip => {
        const price = valueOf(VIP_RIGHT.payments, vip) / 100;
        return [vip, `累計儲值$${price}可達到\n<font color=0xb8741c>VIP${vip}</font>特權：\n${linesOf(vip).join('\n')}`];
    }),
} satisfies Rows;
