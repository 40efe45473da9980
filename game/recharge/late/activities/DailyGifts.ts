import { Ins, Observer } from '#core';
import {
    ATTR,
    BitTest64,
    BsnsSerInfoMgr,
    DAILY_GIFT_OPEN_FLAG,
    EVT_DAILY_GIFTS,
    EVT_RELOGIN,
    FLAG,
    FlagBase,
    GIFT_DAILY_FIVE_ID,
    GIFT_DAILY_THREE_ID,
    GIFT_DAILY_TWO_ID,
    MainCommon,
    s_gift,
    s_vip_2,
    SerTimeMgr,
    VIP_RIGHT,
    WND,
    type FlagTriggers,
    ui,
} from '#game';
import { EventStepTbl, MsgML2, packageContents, s_daily_gift, WndPaidPage, type EventStep } from '#late';
import { TEXT } from '#texts';

/** The package of each gift from 1 on, and the VIP right that it takes. */
const GIFTS: readonly (readonly [pkg: number, right: number])[] = [
    [0, 0],
    [GIFT_DAILY_TWO_ID, VIP_RIGHT.secondDailyPackage],
    [GIFT_DAILY_THREE_ID, VIP_RIGHT.thirdDailyPackage],
    [GIFT_DAILY_FIVE_ID, VIP_RIGHT.fifthDailyPackage],
];
export const DAILY_GIFTS = [1, 2, 3];

/** Three packages of the day for VIP levels. The server keeps two bits for each: bought, and claimed. */
export class GiftDailyMgr {
    static get Ins(): GiftDailyMgr {
        return Ins(GiftDailyMgr);
    }

    private u64RechargeGotMask = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => (this.u64RechargeGotMask = 0), this);
    }

    SetMask(mask: number): void {
        this.u64RechargeGotMask = mask;
        Observer.dispatchEvent(EVT_DAILY_GIFTS);
    }
    GetMask(): number {
        return this.u64RechargeGotMask;
    }

    IsBuyed(gift: number): boolean {
        return BitTest64(this.u64RechargeGotMask, 2 * gift - 2);
    }
    IsGot(gift: number): boolean {
        return BitTest64(this.u64RechargeGotMask, 2 * gift - 1);
    }
    CanGet(gift: number): boolean {
        return this.IsBuyed(gift) && !this.IsGot(gift);
    }

    GetRMBLev(gift: number): number {
        return GIFTS[gift]?.[0] ?? 0;
    }
    GetVipLev(gift: number): number {
        return s_vip_2.Ins.GetMinVip(GIFTS[gift]?.[1] ?? 0);
    }
}

export class WndGiftDaily extends WndPaidPage {
    static get Ins(): WndGiftDaily {
        return Ins(WndGiftDaily);
    }
    static wnd = { id: WND.dailyGifts, skin: 'PaidPageSkin' };
    protected readonly activity = 0;
    protected readonly titleText = TEXT.vipDailyGifts;

    protected override leftTime(): number {
        return SerTimeMgr.Ins.getLeftTimeToday();
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_DAILY_GIFTS, this.OnUpdateUI);
    }

    protected override showList(): void {
        this.fill(DAILY_GIFTS.map(rowOf), EventStepTbl);
    }
}

function rowOf(gift: number): EventStep {
    const mgr = GiftDailyMgr.Ins,
        vip = mgr.GetVipLev(gift),
        pkg = mgr.GetRMBLev(gift),
        row = s_daily_gift.Ins.QueryByOpenDay(BsnsSerInfoMgr.Ins.OpenDay, pkg),
        isVip = MainCommon.CheckVipLev(vip);
    return {
        title: ui.text(TEXT.dailyPackageOfVip, vip),
        // Both gifts hold the same things: listed one after the other, not all would find room.
        items: row ? packageContents(0, [...s_gift.Ins.QueryImm(row.show_gift), ...s_gift.Ins.QueryImm(row.show_gift2)]) : [],
        canGet: isVip && mgr.CanGet(gift),
        hasGet: mgr.IsGot(gift),
        claim: () => MsgML2.QueryBuyDailyGiftGetReq(gift).send(),
        pkg,
        ...(!isVip && { go: null, notYet: { reason: ui.text(TEXT.dailyGiftNeedsVip, vip) } }),
    };
}

/** The keys of this red dot are the gifts. */
export class GiftDailyFlag extends FlagBase {
    static get Ins(): GiftDailyFlag {
        return Ins(GiftDailyFlag);
    }

    override flagID = FLAG.giftDaily;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_DAILY_GIFTS], attrs: [ATTR.vipLevel] };
    }

    override UpdateOp(): void {
        this.Reset();
        const mgr = GiftDailyMgr.Ins;
        for (const gift of DAILY_GIFTS)
            this.Set(DAILY_GIFT_OPEN_FLAG && mgr.CanGet(gift) && MainCommon.CheckVipLev(mgr.GetVipLev(gift)), gift);
    }
}
