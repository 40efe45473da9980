import { Ins, Observer } from '#core';
import {
    AddRmbMgr,
    BsnsSerInfoMgr,
    bus_list_ser,
    Config,
    CONTAIN_ALL_DAILY_GIFTS,
    DEPTH,
    EVT_ACTIVITY_INFO,
    EVT_SERVER_DAY,
    gotimerS,
    MainCommon,
    RECHARGE_PAGE_GROUPS,
    s_gift,
    ui,
    WND,
    WndBase,
} from '#game';
import { offersOf, packagePriceText } from '#late';
import type { AllDailyPackagesSkin } from '#types';

/** One package in place of all that today's page still sells. */
export class WndContainAllDailyGift extends WndBase<AllDailyPackagesSkin> {
    static get Ins(): WndContainAllDailyGift {
        return Ins(WndContainAllDailyGift);
    }
    static wnd = { id: WND.allDailyPackages, skin: 'AllDailyPackagesSkin', zVal: DEPTH.rechargePopUp, need_black: true, ani: true };

    private get packageId(): number {
        return CONTAIN_ALL_DAILY_GIFTS[Config.CUR_SDK_TYPE] ?? CONTAIN_ALL_DAILY_GIFTS[0]!;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('bt_buy', () => AddRmbMgr.Ins.PrepareToBuy2(this.packageId), this, 500);
        ui.SetBtnText(this.curSkin?.bt_buy, packagePriceText(this.packageId));
    }

    override OnInit(): void {
        super.OnInit();
        this.every(500, this.showTime);
        for (const event of [EVT_SERVER_DAY, EVT_ACTIVITY_INFO]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const offers = offersOf(RECHARGE_PAGE_GROUPS.daily),
            left = offers.flatMap(info => info.vecItem.filter(it => !it.hasGet && !it.canGet).map(() => info.giftId));
        if (!left.length) return this.isWaiting() ? undefined : this.SimpleClose();
        const sums = new Map<number, number>();
        for (const { itemtype, item_data } of left.flatMap(gift => s_gift.Ins.QueryImm(gift)))
            sums.set(itemtype, (sums.get(itemtype) ?? 0) + item_data);
        MainCommon.ShowGiftAuto(
            [...sums].map(([itemtype, item_data]) => ({ itemtype, item_data })),
            this.curSkin,
            'item',
        );
        this.showTime();
    }

    /** A new day begins without the content of any activity. */
    private isWaiting(): boolean {
        return bus_list_ser.Ins.QueryAll(RECHARGE_PAGE_GROUPS.daily).some(row => BsnsSerInfoMgr.Ins.NeedRefreshContent(row.id));
    }

    private showTime(): void {
        const [first] = offersOf(RECHARGE_PAGE_GROUPS.daily);
        ui.SetText(this.curSkin?.left_time, gotimerS(first?.RemainTime ?? 0));
    }
}
