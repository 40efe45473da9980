import { Ins, UIMgr } from '#core';
import { DEPTH, NAV_PAGE, showTeamAwardBadge, ui, WND, WndNavBase, WndNavMgr } from '#game';

/** A second frame, for the ring tasks. It has the pages of the first one. */
export class WndNavNewMgr extends WndNavBase {
    static get Ins(): WndNavNewMgr {
        return Ins(WndNavNewMgr);
    }
    static wnd = { id: WND.lowNavigation, skin: 'NavLowSkin', zVal: DEPTH.lowNavigation, need_black: true };

    protected override readonly group = 'NavNew';

    OpenFor(page: number, tab = 1, _flag = true): void {
        if (this.checkOpenLev(page, tab)) return;
        this.page = page;
        this.tab = tab;
        UIMgr.Ins.OpenWindow(WndNavNewMgr.wnd.id);
        this.openCase();
    }

    /** 0 when the tab is open, else its level, after the player was told. */
    checkOpenLev(page: number, tab: number): number {
        return WndNavMgr.Ins.checkOpenLev(page, tab, true) ? 0 : WndNavMgr.Ins.GetOpenLev(page, tab);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.ShowCtrl(this.curSkin?.rule, false);
    }

    override onFlag(page: number): void {
        super.onFlag(page);
        if (page === this.page) showTeamAwardBadge(this.curSkin?.rbt2_double_flag, page === NAV_PAGE.ringTasks);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        if (this.page === NAV_PAGE.ringTasks) UIMgr.Ins.CloseWindow(WND.ringTask);
        this.pageStack = [];
    }

    protected openCase(): void {
        const type = this.page === NAV_PAGE.ringTasks ? ui.callWndFn(WND.ringTask, 'GetType', this.tab) : 0;
        if (type) ui.openFor(WND.ringTask, type);
        this.pushPage(this.page, this.tab);
    }

    protected closeFrame(): void {
        UIMgr.Ins.CloseWindow(WndNavNewMgr.wnd.id);
    }
}
