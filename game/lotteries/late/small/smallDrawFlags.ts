import { Ins } from '#core';
import {
    ACTIVITY,
    ATTR,
    ENABLE_WEEK_LUCK,
    EVT_JADE_OFFER,
    EVT_SERVER_TICK,
    EVT_WEEK_LUCK,
    EVT_WEEK_LUCK_GOT,
    FLAG,
    FlagBase,
    GOAL,
    GOAL_CATEGORY,
    ITEM,
    MainCommon,
    s_achieve,
    VQComAttrMgr,
    type FlagTriggers,
} from '#game';
import {
    isInWars,
    RECHARGE_BOX,
    s_lottery,
    VQJadePavilionMgr,
    WEEK_LUCK_DOT,
    WEEK_LUCK_LOTTERY,
    WeekKFBattleMgr,
    WeekLuckMgr,
} from '#late';

const DAILY_GIFT = { category: GOAL_CATEGORY.luckyWheelGift, type: GOAL.luckyWheelGift };

/** The daily draw: a key for the day's first, and the gift that brings one. */
export class DayLimitFlag extends FlagBase {
    static get Ins(): DayLimitFlag {
        return Ins(DayLimitFlag);
    }
    override flagID = FLAG.dayLimit;

    protected override triggers(): FlagTriggers {
        return { attrs: [ITEM.luckyKey, ATTR.luckyDraws, ITEM.premiumMoney], achievements: [DAILY_GIFT.type] };
    }

    override UpdateOp(): void {
        const costsKey = VQComAttrMgr.Ins.GetLuckyLotteryItemId() === ITEM.luckyKey;
        this.Reset();
        this.Set(costsKey && MainCommon.CheckItemNumEx(ITEM.luckyKey, 1), ITEM.luckyKey);
        this.Set(!!s_achieve.Ins.QueryTutorAch(DAILY_GIFT.category, DAILY_GIFT.type)?.CanGet(), DAILY_GIFT.type);
    }
}

/** The cards of the weekly war: a draw can be paid, or a card waits to be turned. */
export class WeekLuckFlag extends FlagBase {
    static get Ins(): WeekLuckFlag {
        return Ins(WeekLuckFlag);
    }
    override flagID = FLAG.weekLuck;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ITEM.weekLuckTicket], events: [EVT_SERVER_TICK, EVT_WEEK_LUCK, EVT_WEEK_LUCK_GOT] };
    }

    override UpdateOp(): void {
        const waits = WeekLuckMgr.Ins.GetCanGetFlag(),
            price = s_lottery.Ins.Query(WEEK_LUCK_LOTTERY);
        this.Reset();
        // Only the weekly war leads to the cards.
        if (!ENABLE_WEEK_LUCK || !isInWars() || !WeekKFBattleMgr.Ins.CanViewKFZ()) return;
        const canPay = !!price && MainCommon.CheckItemNumEx(price.costItem, price.costNum);
        this.Set(!waits && canPay, WEEK_LUCK_DOT.draw);
        this.Set(waits, WEEK_LUCK_DOT.card);
    }
}

/** A stage of the recharge box was paid and its gift not taken. */
export class XsdbFlag extends FlagBase {
    static get Ins(): XsdbFlag {
        return Ins(XsdbFlag);
    }
    override flagID: number = FLAG.xsdb;
    protected readonly types: readonly number[] = RECHARGE_BOX;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_JADE_OFFER] };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const type of this.types) this.Set(!!VQJadePavilionMgr.Ins.GetRecData(type)?.waits, type);
    }
}

/** The same for the jade pavilion. */
export class JadePavilionFlag extends XsdbFlag {
    static override get Ins(): JadePavilionFlag {
        return Ins(JadePavilionFlag);
    }
    override flagID = FLAG.jadePavilion;
    protected override readonly types = [ACTIVITY.jadePavilion];
}
