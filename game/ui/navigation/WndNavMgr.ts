import { Ins, UIMgr, type UISkinBase } from '#core';
import {
    DEPTH,
    FLAG,
    GUILD_WNDS,
    MainCommon,
    makeNavPages,
    NAV_PAGE,
    s_sys_open_limit,
    ui,
    VQComStr,
    WND,
    WndNavBase,
    type NavTab,
} from '#game';

const PAGES_WITH_RULES: readonly number[] = [NAV_PAGE.treasures, NAV_PAGE.guild, NAV_PAGE.maids, NAV_PAGE.weddingRing];

/** The frame around pages that belong together. The window of a tab opens inside. */
export class WndNavMgr extends WndNavBase {
    static get Ins(): WndNavMgr {
        return Ins(WndNavMgr);
    }
    static wnd = { id: WND.navigation, skin: 'NavFrameSkin', zVal: DEPTH.navigation, need_black: true };

    private readonly pages = makeNavPages();
    protected override readonly group = 'NavFrame';
    /** For the window of the page. */
    param: unknown = 0;
    /** Page of the guild's main window. */
    familyPage = 0;
    /** The window that is the frame now, 0 while none is open. `page` may still name the one that was left. */
    private frame = 0;

    // What the pages say. Pages count from 0, their tabs from 1.

    tabOf(page: number, tab: number): NavTab | undefined {
        return this.pages[page]?.tabs[tab - 1];
    }

    /** -1 for no limit. */
    GetOpenLev(page: number, tab: number): number {
        return this.tabOf(page, tab)?.lev?.() || -1;
    }

    GetOpenDay(page: number, tab: number): number {
        return this.tabOf(page, tab)?.day?.() || -1;
    }

    GetModuleID(page: number, tab: number): number {
        return this.tabOf(page, tab)?.module || -1;
    }

    /** One more than the number of tabs shown: modules that nobody may see yet take tabs off the end. */
    GetRbtnArrLength(page: number): number {
        const tabs = this.pages[page]?.tabs ?? [],
            named = tabs.filter(it => it.name).length;
        return named && named + 1 - tabs.filter(it => it.module && !s_sys_open_limit.Ins.checkPreview(it.module)).length;
    }

    GetTabTitlDesc(page: number, tab: number): string {
        const name = this.tabOf(page, tab)?.name;
        return name ? VQComStr.Ins.GetEx(name, '') : '';
    }

    isOpen(showTip: boolean, page: number, tab: number): boolean {
        return this.checkOpenLev(page, tab, showTip);
    }

    checkOpenLev(page: number, tab: number, showTip = false): boolean {
        return MainCommon.CheckOpen(this.GetOpenLev(page, tab), this.GetOpenDay(page, tab), showTip);
    }

    // Opening

    /** @param param for the window of the page @param parent skin of a window to open in @param familyPage page of the guild's main window */
    OpenFor(page: number, tab = 1, param: unknown = 0, parent: UISkinBase | null = null, familyPage = 1): void {
        if (!this.checkOpenLev(page, tab, true)) return;
        if (this.frame) this.closeCase();
        const id = parent ? WndNavMgr.wnd.id : (this.pages[page]?.wnd ?? WndNavMgr.wnd.id),
            pageStack = this.pageStack;
        if (this.frame && this.frame !== id) this.closeFrame();
        this.page = page;
        this.tab = tab;
        this.param = param;
        this.familyPage = familyPage;
        this.pageStack = pageStack;
        this.frame = id;
        UIMgr.Ins.OpenWindow(id, parent);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('rule', this.onRule);
    }

    override OnInit(): void {
        super.OnInit();
        for (const flag of [FLAG.cardTreasure, FLAG.spCard, FLAG.cardMaid]) this.listenFlag(flag, () => this.onFlag(this.page));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.openCase();
    }

    protected openCase(): void {
        ui.ShowCtrl(this.curSkin?.rule, PAGES_WITH_RULES.includes(this.page));
        const tab = this.tabOf(this.page, this.tab);
        tab?.open?.(this.curSkin, this.tab, this.param, this.familyPage);
        if (tab?.popsUp) ui.SetSelectionVal(this.curSkin?.rbt1, (this.tab = 1));
        this.pushPage(this.page, this.tab);
    }

    /** The page inside has gone to another growth line by its own tabs: that line's tab is selected, or none. */
    followLine(line: number): void {
        if (!this.frame || this.page !== NAV_PAGE.treasures) return;
        this.tab = this.pages[NAV_PAGE.treasures]!.tabs.findIndex(it => it.line === line) + 1;
        if (this.tab) this.pushPage(this.page, this.tab);
        ui.SetSelectionVal(this.curSkin?.rbt1, this.tab);
        ui.ShowCtrl(this.curSkin?.rule, this.tab > 0);
    }

    private closeCase(): void {
        for (const id of this.pages[this.page]?.close ?? []) UIMgr.Ins.CloseWindow(id);
    }

    protected closeFrame(): void {
        UIMgr.Ins.CloseWindow(this.frame);
    }

    /** Closes the windows of the guild. */
    safeClose(): void {
        for (const id of GUILD_WNDS) UIMgr.Ins.CloseWindow(id);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeCase();
        this.page = -1;
        this.safeClose();
        this.pageStack = [];
        this.frame = 0;
    }

    private onRule(): void {
        const [title, text] = this.tabOf(this.page, this.tab)?.rule ?? [];
        if (title && text) ui.openFor(WND.rules, title, text);
    }
}
