import { Observer, rec, type InBuffer } from '#core';
import {
    drawCost,
    EVT_RECRUIT_COUNTERS,
    GMLotteryInfo,
    GodMerJobSkills,
    ITEM,
    LOTTERY_RECRUIT,
    s_level_lottery,
    VQComAttrMgr,
    type GMLotteryCost,
} from '#game';

/** The recruit lotteries, the altar and the discount. A part of `GodMerMgr`. */
export abstract class GodMerLottery extends GodMerJobSkills {
    /** By lottery type and order. */
    private lotteryObj: Record<number, Record<number, GMLotteryInfo>> = {};
    /** The last request for draws. */
    private order = 0;
    private draws = 0;

    override clearCache(): void {
        super.clearCache();
        this.lotteryObj = {};
        this.order = this.draws = 0;
    }

    UpdLottery(r: InBuffer): void {
        const info = rec(GMLotteryInfo).read(r),
            orders = (this.lotteryObj[info.lotteryType] ??= {});
        Object.assign((orders[info.lotteryLev] ??= info), info);
        Observer.dispatchEvent(EVT_RECRUIT_COUNTERS);
    }

    GetLotteryItem(type: number, order: number): GMLotteryInfo | undefined {
        return this.lotteryObj[type]?.[order];
    }

    GetLotteryConut(type: number, order: number): number {
        return this.GetLotteryItem(type, order)?.count ?? 0;
    }

    updCostItemByOrder(order: number): GMLotteryCost | undefined {
        const row = s_level_lottery.Ins.Query(LOTTERY_RECRUIT, order);
        if (!row) return undefined;
        const isShowReplace = row.replace_cost_item || row.cost_item,
            [oneCostItem, oneCostNum] = this.costOf(order, 1),
            [tenCostItem, tenCostNum] = this.costOf(order, 10),
            [fiftyCostItem, fiftyCostNum] = this.costOf(order, 50);
        const isShow = isShowReplace !== ITEM.premiumMoney && isShowReplace !== ITEM.money;
        return { isShowReplace, isShow, oneCostItem, oneCostNum, tenCostItem, tenCostNum, fiftyCostItem, fiftyCostNum };
    }

    SetLotteryOrder(order: number): void {
        this.order = order;
    }

    SetLotteryNum(draws: number): void {
        this.draws = draws;
    }

    GetLotteryNum(): number {
        return this.draws;
    }

    /** The item that pays for draws of the order asked last. */
    GetLotteryOrderCost(draws: number): number {
        return this.costOf(this.order, draws)[0];
    }

    GetLotteryOrderCostNum(draws: number): number {
        return this.costOf(this.order, draws)[1];
    }

    /** @stub recruitment */
    GetProExtraLotteryConut(): number {
        return 0;
    }
    /** @stub recruitment */
    GetAllExtraLotteryConut(): number {
        return 0;
    }
    /** The altar's record. @stub recruitment */
    GetCallInfo(): { Lev: number; Score: number; PreCardID: number } {
        return { Lev: 0, Score: 0, PreCardID: 0 };
    }
    HasDiscount(): boolean {
        return this.GetDiscountLeft() > 0;
    }
    /** In seconds. @stub recruitment */
    GetDiscountLeft(): number {
        return 0;
    }
    /** @stub recruitment */
    GetLoginDay(): number {
        return 0;
    }

    private costOf(order: number, draws: number): [item: number, count: number] {
        const row = s_level_lottery.Ins.Query(LOTTERY_RECRUIT, order);
        return row ? drawCost(row, draws, VQComAttrMgr.Ins.QueryAmount(row.replace_cost_item)) : [0, 0];
    }
}
