import {
    ATTR,
    GAIN,
    IMsgShop,
    isUseless,
    MsgShop,
    s_card,
    s_goods_discount,
    s_shop,
    s_shop_buy_num,
    s_item_type,
    s_shop_discount,
    ser_shop_data_item,
    shopOfGood,
    type loc_shop_data_item,
} from '#game';
import { runs } from './announcements';
import { cardOfType } from './cards';
import { packedTime } from './Clock';
import type { Connection } from './Connection';
import { did } from './deeds';
import { hook } from './hooks';
import { grant, held, multiplied, pay, withPremium, type Amount } from './items';
import { Registry } from './Registry';
import { attr } from './role';
import { isInSeason, timesOfSeason, type Season } from './seasons';
import { dailyState } from './state';

export type Good = loc_shop_data_item;

/** What a shop does otherwise than most. */
export interface ShopRule {
    /** Its goods, for a shop that the client's table lacks; the client then asks for the list. */
    goods?: (c: Connection) => Good[];
    /** Whether a good with a lock is open; without this none is. */
    isUnlocked?: (c: Connection, good: Good) => boolean;
    /** A further condition for a purchase. */
    allows?: (c: Connection, good: Good, count: number) => boolean;
    /** What it takes in place of the good's prices, and gives in place of its items. */
    takes?: (c: Connection, costs: Amount[]) => Amount[];
    gives?: (c: Connection, items: Amount[]) => Amount[];
    /** Bought counts outlast the day, but not the season. */
    keepsCounts?: boolean;
    /** It is open on these days only. */
    days?: Season;
    /** When it closes, in seconds; by itself at the end of `days`. */
    endsAt?: (c: Connection) => number;
    /** How the goods are shown, one of `GAIN`. The default is the request's tag, or toasts. */
    method?: number;
}

/** By shop type. Every shop of `s_shop` or of this map is open, but for its `days`. */
export const shopRules = new Registry<number, ShopRule>(type => `The shop ${type} has two rules`);

/** Says what a shop does otherwise: `shopRule(SHOP.arena, { days })`. */
export function shopRule(type: number, rule: ShopRule): void {
    shopRules.set(type, rule);
}

/** A player who has the card that a good activates, or another such good, would get nothing for the price. */
export const lacksCard = (c: Connection, { idItemType }: Good): boolean =>
    !held(c, idItemType) && !cardOfType(c, s_card.Ins.GetAcivateCard(idItemType));

/** A purchase is paid and given; its result is about to be sent. */
export const onBought = hook<[good: Good, count: number]>();

/** Bought counts by good, today's resets by shop. */
export const shopsOf = dailyState(
    'shops',
    () => ({ resets: {} as Record<number, number> }),
    () => ({ bought: {} as Record<number, number> }),
);

/** Today's resets that a ticket paid, by shop. */
export const ticketResets = dailyState('ticketResets', () => ({}) as Record<number, number>);
/** The resets that count against the day's limit: a limit that is raised after tickets were used still brings more. */
export const countedResets = (c: Connection, type: number): number => (shopsOf(c).resets[type] ?? 0) - (ticketResets(c)[type] ?? 0);

const MAX_COUNT = 9999;
const NO_TAG = 255;
const COST_PLACES = [0, 1, 2];

export const goodsOf = (c: Connection, type: number): Good[] => shopRules.get(type)?.goods?.(c) ?? s_shop.Ins.Query(type) ?? [];

function timesOf(c: Connection, type: number) {
    const { endsAt, days, keepsCounts } = shopRules.get(type) ?? {},
        end = endsAt?.(c) ?? (days && timesOfSeason(c, days)[1]) ?? 0,
        refresh = keepsCounts ? end : c.store.clock.midnight;
    return IMsgShop.ShopTimes.of({
        type,
        start: 0,
        end: end ? packedTime(end) : 0,
        refresh: refresh ? packedTime(refresh) : 0,
        resets: countedResets(c, type),
    });
}

export function sendShops(c: Connection): void {
    const types = new Set([...Object.keys(s_shop.Ins.dicData).map(Number), ...shopRules.keys()]);
    c.send(
        MsgShop,
        11,
        [...types].filter(type => isInSeason(c, shopRules.get(type)?.days)).map(type => timesOf(c, type)),
    );
}

/** The bought counts of a shop; `all` also names those that are 0. */
export function sendCounts(c: Connection, type: number, all = false): void {
    const { bought } = shopsOf(c);
    const goods = goodsOf(c, type).filter(good => all || bought[good.goodID]);
    c.send(
        MsgShop,
        15,
        c.now,
        type,
        goods.map(({ goodID }) => IMsgShop.GoodCount.of({ good: goodID, bought: bought[goodID] ?? 0 })),
    );
}

