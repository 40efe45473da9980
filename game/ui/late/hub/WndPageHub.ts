import { Event } from '#engine';
import { UIMgr, Observer, WND_RL } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    BsnsSerInfoMgr,
    EVT_ACHIEVE_GOT,
    EVT_ACTIVITY_INFO,
    EVT_ACTIVITY_LIST,
    EVT_SERVER_DAY,
    Flag,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
    type FlagKey,
} from '#game';
import type { HubTabSkin, PageHubSkin } from '#types';

/** One tab of a hub, and the window that it opens. */
export interface HubPage {
    /** What opens the hub on this page. */
    key: number;
    /** The tab's text or its id, and its sign. */
    label: number | string;
    icon: string;
    isNew?: boolean;
    wnd: number;
    /** For the `openFor` of the page's window. */
    args?: () => unknown[];
    /** Whether the tab is there; a window that isn't built has none. */
    shows?: () => boolean;
    /** Asked at a tap: tells the player why the page stays closed. */
    mayOpen?: () => boolean;
    /** Red dots, with their keys. */
    dots?: readonly (number | readonly [flag: number, key: FlagKey])[];
    /** Decides in place of the dots, which then only tell when to look again. */
    lit?: () => boolean;
    /** Announced activities that count as seen once the page shows. */
    activities?: readonly number[];
}

interface Tab {
    page: HubPage;
    isOpen: boolean;
    choose: () => void;
}

const isLit = ({ lit, dots = [] }: HubPage) => lit?.() ?? dots.some(dot => (typeof dot === 'number' ? Flag.Get(dot) : Flag.Get(...dot)));
/** Width of a tab with its gap. */
const TAB_STEP = 98;

/**
 * A window whose pages are windows of their own, behind a bar of tabs that scrolls. A subclass lists its `pages`, which open
 * inside the hub. A page that is open stays as it is when the bar is redrawn. The hub closes when no page is left.
 */
export abstract class WndPageHub<S extends PageHubSkin = PageHubSkin> extends WndBase<S> {
    /** Text of the frame. */
    protected abstract readonly title: number;
    protected abstract readonly pages: readonly HubPage[];
    /** Title and text of the rules; none hides their button. */
    protected readonly ruleTexts: readonly [title: number, text: number] | null = null;
    /** The page on show; 0 for the first one. */
    curPage = 0;
    private openPage: HubPage | null = null;
    /** How often the player was led to a page, whose tab then comes into sight; his own taps scroll no further than to show a tab whole. */
    private timesLed = 0;

    protected get shownPages(): HubPage[] {
        return this.pages.filter(page => this.isShown(page));
    }

    private isShown(page: HubPage): boolean {
        return ui.isBuilt(page.wnd) && (page.shows?.() ?? true);
    }

    /** The open page keeps its tab until the player leaves it, even after its last award. */
    private get tabbedPages(): HubPage[] {
        return this.pages.filter(page => page.key === this.openPage?.key || this.isShown(page));
    }

    /** @param key of the page; none begins with the first one */
    openFor(key = 0): void {
        this.leadTo(!key || this.mayShow(key) ? key : this.curPage);
    }

    /** False when there is no page to be led to, which the player is told. */
    protected leadTo(key: number): boolean {
        if (!this.shownPages.length && !this.isWaiting()) {
            ui.tellNotOpen();
            return false;
        }
        this.curPage = key;
        this.timesLed++;
        return UIMgr.Ins.OpenWindow(this.wndId);
    }

    /** Leaves the present page, whose offer is over. */
    showFirst(): void {
        this.curPage = 0;
        if (this.curSkin) this.OnUpdateUI();
    }

