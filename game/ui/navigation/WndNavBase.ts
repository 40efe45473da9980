import { partN, ui, WndBase, WndNavMgr } from '#game';
import type { NavFrameSkin } from '#types';

const TABS = 5;

/** What the frames around pages have in common: the tabs with their red dots, and the way back. */
export abstract class WndNavBase extends WndBase<NavFrameSkin> {
    protected override readonly followsVip = false;
    page = 0;
    tab = 0;
    /** Where the player came from, as "page_tab". */
    protected pageStack: string[] = [];

    /** Name of the tabs' group. */
    protected abstract readonly group: string;
    abstract OpenFor(page: number, tab: number): void;
    /** Opens the window of the current tab. */
    protected abstract openCase(): void;
    protected abstract closeFrame(): void;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (let n = 1; n <= TABS; n++) ui.SetRbtGroup(partN(this.curSkin, 'rbt', n), this.group);
        this.AddRbtEvt('rbt1', this.onTab);
        this.AddEvt('pop1', this.popPage);
        this.AddEvt('pop2', this.popPage);
    }

    override OnUnseen(): void {
        this.OnHideWindow();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            end = WndNavMgr.Ins.GetRbtnArrLength(this.page);
        this.onFlag(this.page);
        ui.SetSelectionVal(skin?.rbt1, this.tab);
        for (let n = 1; n <= TABS; n++) {
            const button = partN(skin, 'rbt', n);
            ui.showInLayout(button?.parent, n < end);
            if (n < end) ui.SetBtnText(button, WndNavMgr.Ins.GetTabTitlDesc(this.page, n));
        }
    }

    /** Refreshes the red dots of a page while it shows. */
    onFlag(page: number): void {
        const skin = this.curSkin;
        if (page !== this.page || !skin) return;
        ui.ShowCtrl(skin.rbt2_double_flag, false);
        for (let n = 1; n <= TABS; n++) ui.ShowCtrl(partN(skin, 'flag', n), !!WndNavMgr.Ins.tabOf(page, n)?.flag?.());
    }

    /** A tab that isn't open gives the selection back. */
    private onTab(): void {
        const tab = ui.GetSelectionVal(this.curSkin?.rbt1);
        if (tab === this.tab) return;
        if (WndNavMgr.Ins.checkOpenLev(this.page, tab, true)) {
            this.tab = tab;
            this.openCase();
        } else ui.SetSelectionVal(this.curSkin?.rbt1, this.tab);
    }

    /** Going from tab to tab of a page is one step. */
    pushPage(page: number, tab: number): void {
        if (this.CheckTopPage(page)) this.pageStack.pop();
        this.pageStack.push(`${page}_${tab}`);
    }

    CheckTopPage(page: number): boolean {
        return !!this.pageStack.at(-1)?.startsWith(`${page}_`);
    }

    /** Back to the page before, or out. */
    popPage(): void {
        const left = Number(this.pageStack.pop()?.split('_')[0] ?? -1),
            [page, tab] = this.pageStack.at(-1)?.split('_').map(Number) ?? [];
        if (page !== undefined) return this.OpenFor(page, tab);
        this.closeFrame();
        this.page = left;
    }
}
