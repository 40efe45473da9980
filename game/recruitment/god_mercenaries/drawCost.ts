import {
    ATTR,
    GetMoneyCost,
    GetRecruitCost,
    GOD_SOUL_COST_DIS,
    GOD_SOUL_ONE_COST,
    ITEM,
    s_gift,
    s_week_activity,
    ui,
    type s_gift_item,
    type s_level_lottery_item,
} from '#game';

/** The lottery in which god mercenaries are recruited. */
export const LOTTERY_RECRUIT = 1;
/** The lottery of the god king altar; it uses only its first order. */
export const LOTTERY_GOD_KING = 3;
export const RECRUIT_ORDER = { basic: 1, friendship: 2, best: 3 } as const;
/** The record type of the log of recruited cards. */
export const RECRUIT_LOG = 9001;
/** Week activities that lower a price: that of ten and fifty draws, and that of new voyages. */
export const WEEK_OFFER = { draws: 31, voyages: 32 } as const;

/** What 1, 10 and 50 draws of an order cost the player now. */
export interface GMLotteryCost {
    /** The item that is shown as the order's currency, and whether it needs a display of its own. */
    isShowReplace: number;
    isShow: boolean;
    oneCostItem: number;
    oneCostNum: number;
    tenCostItem: number;
    tenCostNum: number;
    fiftyCostItem: number;
    fiftyCostNum: number;
}

/** What draws cost a player who holds so many of the order's tickets: those pay only when they cover all draws. */
export function drawCost(order: s_level_lottery_item, draws: number, tickets: number): [item: number, count: number] {
    const needed = GetMoneyCost(draws);
    if (order.replace_cost_item && needed && tickets >= needed) return [order.replace_cost_item, needed];
    return [order.cost_item, draws < 10 ? order.one_cost_num * draws : (order.ten_cost_num * draws) / 10];
}

/** An order with a sure prize at the end of each cycle of draws. Only these have a free draw. */
export const isCycleOrder = (order: s_level_lottery_item): boolean => order.need_count > 0 || order.need_count2 > 0;

/** What lowers the price of draws: free draws and tickets held, and this week's price of ten draws in premium money. */
export interface DrawMeans {
    freeDraws?: number;
    tickets?: number;
    weeklyPrice?: number;
}

/** What is taken for draws: the free draw, else tickets, else the weekly price, else the order's own. */
export function drawPayment(
    order: s_level_lottery_item,
    draws: number,
    { freeDraws = 0, tickets = 0, weeklyPrice = 0 }: DrawMeans,
): [item: number, count: number] {
    if (draws === 1 && freeDraws > 0 && isCycleOrder(order)) return [ATTR.freeRecruits, 1];
    const [item, count] = drawCost(order, draws, tickets),
        isCheaper = weeklyPrice > 0 && item === ITEM.premiumMoney && (draws === 10 || draws === 50);
    return [item, isCheaper ? (weeklyPrice * draws) / 10 : count];
}

/** The price while such an offer runs, else 0. */
export function weekOfferPrice(offer: number): number {
    return ui.callInsFn('WeekActivityMgr', 'isOpen', offer) ? (s_week_activity.Ins.Query(offer)?.extVal ?? 0) : 0;
}

/** The price of draws that are bought outright with premium money. */
export function premiumDrawPrice(draws: number, isDiscounted = false): number {
    return Math.round(draws * (isDiscounted ? GOD_SOUL_ONE_COST * GOD_SOUL_COST_DIS : GetRecruitCost(draws) || GOD_SOUL_ONE_COST));
}

/** The prizes of a gift that is drawn from, each with its chance from 0 to 1. In such a gift an entry's group is its weight. */
export function drawOdds(giftId: number): { prize: s_gift_item; chance: number }[] {
    const prizes = s_gift.Ins.QueryImm(giftId),
        weightOf = (prize: s_gift_item) => prize.item_group || 1,
        total = prizes.reduce((sum, prize) => sum + weightOf(prize), 0);
    return prizes.map(prize => ({ prize, chance: weightOf(prize) / total }));
}