/** The whole list of a shop, without the player's counts. */
export function sendGoods(c: Connection, type: number): void {
    c.send(MsgShop, 13, type);
    for (const good of goodsOf(c, type)) c.send(MsgShop, 14, recordOf(good));
    c.send(MsgShop, 16);
}

function recordOf(good: Good): IMsgShop.GoodsListItem {
    const record = IMsgShop.GoodsListItem.of({
        nGoodsID: good.goodID,
        costItems: good.costInfo.map(cost => cost.costItem),
        costNums: good.costInfo.map(cost => cost.costNum),
        u32OldPrice: good.uOldPrice,
        szTitle: good.title,
        MaxNum: good.canbyeNum,
        saleLev: good.saleLev,
        vipLev: good.vipLev,
        u8Unlock: good.u8Unlock,
    });
    record.lstItemInfo = good.itemObj.map(it => IMsgShop.GoodItemInfo.of({ idItemType: it.idItemType, u32ItemNum: it.unItemAmount }));
    return record;
}

export function clearCounts(c: Connection, type: number): void {
    const { bought } = shopsOf(c);
    for (const id of Object.keys(bought).map(Number)) if (shopOfGood(id) === type) delete bought[id];
}

/** A good that the client's table lacks. The first price may be marked down from `oldPrice`. */
export function makeGood(
    id: number,
    costs: readonly Amount[],
    items: readonly Amount[],
    { limit = 0, oldPrice = 0, title = '' } = {},
): Good {
    const record = IMsgShop.GoodsListItem.of({
        nGoodsID: id,
        costItems: COST_PLACES.map(i => costs[i]?.[0] ?? 0),
        costNums: COST_PLACES.map(i => costs[i]?.[1] ?? 0),
        u32OldPrice: oldPrice,
        szTitle: title || s_item_type.Ins.QueryName(items[0][0]),
        MaxNum: limit,
    });
    record.lstItemInfo = items.map(([idItemType, u32ItemNum]) => IMsgShop.GoodItemInfo.of({ idItemType, u32ItemNum }));
    return new ser_shop_data_item(record);
}

/** Counts a reset, which the caller has allowed and charged. */
export function resetShop(c: Connection, type: number): void {
    const { resets } = shopsOf(c);
    resets[type] = (resets[type] ?? 0) + 1;
    clearCounts(c, type);
    c.send(MsgShop, 20, timesOf(c, type));
}

/** Whether the player may buy so many of a good now. */
function sells(c: Connection, good: Good, count: number): boolean {
    const rule = shopRules.get(shopOfGood(good.goodID)) ?? {},
        vip = attr(c, ATTR.vipLevel),
        limit = s_shop_buy_num.Ins.CanBuyNum(good, vip) || Infinity;
    if (!isInSeason(c, rule.days) || good.saleLev > attr(c, ATTR.level) || good.vipLev > vip) return false;
    if ((shopsOf(c).bought[good.goodID] ?? 0) + count > limit) return false;
    const hasItem = (item: number) => c.role.items.some(it => it.type === item);
    if (isUseless(good, card => !!cardOfType(c, card), hasItem)) return false;
    return (!good.u8Unlock || !!rule.isUnlocked?.(c, good)) && rule.allows?.(c, good, count) !== false;
}

/** What so many of a good cost now: a sale has one price, others may rise with each purchase. */
function costsOf(c: Connection, good: Good, count: number): Amount[] {
    const { goodID } = good,
        hasByeNum = shopsOf(c).bought[goodID] ?? 0,
        sale = s_goods_discount.Ins.query(goodID),
        prices = sale && runs(c, sale.act_type) ? [sale.cost] : good.costInfo;
    return prices.map(({ costItem, costNum }) => [
        costItem,
        Math.round(s_shop_discount.Ins.TotalCost({ goodID, hasByeNum, unCellPrice: costNum }, count)),
    ]);
}

/** The one purchase rule: checks limit, level and lock, takes all prices with their steps, gives, and sends the count. */
export function buy(c: Connection, goodID: number, count: number, tag = NO_TAG): boolean {
    const type = shopOfGood(goodID),
        rule = shopRules.get(type) ?? {},
        good = goodsOf(c, type).find(it => it.goodID === goodID);
    if (!good || count < 1 || count > MAX_COUNT || !sells(c, good, count)) return false;
    const costs = costsOf(c, good, count);
    if (!pay(c, withPremium(c, rule.takes?.(c, costs) ?? costs))) return false;
    const { bought } = shopsOf(c);
    bought[goodID] = (bought[goodID] ?? 0) + count;
    did(c, 'bought', count);
    const items = good.itemObj.map((it): Amount => [it.idItemType, it.unItemAmount]);
    grant(c, multiplied(rule.gives?.(c, items) ?? items, count), rule.method ?? (tag === GAIN.awardWindow ? tag : GAIN.toasts));
    c.send(MsgShop, 10, type, c.now, goodID, bought[goodID], 0);
    onBought.run(c, good, count);
    return true;
}