    private mayShow(key: number): boolean {
        const page = this.pages.find(it => it.key === key);
        return !!page && ui.isBuilt(page.wnd) && (page.mayOpen?.() ?? true);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.tabs, [], TabTbl);
        this.AddEvtObj(ui.GetListScroll(this.curSkin?.tabs), this.showArrows, this, Event.CHANGE);
        this.AddEvt('rule', () => this.ruleTexts && ui.openFor(WND.rules, ...this.ruleTexts));
        ui.ShowCtrl(this.curSkin?.rule, !!this.ruleTexts);
        this.AddEvt('btn_left', () => this.scrollBtns(-1));
        this.AddEvt('btn_right', () => this.scrollBtns(1));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACTIVITY_INFO, EVT_ACTIVITY_LIST, EVT_ACHIEVE_GOT, EVT_SERVER_DAY])
            this.listen(Observer, event, this.OnUpdateUI);
        for (const id of [ATTR.level, ATTR.vipLevel, ATTR.isFirstRechargeFlag]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        const flags = this.pages.flatMap(({ dots = [] }) => dots.map(dot => (typeof dot === 'number' ? dot : dot[0])));
        for (const id of new Set(flags))
            this.listenFlag(id, () => {
                this.showTabs();
                this.showArrows();
            });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.curSkin) this.curSkin.frame.title = ui.text(this.title);
        const pages = this.shownPages,
            page =
                pages.find(it => it.key === this.curPage) ??
                this.pages.find(it => it.key === this.curPage && it.key === this.openPage?.key);
        if (!pages.length) return this.isWaiting() ? undefined : void UIMgr.Ins.CloseWindow(this.curSkin!.ID);
        // If the open page has ended, the player is led to the first one.
        if (!page) this.timesLed++;
        this.showPage(page ?? pages[0]);
        for (const type of this.openPage?.activities ?? []) BsnsSerInfoMgr.Ins.UpdateLogVersion(type);
        this.showTabs();
        this.showArrows();
    }

    /** True while the hub is still finding out which pages there are. */
    protected isWaiting(): boolean {
        return false;
    }

    private showPage(page: HubPage | undefined): void {
        this.curPage = page?.key ?? 0;
        if (page?.key === this.openPage?.key) return;
        if (this.openPage) UIMgr.Ins.CloseWindow(this.openPage.wnd);
        this.openPage = page ?? null;
        for (const { wnd } of this.pages) WND_RL[wnd] = this.wndId;
        if (page) ui.openFor(page.wnd, ...(page.args?.() ?? []));
    }

    private showTabs(): void {
        const tabs = this.tabbedPages.map(page => ({
            page,
            isOpen: page.key === this.openPage?.key,
            choose: () => this.OnBtnTab(page.key),
        }));
        ui.SetListData(
            this.curSkin?.tabs,
            tabs,
            this.timesLed,
            tabs.findIndex(it => it.isOpen),
        );
    }

    private scrollBtns(pages: number): void {
        ui.ScrollToPageOffset(ui.GetListScroll(this.curSkin?.tabs), pages, false);
        this.showArrows();
    }

    /** Shows an arrow at each end of the bar that hides tabs, with a red dot if one of these tabs has one. */
    private showArrows(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const { scrollH } = ui.GetListScroll(skin.tabs)?.viewport ?? { scrollH: 0 },
            pages = this.tabbedPages,
            middleOf = (i: number) => (i + 0.5) * TAB_STEP - scrollH;
        const before = pages.filter((_, i) => middleOf(i) < 0),
            behind = pages.filter((_, i) => middleOf(i) > skin.tabs.width);
        ui.ShowCtrl(skin.btn_left, before.length > 0);
        ui.ShowCtrl(skin.btn_right, behind.length > 0);
        ui.ShowCtrl(skin.btn_left_flag, before.some(isLit));
        ui.ShowCtrl(skin.btn_right_flag, behind.some(isLit));
    }

    private OnBtnTab(key: number): void {
        if (key === this.curPage || !this.mayShow(key)) return;
        this.curPage = key;
        this.OnUpdateUI();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        if (this.openPage) UIMgr.Ins.CloseWindow(this.openPage.wnd);
        this.openPage = null;
    }
}

class TabTbl extends BaseItemRenderer<HubTabSkin, Tab> {
    static skin = 'HubTabSkin';

    override OnCreateTbl(): void {
        this.AddEvt('tab', () => this.data.choose());
    }

    override OnDataChg(): void {
        const {
            parts,
            data: { page, isOpen },
        } = this;
        ui.SetBtnText(parts.tab, typeof page.label === 'string' ? page.label : ui.text(page.label));
        ui.SetBtnImg(parts.tab, page.icon);
        ui.ShowCtrl(parts.on, isOpen);
        ui.ShowCtrl(parts.mark, !!page.isNew);
        ui.ShowCtrl(parts.flag, isLit(page));
    }
}
