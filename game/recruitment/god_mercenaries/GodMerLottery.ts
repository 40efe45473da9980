import { Observer } from '#core';
import {
    drawCost,
    EVT_RECRUIT_COUNTERS,
    EVT_ALTAR_CARD,
    EVT_ALTAR_SCORE,
    EVT_EXTRA_RECRUIT_PROGRESS,
    EVT_RELOGIN,
    GMCallInfo,
    SerTimeMgr,
    type GMLotteryInfo,
    ITEM,
    LOTTERY_RECRUIT,
    MsgVX,
    s_level_lottery,
    VQComAttrMgr,
    type GMLotteryCost,
} from '#game';

/** The recruit lotteries, the altar and the discount. */
export class GodMerLottery {
    /** By lottery type and order. */
    private lotteryObj: Record<number, Record<number, GMLotteryInfo>> = {};
    /** The last request for draws. */
    private order = 0;
    private draws = 0;
    private extraPoints = 0;
    private callInfo = new GMCallInfo();
    private discountEnd = 0;
    private loginDay = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
    }

    clearCache(): void {
        this.lotteryObj = {};
        this.order = this.draws = this.extraPoints = this.discountEnd = this.loginDay = 0;
        this.callInfo = new GMCallInfo();
    }

    UpdLottery(info: GMLotteryInfo): void {
        const orders = (this.lotteryObj[info.lotteryType] ??= {});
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

    /** False while the answer to earlier draws is awaited. */
    recruit(order: number, draws: number, inPremium = 0): boolean {
        if (!MsgVX.AskGMLottery(LOTTERY_RECRUIT, order, draws, inPremium).send()) return false;
        this.SetLotteryOrder(order);
        this.SetLotteryNum(draws);
        return true;
    }

    SetLotteryOrder(order: number): void {
        this.order = order;
    }

    GetLotteryOrder(): number {
        return this.order;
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

    setExtraPoints(points: number): void {
        this.extraPoints = points;
        Observer.dispatchEvent(EVT_EXTRA_RECRUIT_PROGRESS);
    }

    /** What the bar of the extra recruit shows. */
    GetProExtraLotteryConut(): number {
        return this.extraPoints;
    }

    /** What extra recruits are paid from. */
    GetAllExtraLotteryConut(): number {
        return this.extraPoints;
    }

    setCallInfo(info: GMCallInfo): void {
        const isNewScore = info.Score !== this.callInfo.Score || info.Lev !== this.callInfo.Lev;
        this.callInfo = info;
        Observer.dispatchEvent(isNewScore ? EVT_ALTAR_SCORE : EVT_ALTAR_CARD);
    }

    GetCallInfo(): GMCallInfo {
        return this.callInfo;
    }

    /** @param discountEnd in seconds of the server's clock */
    setCallTimes(discountEnd: number, loginDay: number): void {
        this.discountEnd = discountEnd;
        this.loginDay = loginDay;
    }

    HasDiscount(): boolean {
        return this.GetDiscountLeft() > 0;
    }

    /** In seconds. */
    GetDiscountLeft(): number {
        return Math.max(0, this.discountEnd - SerTimeMgr.Ins.NowRelSec);
    }

    GetLoginDay(): number {
        return this.loginDay;
    }

    private costOf(order: number, draws: number): [item: number, count: number] {
        const row = s_level_lottery.Ins.Query(LOTTERY_RECRUIT, order);
        return row ? drawCost(row, draws, VQComAttrMgr.Ins.QueryAmount(row.replace_cost_item)) : [0, 0];
    }
}
