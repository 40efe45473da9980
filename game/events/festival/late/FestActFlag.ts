import { Ins } from '#core';
import {
    BsnsSerInfoMgr,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    EVT_LOTTERIES,
    EVT_LOTTERY_FREE_DRAWS,
    EVT_RECHARGE_TIMES,
    EVT_SHOP_GOODS,
    EVT_SHOPS,
    FESTIVAL_TAB,
    FLAG,
    FlagBase,
    GeneralLotteryMgr,
    GOAL,
    ITEM,
    MainCommon,
    s_achieve,
    SerTimeMgr,
    VQShopMgr,
    VQTimerMgr,
    ZbgRechargeMgr,
    type FlagTriggers,
} from '#game';
import { FESTIVAL, FestivalActMgr } from '#late';

const FREE_DRAW_CHECK_MS = 10000;

/** The tabs of the festival, by `FESTIVAL_TAB`. */
export class FestActFlag extends FlagBase {
    static get Ins(): FestActFlag {
        return Ins(FestActFlag);
    }
    override flagID = FLAG.festAct;

    override Init(): boolean {
        VQTimerMgr.Ins.Register(this.lookForFreeDraw, this, FREE_DRAW_CHECK_MS);
        return super.Init();
    }

    /** No message tells that a free draw has come back. */
    private lookForFreeDraw(): void {
        if (this.hasFreeDraw() && !this.Get(FESTIVAL_TAB.lottery)) this.Notify();
    }

    protected override triggers(): FlagTriggers {
        return {
            attrs: [...FestivalActMgr.Ins.getCollectItems(), ITEM.festivalPoints, ITEM.festivalTicket],
            events: [
                EVT_SHOPS,
                EVT_SHOP_GOODS,
                EVT_LOTTERIES,
                EVT_LOTTERY_FREE_DRAWS,
                EVT_RECHARGE_TIMES,
                EVT_ACTIVITY_INFO,
                EVT_ACTIVITY_LIST,
            ],
            achievements: [GOAL.festivalGift],
        };
    }

    /** Some servers have no record of the wheel before the first draw. */
    hasFreeDraw(): boolean {
        const wheel = GeneralLotteryMgr.Ins.GetLotteryItem(FESTIVAL.lottery),
            back = wheel?.freeNumRecoverTime ?? 0;
        return BsnsSerInfoMgr.Ins.IsValid(FESTIVAL.main) && (!wheel || (back > 0 && back <= SerTimeMgr.Ins.NowRelSec));
    }

    override UpdateOp(): void {
        const acts = BsnsSerInfoMgr.Ins,
            runs = acts.IsValid(FESTIVAL.main);
        this.watch({ attrs: VQShopMgr.Ins.getCostItems(FESTIVAL.exchange2) });
        this.Set(runs && !!s_achieve.Ins.QueryItemByAchieveType(GOAL.festivalGift)?.CanGet(), FESTIVAL_TAB.index);
        this.Set(acts.canGetItem(FESTIVAL.login), FESTIVAL_TAB.login);
        this.Set(
            FESTIVAL.recharges.some(type => acts.canGetItem(type)),
            FESTIVAL_TAB.recharge,
        );
        this.Set(VQShopMgr.Ins.HasCanBuyItemWithMulti(FESTIVAL.exchange), FESTIVAL_TAB.exchange);
        this.Set(VQShopMgr.Ins.HasCanBuyItemWithMulti(FESTIVAL.exchange2), FESTIVAL_TAB.exchange2);
        this.Set(runs && (MainCommon.CheckItemNumEx(ITEM.festivalTicket, 1) || this.hasFreeDraw()), FESTIVAL_TAB.lottery);
        this.Set(runs && ZbgRechargeMgr.Ins.hasCanGet(), FESTIVAL_TAB.rechargeTimes);
    }
}
