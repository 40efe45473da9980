// The shops whose goods are drawn anew each day and with each reset. The client's table lacks them, so it asks for their lists.
import {
    ATTR,
    DAY_SECONDS,
    GM_SOUL_EQP_SHOP_RESET_COST,
    ITEM,
    MsgShop,
    s_shop,
    SHOP,
    SHOP_RESET_RIGHTS,
    shopResetsAllowed,
    SSJS_SHOP_RE_COST,
} from '#game';
import { progress } from '../../game/achievements';
import { on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { pay } from '../../game/items';
import { attr } from '../../game/role';
import { countedResets, goodsOf, makeGood, resetShop, sendGoods, shopRule, shopsOf, ticketResets, type Good } from '../../game/shops';

type Ware = [item: number, count: number, price: number];

const GOODS_SHOWN = 9;
const artifacts = [1, 2, 3, 4].map((n): Ware => [ITEM.firstWearableItem + n, 1, 300]);
const growth = [0, 1, 2, 3, 4].map((n): Ware => [ITEM.wingRankItem + n, 10, 40]);

// prettier-ignore
const STOCKS: Record<number, { currency: number; limit: number; wares: Ware[] }> = {
    [SHOP.artifacts]: {
        currency: ITEM.soulCoin,
        limit: 1,
        wares: [
            artifacts[0], [ITEM.artifactMaterial, 10, 60], [ITEM.godEquipMaterial, 10, 40], artifacts[1], [ITEM.godStarStone, 5, 80],
            [ITEM.amuletMaterialA, 10, 50], artifacts[2], [ITEM.artifactMaterial, 50, 260], [ITEM.godMercenaryDrug, 20, 40], artifacts[3],
            [ITEM.amuletMaterialB, 5, 70], [ITEM.highGodPill, 10, 60], [ITEM.recastStone, 10, 80],
        ],
    },
    [SHOP.viePoints]: {
        currency: ITEM.viePoints,
        limit: 3,
        wares: [
            ...growth, [ITEM.enhanceStone, 20, 40], [ITEM.recruitTicket, 1, 200], [ITEM.chatItem, 10, 50], [ITEM.roleSkillBook, 5, 50],
            [ITEM.highGodPill, 5, 90], [ITEM.rebirthItem, 1, 150], [ITEM.godStarStone, 5, 100], [ITEM.firstJewelPackage, 1, 60],
        ],
    },
};

/** A run of the stock that begins elsewhere with each day and, in other steps, with each reset. Every third good is marked down. */
function drawGoods(c: Connection, type: number): Good[] {
    const { currency, limit, wares } = STOCKS[type];
    const first = 4 * Math.floor(c.store.clock.midnight / DAY_SECONDS) + GOODS_SHOWN * (shopsOf(c).resets[type] ?? 0);
    return Array.from({ length: GOODS_SHOWN }, (_, place) => {
        const at = (first + place) % wares.length;
        const [item, count, price] = wares[at];
        return makeGood(type * 1000 + at + 1, [[currency, place % 3 === 1 ? Math.round(price * 0.8) : price]], [[item, count]], {
            limit,
            oldPrice: price,
        });
    });
}

for (const type of Object.keys(STOCKS).map(Number)) shopRule(type, { goods: c => drawGoods(c, type) });

/** Where the goods stay the same, only those that were bought make a reset useful. */
const changesShop = (c: Connection, type: number) =>
    !s_shop.Ins.Query(type) || goodsOf(c, type).some(good => shopsOf(c).bought[good.goodID]);

/** Takes what a reset costs; false when none is allowed or it can't be paid. */
function payReset(c: Connection, type: number): boolean {
    const allowed = shopResetsAllowed(type, attr(c, ATTR.vipLevel), goal => progress(c, goal).reached > 0);
    const isAllowed = countedResets(c, type) < allowed;
    if (type === SHOP.viePoints) return isAllowed && pay(c, [[ITEM.premiumMoney, SSJS_SHOP_RE_COST]]);
    if (isAllowed) return true;
    if (type === SHOP.mine || !changesShop(c, type) || !pay(c, [[ITEM.soulShopResetItem, GM_SOUL_EQP_SHOP_RESET_COST]])) return false;
    ticketResets(c)[type] = (ticketResets(c)[type] ?? 0) + 1;
    return true;
}

function reset(c: Connection, type: number): void {
    if (!(type in SHOP_RESET_RIGHTS) || !payReset(c, type)) return c.send(MsgShop, 34, 0);
    resetShop(c, type);
    sendGoods(c, type);
}

on(MsgShop.AskShopReset, reset);
on(MsgShop.AskShopReset2, reset);
