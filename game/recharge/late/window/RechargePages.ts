import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    BsnsSerInfoMgr,
    bus_list_ser,
    checkBagRoom,
    DAY_SECONDS,
    EVT_ACTIVITY_INFO,
    GOAL,
    goTimerSAuto,
    MainCommon,
    MsgVX4,
    RECHARGE_PAGE_GROUPS,
    s_gift,
    ui,
    WND,
    type BsnsSerInfo,
    type bus_list_ser_item,
} from '#game';
import { bundledGifts, packageContents, showStepButton, tapStep, WndDailyAchieveGiftBase } from '#late';
import type { RechargeOfferTblSkin, RechargePageSkin } from '#types';
import { TEXT } from '#texts';

/** What differs between the pages. */
interface Page {
    group: number;
    banner: string;
    title: number;
}

const PAGES = {
    daily: { group: RECHARGE_PAGE_GROUPS.daily, banner: 'recharge_daily_png', title: TEXT.dailyOffers },
    weekly: { group: RECHARGE_PAGE_GROUPS.weekly, banner: 'recharge_weekly_png', title: TEXT.weeklyOffers },
    monthly: { group: RECHARGE_PAGE_GROUPS.monthly, banner: 'recharge_monthly_png', title: TEXT.monthlyOffers },
    material: { group: RECHARGE_PAGE_GROUPS.material, banner: 'recharge_material_png', title: TEXT.materialOffers },
} satisfies Record<string, Page>;

const infoOf = (row: bus_list_ser_item): BsnsSerInfo | null => BsnsSerInfoMgr.Ins.GetInfo(row.id);

/** The offers of a page that the server has told. */
export const offersOf = (group: number): BsnsSerInfo[] => bus_list_ser.Ins.QueryAll(group).flatMap(row => infoOf(row) ?? []);

/** A page of the recharge window: packages of which each can be bought some times in its period. */
abstract class WndRechargePage extends WndDailyAchieveGiftBase<RechargePageSkin> {
    protected abstract readonly page: Page;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.SetImg(this.curSkin?.banner, this.page.banner);
        ui.SetStr(this.curSkin?.title, this.page.title);
        ui.InitList(this.curSkin?.my_list, [], DailyShowItem);
        this.AddClickCTEvt('receive', this.opnRecharge, this, 500);
    }

    override OnInit(): void {
        super.OnInit();
        this.every(1000, this.OnUpdateTimer);
        this.listen(Observer, EVT_ACTIVITY_INFO, this.RefreshData);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.RefreshData();
        this.OnUpdateTimer();
    }

    private RefreshData(): void {
        ui.SetListData(this.curSkin?.my_list, bus_list_ser.Ins.QueryAll(this.page.group));
        this.updShow();
    }

    private OnUpdateTimer(): void {
        const [first] = offersOf(this.page.group);
        ui.SetText(this.curSkin?.time, first ? goTimerSAuto(first.RemainTime, first.RemainTime > DAY_SECONDS) : '');
    }

    protected updShow(): void {
        ui.showInLayout(this.curSkin?.all, false);
    }

    protected opnRecharge(): void {}
}

export class WndAddRmbDaily extends WndRechargePage {
    static get Ins(): WndAddRmbDaily {
        return Ins(WndAddRmbDaily);
    }
    static wnd = { id: WND.dailyPackages, skin: 'RechargePageSkin' };
    protected readonly page = PAGES.daily;
    protected override dailyAchieveGiftAchType = GOAL.dailyRechargePageGift;

    private get steps() {
        return offersOf(this.page.group).flatMap(info => info.vecItem);
    }

    /** The button that buys all packages left, if that saves money, or else claims all. */
    protected override updShow(): void {
        const toBuy = bundledGifts().length > 0,
            toClaim = this.steps.some(it => it.canGet),
            isDone = this.steps.length > 0 && this.steps.every(it => it.hasGet);
        ui.showInLayout(this.curSkin?.all, true);
        ui.ShowCtrl(this.curSkin?.receive, toBuy || toClaim);
        ui.SetBtnText(this.curSkin?.receive, ui.text(toBuy ? TEXT.buyAllPackages : TEXT.claimAllPackages));
        ui.SetText(
            this.curSkin?.txt,
            toBuy || toClaim || isDone
                ? ui.text(toBuy ? TEXT.buyAllIsCheaper : toClaim ? TEXT.packagesToClaim : TEXT.packagesOfDayClaimed)
                : '',
        );
    }

    protected override opnRecharge(): void {
        if (bundledGifts().length) return void UIMgr.Ins.OpenWindow(WND.allDailyPackages);
        const claimable = this.steps.filter(it => it.canGet).map(it => it.id);
        if (!claimable.length) ui.refuse(TEXT.nothingToClaim);
        else if (checkBagRoom()) MsgVX4.AskOneKeyActAward(claimable.length, claimable).send();
    }
}

export class WndAddRmbWeekly extends WndRechargePage {
    static get Ins(): WndAddRmbWeekly {
        return Ins(WndAddRmbWeekly);
    }
    static wnd = { id: WND.weeklyPackages, skin: 'RechargePageSkin' };
    protected readonly page = PAGES.weekly;
}

export class WndAddRmbMonthly extends WndRechargePage {
    static get Ins(): WndAddRmbMonthly {
        return Ins(WndAddRmbMonthly);
    }
    static wnd = { id: WND.monthlyPackages, skin: 'RechargePageSkin' };
    protected readonly page = PAGES.monthly;
    protected override dailyAchieveGiftAchType = GOAL.monthlyRechargePageGift;
}

export class WndAddRmbMaterial extends WndRechargePage {
    static get Ins(): WndAddRmbMaterial {
        return Ins(WndAddRmbMaterial);
    }
    static wnd = { id: WND.materialPackages, skin: 'RechargePageSkin' };
    protected readonly page = PAGES.material;
}

/** One activity: its package, how often it can still be bought, and what it holds. */
class DailyShowItem extends BaseItemRenderer<RechargeOfferTblSkin, bus_list_ser_item> {
    static skin = 'RechargeOfferTblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.get, () => tapStep(BsnsSerInfoMgr.Ins.GetFirstGetItem(this.data.id)), this);
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            info = infoOf(data);
        if (!info) return;
        ui.SetText(parts.title, data.title);
        ui.SetText(parts.title1, data.rank_subtitle);
        ui.SetImg(parts.item_bg, data.img_entry);
        ui.SetStr(parts.times, TEXT.packagePurchasesLeft, info.vecItem.filter(it => !it.hasGet).length);
        const step = BsnsSerInfoMgr.Ins.GetFirstGetItem(data.id),
            isPaid = !step || step.canGet || step.hasGet;
        MainCommon.ShowGiftAuto(packageContents(isPaid ? 0 : step.maxPrg2, s_gift.Ins.QueryImm(info.giftId)), parts, 'item');
        showStepButton({ button: parts.get, flag: parts.flag, done: parts.got }, step);
    }
}
