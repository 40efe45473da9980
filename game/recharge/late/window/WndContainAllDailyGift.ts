import { Ins, Observer } from '#core';
import {
    AddRmbMgr,
    BsnsSerInfoMgr,
    bus_list_ser,
    clockText,
    Config,
    CONTAIN_ALL_DAILY_GIFTS,
    DEPTH,
    EVT_ACTIVITY_INFO,
    EVT_SERVER_DAY,
    MainCommon,
    RECHARGE_PAGE_GROUPS,
    s_gift,
    s_rmbpackage_lev,
    ui,
    WND,
    WndBase,
} from '#game';
import { offersOf, packageContents, packagePriceText } from '#late';
import type { AllDailyPackagesSkin } from '#types';

const priceOf = (pkg: number) => s_rmbpackage_lev.Ins.Query(pkg)?.rmb ?? 0;
const packageId = () => CONTAIN_ALL_DAILY_GIFTS[Config.CUR_SDK_TYPE] ?? CONTAIN_ALL_DAILY_GIFTS[0]!;

/** The gifts of all packages that today's page still sells; none where these cost no more than the one package in their place. */
export function bundledGifts(): number[] {
    const left = offersOf(RECHARGE_PAGE_GROUPS.daily).flatMap(info =>
            info.vecItem.filter(it => !it.hasGet && !it.canGet).map(it => ({ gift: info.giftId, price: priceOf(it.maxPrg2) })),
        ),
        sum = left.reduce((all, { price }) => all + price, 0);
    return sum > priceOf(packageId()) ? left.map(it => it.gift) : [];
}

/** One package in place of all that today's page still sells. */
export class WndContainAllDailyGift extends WndBase<AllDailyPackagesSkin> {
    static get Ins(): WndContainAllDailyGift {
        return Ins(WndContainAllDailyGift);
    }
    static wnd = { id: WND.allDailyPackages, skin: 'AllDailyPackagesSkin', zVal: DEPTH.rechargePopUp, need_black: true, ani: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('bt_buy', () => AddRmbMgr.Ins.PrepareToBuy2(packageId()), this, 500);
        ui.SetBtnText(this.curSkin?.bt_buy, packagePriceText(packageId()));
    }

    override OnInit(): void {
        super.OnInit();
        this.every(500, this.showTime);
        for (const event of [EVT_SERVER_DAY, EVT_ACTIVITY_INFO]) this.listen(Observer, event, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const left = bundledGifts();
        if (!left.length) return this.isWaiting() ? undefined : this.SimpleClose();
        const gifts = left.flatMap(gift => s_gift.Ins.QueryImm(gift));
        MainCommon.ShowGiftAuto(packageContents(packageId(), gifts), this.curSkin, 'item');
        this.showTime();
    }

    /** A new day begins without the content of any activity. */
    private isWaiting(): boolean {
        return bus_list_ser.Ins.QueryAll(RECHARGE_PAGE_GROUPS.daily).some(row => BsnsSerInfoMgr.Ins.NeedRefreshContent(row.id));
    }

    private showTime(): void {
        const [first] = offersOf(RECHARGE_PAGE_GROUPS.daily);
        ui.SetText(this.curSkin?.left_time, clockText(first?.RemainTime ?? 0));
    }
}
