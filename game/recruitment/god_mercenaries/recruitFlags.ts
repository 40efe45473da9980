import { Ins, Observer } from '#core';
import {
    ATTR,
    EVT_ACHIEVE_PROGRESS,
    EVT_ALTAR_RECRUITED,
    EVT_ALTAR_SCORE,
    EVT_CARD_GAINED,
    EVT_EXTRA_RECRUIT_PROGRESS,
    EVT_GM_CALL_CHANGED,
    EVT_RELOGIN,
    EVT_SERVER_TICK,
    EVT_SHOP_BOUGHT,
    EVT_SHOP_GOODS,
    EVT_TOWER_PROGRESS,
    FLAG,
    FlagBase,
    GIFT_GOD_DOT,
    GOD_MER_ALTAR_OPEN_VIP,
    GOD_MER_EXTRA_OPEN_VIP,
    GOD_MER_OPEN_LEV,
    GOD_MER_RES_OPEN_LEV,
    GodMerMgr,
    idsBetween,
    isCalled,
    ITEM,
    LOTTERY_RECRUIT,
    MainCommon,
    MAX_EXTRA_LOTTERY_NUM,
    OPEN_MER_SEVEN_LEV,
    RECRUIT_COUNTS,
    RECRUIT_ORDER,
    RECRUIT_UNLOCK_GOALS,
    s_achieve,
    s_item_type,
    s_level_lottery,
    s_sj_call,
    SHOP,
    SoulPackage,
    TASK_STATE,
    TASK_TYPE,
    TaskMgr,
    VQComAttrMgr,
    VQShopMgr,
    type Dot,
    type FlagTriggers,
} from '#game';

/** The first keys of the recruit's red dot. */
export const RECRUIT_DOT = { freeDraw: 1, unlockAward: 2, tickets: 3 } as const;
/** What the recruit hall shows; it has no way to the awards that open an order. */
export const RECRUIT_HALL_DOTS: readonly Dot[] = [RECRUIT_DOT.freeDraw, RECRUIT_DOT.tickets].map((key): Dot => [FLAG.gmLottery, key]);
/** Second keys of `freeDraw`, beside the order whose draw is free. */
export const FREE_DRAW = { extra: 4, altar: 5 } as const;
const ORDERS = [1, 2, 3, 4, 5];
const SOUL_ITEMS = 17;

const recruitRow = (order: number) => s_level_lottery.Ins.Query(LOTTERY_RECRUIT, order);

/** By `RECRUIT_DOT`: (free draw, order, 1), (unlock award, order) and (tickets, order, draws). */
export class GMLotteryFlag extends FlagBase {
    static get Ins(): GMLotteryFlag {
        return Ins(GMLotteryFlag);
    }

    override flagID = FLAG.gmLottery;

    /** The achievement type that unlocks an order. */
    readonly unlockAchTypes = RECRUIT_UNLOCK_GOALS;

    protected override triggers(): FlagTriggers {
        const tickets = ORDERS.flatMap(order => recruitRow(order)?.replace_cost_item || []);
        return {
            attrs: [ATTR.level, ATTR.vipLevel, ATTR.freeRecruits, ATTR.totalRecharge, ...tickets],
            events: [EVT_EXTRA_RECRUIT_PROGRESS, EVT_ALTAR_SCORE, EVT_ALTAR_RECRUITED],
            achievements: Object.values(this.unlockAchTypes) as number[],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckOpen(GOD_MER_RES_OPEN_LEV)) return;
        const own = VQComAttrMgr.Ins,
            vipLevel = own.Query<number>(ATTR.vipLevel, 0),
            altar = GodMerMgr.Ins.GetCallInfo(),
            altarPrice = s_sj_call.Ins.Query(altar.Lev)?.score ?? Infinity;
        this.Set(own.Query<number>(ATTR.freeRecruits, 0) > 0, RECRUIT_DOT.freeDraw, RECRUIT_ORDER.best, 1);
        this.Set(
            vipLevel >= GOD_MER_EXTRA_OPEN_VIP && GodMerMgr.Ins.GetProExtraLotteryConut() >= MAX_EXTRA_LOTTERY_NUM,
            RECRUIT_DOT.freeDraw,
            FREE_DRAW.extra,
            1,
        );
        this.Set(vipLevel >= GOD_MER_ALTAR_OPEN_VIP && altar.Score >= altarPrice, RECRUIT_DOT.freeDraw, FREE_DRAW.altar, 1);
        for (const order of ORDERS) {
            const ticket = recruitRow(order)?.replace_cost_item,
                goalType = this.unlockAchTypes[order],
                goal = goalType && s_achieve.Ins.QueryItemByAchieveType(goalType);
            if (ticket) for (const count of RECRUIT_COUNTS) this.Set(own.QueryAmount(ticket) >= count, RECRUIT_DOT.tickets, order, count);
            if (goal) this.Set(goal.CanGet() && !goal.IsDone(), RECRUIT_DOT.unlockAward, order);
        }
    }
}

