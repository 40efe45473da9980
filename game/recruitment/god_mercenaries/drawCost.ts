import { GetMoneyCost, type s_level_lottery_item } from '#game';

/** The lottery in which god mercenaries are recruited. */
export const LOTTERY_RECRUIT = 1;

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
