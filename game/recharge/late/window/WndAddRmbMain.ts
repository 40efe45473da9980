import { Ins, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    bus_list_ser,
    Config,
    DEPTH,
    FLAG,
    Flag,
    GOD_KING_ALTAR_OPEN_FLOOR,
    partN,
    RECHARGE_PAGE_GROUPS,
    RechargeFirstMgr,
    s_sys_open_limit,
    SendaiMgr,
    ui,
    UITabMainBase,
    VQAttrObserver,
    WND,
} from '#game';
import type { RechargeSkin } from '#types';
import { TEXT } from '#texts';

export const RECHARGE_TAB = { packages: 1, daily: 2, weekly: 3, monthly: 4, material: 5 } as const;

const MATERIAL_SYSTEM = 84;

const hasOffers = (group: number) => bus_list_ser.Ins.QueryAll(group).length > 0;

/** Whether a tab shows. All but the first wait for the first recharge. */
export function canShow4AddRmb(tab: number): boolean {
    if (tab === RECHARGE_TAB.packages) return true;
    if (!RechargeFirstMgr.Ins.isGot()) return false;
    switch (tab) {
        case RECHARGE_TAB.daily:
            return true;
        case RECHARGE_TAB.weekly:
            return hasOffers(RECHARGE_PAGE_GROUPS.weekly);
        case RECHARGE_TAB.monthly:
            return SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial) > GOD_KING_ALTAR_OPEN_FLOOR && hasOffers(RECHARGE_PAGE_GROUPS.monthly);
        case RECHARGE_TAB.material:
            return s_sys_open_limit.Ins.checkOpen(MATERIAL_SYSTEM) && hasOffers(RECHARGE_PAGE_GROUPS.material);
    }
    return false;
}

/** The recharge window: the packages, and pages with offers for a day, a week and a month. */
export class WndAddRmbMain extends UITabMainBase<RechargeSkin> {
    static get Ins(): WndAddRmbMain {
        return Ins(WndAddRmbMain);
    }
    static wnd = { id: WND.recharge, skin: 'RechargeSkin', zVal: DEPTH.recharge, need_black: true };

    override tab_type: number[] = Object.values(RECHARGE_TAB);
    override tab_str = [TEXT.recharge, TEXT.tabDailyOffers, TEXT.tabRechargeWeeklyOffers, TEXT.tabMonthlyOffers, TEXT.tabMaterialOffers];
    override tab_wnd: number[] = [
        WND.firstRechargePackages,
        WND.dailyPackages,
        WND.weeklyPackages,
        WND.monthlyPackages,
        WND.materialPackages,
    ];
    override groupType = 'addrmb';
    override curType: number = RECHARGE_TAB.packages;

    openFor(tab: number = RECHARGE_TAB.packages): void {
        if (this.Type2Index(tab) >= 0) this.oType = tab;
        UIMgr.Ins.OpenWindow(WND.recharge);
    }

    override OnInit(): void {
        this.choosePackages();
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.isFirstRechargeFlag, this.onFirstRecharge);
        this.tab_type.forEach((tab, i) =>
            this.bindDot(partN(this.curSkin, 'f', i), FLAG.cycleCharge, () => Flag.Get(FLAG.cycleCharge, tab)),
        );
    }

    override updateTab(): void {
        super.updateTab();
        this.tab_type.forEach((tab, i) => ui.showInLayout(partN(this.curSkin, 'rbG', i), canShow4AddRmb(tab)));
    }

    override CheckOpnLev(): boolean {
        return true;
    }

    /** Until the first recharge the first page shows few packages, with what they bring. */
    private choosePackages(): void {
        const all = RechargeFirstMgr.Ins.isRechargeFirstGot() || Config.FOR_AUDIT;
        this.tab_wnd[0] = all ? WND.rechargePackages : WND.firstRechargePackages;
    }

    private onFirstRecharge(): void {
        const [before] = this.tab_wnd;
        this.choosePackages();
        this.updateTab();
        if (before === this.tab_wnd[0]) return;
        UIMgr.Ins.CloseWindow(before);
        this.OnTabUpd();
    }
}