/** By shop type and place: a call can be paid. */
export class GMCallFlag extends FlagBase {
    static get Ins(): GMCallFlag {
        return Ins(GMCallFlag);
    }

    override flagID = FLAG.gmCall;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level, ITEM.callItem, ITEM.godKingSpar, ITEM.godBeastCostItem],
            events: [EVT_SHOP_GOODS, EVT_SHOP_BOUGHT, EVT_GM_CALL_CHANGED, EVT_CARD_GAINED],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const shop of [SHOP.mateCalls, SHOP.godCalls]) this.CheckExt(shop);
    }

    CheckExt(shopType: number): void {
        this.OnNotifyToUpdate();
        if (!MainCommon.CheckOpen(OPEN_MER_SEVEN_LEV)) return;
        const goods = VQShopMgr.Ins.GetShopArr(shopType);
        this.watch({ attrs: goods.map(good => good.idItemType) });
        goods.forEach((good, place) => this.Set(!isCalled(good) && !VQShopMgr.Ins.CheckCost(good), shopType, place));
    }

    /** The currencies are known only when the goods have come. */
    InitItemEvt(shopType: number): void {
        this.watch({
            attrs: VQShopMgr.Ins.GetShopArr(shopType)[0]
                ?.getValidBuyCost()
                .map(cost => cost.costItem),
        });
    }
}

/** The list of the calls' discount has not been seen in this login. */
export class GmCallDisFlag extends FlagBase {
    static get Ins(): GmCallDisFlag {
        return Ins(GmCallDisFlag);
    }

    override flagID = FLAG.gmCallDis;

    private isSeen = false;

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, () => (this.isSeen = false));
    }

    set HasLook(isSeen: boolean) {
        this.isSeen = isSeen;
        this.Notify();
    }

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_SERVER_TICK] };
    }

    override UpdateOp(): void {
        this.Set(!this.isSeen && MainCommon.CheckOpen(GOD_MER_OPEN_LEV) && GodMerMgr.Ins.HasDiscount());
    }
}

/** By element: the king's soul can be bought, or enough of it is held to call him. */
export class GodKingPalaceFlag extends FlagBase {
    static get Ins(): GodKingPalaceFlag {
        return Ins(GodKingPalaceFlag);
    }

    override flagID = FLAG.godKingPalace;

    protected override triggers(): FlagTriggers {
        return {
            attrs: idsBetween(ITEM.firstSoulItem, ITEM.firstSoulItem + SOUL_ITEMS - 1),
            events: [EVT_TOWER_PROGRESS, EVT_SHOP_GOODS, EVT_SHOP_BOUGHT],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        this.watch({ attrs: VQShopMgr.Ins.getCostItems(SHOP.godKingPalace) });
        for (const good of VQShopMgr.Ins.GetShopArr(SHOP.godKingPalace)) {
            const soul = good.idItemType,
                needed = SoulPackage[soul]?.[0];
            this.Set(
                VQShopMgr.Ins.IsCanBuyItem(good) || (!!needed && MainCommon.CheckItemNumEx(soul, needed)),
                s_item_type.Ins.Query(soul)?.element_type ?? 0,
            );
        }
    }
}

/** The god mercenary that every player is given can be claimed. */
export class SendGMFlag extends FlagBase {
    static get Ins(): SendGMFlag {
        return Ins(SendGMFlag);
    }

    override flagID = FLAG.sendGM;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_ACHIEVE_PROGRESS], tasks: [TASK_TYPE.godMercenaryGift] };
    }

    override UpdateOp(): void {
        const task = TaskMgr.Ins.GetTaskData(TASK_TYPE.godMercenaryGift);
        this.Set(!!task && TaskMgr.Ins.getTaskState(task.id) === TASK_STATE.claimable, GIFT_GOD_DOT);
    }
}
