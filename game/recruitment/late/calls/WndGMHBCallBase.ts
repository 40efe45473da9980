import { Ins, UIMgr } from '#core';
import { DEPTH, Flag, FLAG, MainCommon, OPEN_MER_SEVEN_LEV, SHOP, ui, WND, WndBase } from '#game';
import { GUIDE_PROMPT, WndFamilyGuide } from '#late';
import type { CallTabsSkin } from '#types';

/** The frame around the two call shops. */
export class WndGMHBCallBase extends WndBase<CallTabsSkin> {
    static get Ins(): WndGMHBCallBase {
        return Ins(WndGMHBCallBase);
    }
    static wnd = { id: WND.callTabs, skin: 'CallTabsSkin', zVal: DEPTH.recruitHall, need_black: true };

    private tab = 0;

    OpenFor(tab = 0): void {
        if (!MainCommon.requireLevel(OPEN_MER_SEVEN_LEV)) return;
        this.tab = tab;
        UIMgr.Ins.CheckOpen(WND.callTabs);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('rbt_shop_0', () => this.OpenFor(ui.GetSelectionVal(this.curSkin?.rbt_shop_0)));
    }

    override OnInit(): void {
        super.OnInit();
        WndFamilyGuide.Ins.openOnce(GUIDE_PROMPT.calls);
        this.bindDot(this.curSkin?.eday_flag0, FLAG.gmCall, () => Flag.Get(FLAG.gmCall, SHOP.mateCalls));
        this.bindDot(this.curSkin?.eday_flag, FLAG.gmCall, () => Flag.Get(FLAG.gmCall, SHOP.godCalls));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetSelectionVal(this.curSkin?.rbt_shop_0, this.tab);
        UIMgr.Ins.CloseWindow(this.tab ? WND.mateCall : WND.godMercenaryCall);
        if (this.tab) ui.openFor(WND.godMercenaryCall, SHOP.godCalls);
        else ui.openFor(WND.mateCall, SHOP.mateCalls);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
    }
}
