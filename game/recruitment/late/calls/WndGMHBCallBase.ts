import { Ins, UIMgr } from '#core';
import { DEPTH, Flag, FLAG, MainCommon, OPEN_MER_SEVEN_LEV, SHOP, ui, UserDataMgr, WND, WndBase } from '#game';
import type { CallTabsSkin } from '#types';

/** The user data that is 1 once the calls were explained, and the page of that explanation. */
const CALLS_EXPLAINED = 41;
const CALLS_PROMPT = 2;

/** The frame around the two call shops. */
export class WndGMHBCallBase extends WndBase<CallTabsSkin> {
    static get Ins(): WndGMHBCallBase {
        return Ins(WndGMHBCallBase);
    }
    static wnd = { id: WND.callTabs, skin: 'CallTabsSkin', zVal: DEPTH.recruitHall, need_black: true };

    private tab = 0;

    OpenFor(tab = 0): void {
        if (!MainCommon.CheckOpen(OPEN_MER_SEVEN_LEV, 1, true)) return;
        this.tab = tab;
        UIMgr.Ins.CheckOpen(WND.callTabs);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('rbt_shop_0', () => this.OpenFor(ui.GetSelectionVal(this.curSkin?.rbt_shop_0)));
    }

    override OnInit(): void {
        super.OnInit();
        if (UserDataMgr.Ins.GetData(CALLS_EXPLAINED) !== 1) ui.openFor(WND.guidePrompt, CALLS_PROMPT);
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
