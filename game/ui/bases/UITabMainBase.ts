import type { DisplayObject, Event, Group, RadioButton, RadioButtonGroup } from '#engine';
import { Observer, UIMgr } from '#core';
import { ATTR, EVT_SERVER_DAY, MainCommon, partN, ui, VQAttrObserver, WND, WndBase } from '#game';

const TAB_MAX = 5;

type Slot = 0 | 1 | 2 | 3 | 4;

/** Parts of a window with tabs: their buttons, the groups around these, the red dots, the rule button, the container of the page. */
export type TabParts = Record<`rb${Slot}`, RadioButton> &
    Record<`rbG${Slot}` | `f${Slot}`, DisplayObject> & { rule: DisplayObject; subWndG: Group };

/** A window with up to five tabs, each of which opens a window of its own. The derived class fills the arrays, one entry for each tab. */
export class UITabMainBase<S extends Partial<TabParts>> extends WndBase<S> {
    /** The type that identifies each tab. */
    tab_type: number[] = [];
    tab_str: number[] = [];
    /** Player level and server day at which each tab unlocks. */
    tab_lev: number[] = [];
    tab_day?: number[];
    tab_wnd: number[] = [];
    /** Ids of the rule texts; 0 for none. */
    tab_rule_title: number[] = [];
    tab_rule_con: number[] = [];
    /** Name of the buttons' group. */
    groupType = '';
    /** Opens the pages inside the window. */
    subG = false;
    /** Argument for the next page that opens. */
    params: unknown[] = [];

    curType = 0;
    private preType = 0;
    /** Tab whose page is open. */
    private pageType: number | null = null;

    get oType(): number {
        return this.curType;
    }
    set oType(v: number) {
        this.preType = this.curType;
        this.curType = v;
    }

    private get parts(): Partial<TabParts> | null {
        return this.curSkin;
    }

    private get buttons(): RadioButtonGroup | null | undefined {
        return this.parts?.rb1?.group ?? this.parts?.rb0?.group;
    }

    /** Selects the previous tab again after a locked one was tapped. */
    private RevertTab(): void {
        if (this.preType === this.curType || !this.parts) return;
        this.curType = this.preType || 0;
        if (this.buttons) this.buttons.selectedValue = this.Type2Index(this.curType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        if (!this.parts) return;
        this.updateTab();
        this.AddEvtObj(this.buttons, this.OnChangeTab, this, 'change');
        this.AddEvtObj(this.parts.rule, this.onRule);
    }

    override OnInit(): void {
        super.OnInit();
        this.updateTab();
        this.listen(VQAttrObserver, ATTR.level, this.showLocks);
        this.listen(Observer, EVT_SERVER_DAY, this.showLocks);
    }

    updateTab(): void {
        const parts = this.parts;
        for (let e = 0; e < TAB_MAX; e++) {
            const button = partN(parts, 'rb', e),
                is = e < this.tab_type.length;
            ui.showInLayout(partN(parts, 'rbG', e), is);
            ui.SetRbtGroup(button, this.groupType);
            if (!is) continue;
            ui.SetBtnText(button, ui.text(this.tab_str[e]));
            ui.SetVal(button, e);
            ui.SetSelected(button, this.oType === this.tab_type[e]);
            ui.ShowCtrl(partN(parts, 'f', e), false);
        }
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (!this.parts) return;
        this.showLocks();
        if (this.buttons) this.buttons.selectedValue = this.Type2Index(this.curType);
        // A page that shows already keeps what it was opened with.
        if (this.pageType !== this.curType || this.params.length) this.OnTabUpd();
        else this.UpdTabInfo();
    }

    private showLocks(): void {
        this.tab_type.forEach((type, index) => {
            const isOpen = (showTip = false) => MainCommon.CheckOpen(this.GetOpnLev(type), this.GetOpnDay(type), showTip);
            ui.toggleAbleShow(partN(this.parts, 'rb', index), isOpen(), () => isOpen(true));
        });
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.pageType = null;
        this.closePages(0);
    }

    private closePages(but: number): void {
        for (const id of this.tab_wnd.slice().reverse()) if (id !== but) UIMgr.Ins.CloseWindow(id);
    }

    OnChangeTab(e: Event): void {
        const type = this.tab_type[Number((e.currentTarget as RadioButtonGroup).selectedValue)] || this.tab_type[0];
        if (type === this.oType) return;
        this.oType = type;
        this.OnTabUpd();
    }

    /** Opens the page of the current tab. */
    OnTabUpd(): void {
        const index = this.Type2Index(this.curType),
            id = this.tab_wnd[index];
        if (!this.CheckOpnLev()) {
            const locked = this.curType;
            this.RevertTab();
            // A window that was opened on a locked tab has no page yet: it shows the tab before, or goes.
            if (this.pageType !== null) return;
            if (this.curType !== locked && this.Type2Index(this.curType) >= 0) this.OnTabUpd();
            else this.SimpleClose();
            return;
        }
        this.closePages(id);
        const args = this.params;
        this.params = [];
        this.pageType = this.curType;
        ui.openFor(id, this.subG ? (this.parts?.subWndG ?? null) : null, ...args);
        this.UpdTabInfo();
    }

    /** Whether the current tab is open for the player; shows a toast when it isn't. */
    CheckOpnLev(_type?: number): boolean {
        return MainCommon.requireOpen(this.GetOpnLev(this.curType), this.GetOpnDay(this.curType));
    }

    GetOpnLev(type: number): number {
        return this.tab_lev[this.Type2Index(type)];
    }

    GetOpnDay(type: number): number {
        return this.tab_day?.[this.Type2Index(type)] ?? 0;
    }

    UpdTabInfo(): void {
        ui.ShowCtrl(this.parts?.rule, !!this.tab_rule_con[this.Type2Index(this.curType)]);
    }

    onRule(): void {
        const index = this.Type2Index(this.curType),
            title = this.tab_rule_title[index],
            text = this.tab_rule_con[index];
        if (title && text) ui.openFor(WND.rules, title, text);
    }

    Type2Index(type: number): number {
        return this.tab_type.indexOf(type);
    }
}
