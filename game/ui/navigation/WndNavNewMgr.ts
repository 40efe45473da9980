import { Ins, UIMgr } from '#core';
import { Flag, ui, WndNavBase, WndNavMgr } from '#game';

const WND_RING_TASK = 498,
    RING_TASKS = 2;
const TEAM_FLAG = 49,
    DOUBLE_AWARD = 2;

/** A second frame, for the ring tasks. It has the pages of the first one. */
export class WndNavNewMgr extends WndNavBase {
    static get Ins(): WndNavNewMgr {
        return Ins(WndNavNewMgr);
    }
    static wnd = { id: 543, skin: 'NavLowSkin', zVal: 689, need_black: 689 };

    protected override readonly group = 'NavNew';

    OpenFor(page: number, tab: number, _flag = true): void {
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
        if (page === this.page) ui.ShowCtrl(this.curSkin?.rbt2_double_flag, page === RING_TASKS && Flag.Get(TEAM_FLAG, DOUBLE_AWARD) !== 0);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        if (this.page === RING_TASKS) UIMgr.Ins.CloseWindow(WND_RING_TASK);
        this.pageStack = [];
    }

    protected openCase(): void {
        const type = this.page === RING_TASKS ? ui.callWndFn(WND_RING_TASK, 'GetType', this.tab) : 0;
        if (type) ui.openFor(WND_RING_TASK, type);
        this.pushPage(this.page, this.tab);
    }

    protected closeFrame(): void {
        UIMgr.Ins.CloseWindow(WndNavNewMgr.wnd.id);
    }
}
