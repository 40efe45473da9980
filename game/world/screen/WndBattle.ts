import type { Event } from '#engine';
import { Ins, MapMgr, Observer, SIZE_RULE, UIMgr, WND_EVT } from '#core';
import {
    ATTR,
    CARD_PAGE,
    DEPTH,
    Entries,
    EVT_ACHIEVE_PROGRESS,
    GOD_HALL_TAB,
    isHeldByRank,
    ITEM,
    JOB_TAB,
    MainCommon,
    PET_OPN_LEV,
    ROLE_TAB,
    s_sys_open_limit,
    s_team,
    SYSTEM,
    TAB_WINDOWS,
    tabEntries,
    tabOpenings,
    TopComLogic,
    ui,
    UIFlyWndMgr,
    VEILED_WINDOWS,
    VQAttrObserver,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQTimerMgr,
    WND,
    WndBase,
    WndGuide2,
    WORKSHOP_TAB,
    type Opening,
} from '#game';
import type { BattleSkin } from '#types';
import { TEXT } from '#texts';

const TAB_PARTS = ['btBattle', 'btRole', 'btPets', 'btMercenary', 'btForge', 'btZz', 'btCity'] as const;
type TabPart = (typeof TAB_PARTS)[number];

/** Over these the slim currency bar stands in place of the top bar. */
const FULL_WINDOWS = [WND.role, WND.petHub, 678, WND.currencyConversion, WND.giftMoneyExchange, WND.recharge, WND.smelting, WND.shop];

/** A player who goes from tab to tab doesn't see the map in between. */
const NEXT_TAB_MS = 300;

interface Page {
    wnd: number;
    open(): void;
}

/** The bar below the map: the ways to the large features, and the experience of the player's team. */
export class WndBattle extends WndBase<BattleSkin> {
    static get Ins(): WndBattle {
        return Ins(WndBattle);
    }
    static wnd = { id: WND.bottomBar, skin: 'BattleSkin', zVal: DEPTH.bottomBar, stays: true, adapter: SIZE_RULE.stage };

    /** The tab chosen last. */
    tab = 0;
    private dots!: Entries<BattleSkin>;
    private isUpgradeShown = false;

    private readonly pages: Record<number, Page> = {
        2: { wnd: WND.role, open: () => ui.openFor(WND.role, ROLE_TAB.hero) },
        3: { wnd: WND.petHub, open: () => ui.openFor(WND.petTraining, CARD_PAGE.rank) },
        4: { wnd: WND.godMercenaryHub, open: () => ui.openFor(WND.godMercenaryHub, GOD_HALL_TAB.gods) },
        5: { wnd: WND.equipmentWorkshop, open: () => ui.openFor(WND.equipmentWorkshop, WORKSHOP_TAB.creation) },
        6: { wnd: WND.jobHub, open: () => ui.openFor(WND.jobHub, JOB_TAB.transfer) },
        7: { wnd: WND.mainCity, open: () => UIMgr.Ins.OpenWindow(WND.mainCity) },
    };

    /** The level of each tab's lock, by its number. */
    get checkArr(): number[] {
        return [0, 0, 0, PET_OPN_LEV, 0, 0, s_sys_open_limit.Ins.getLev(SYSTEM.jobTransfer), 0];
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('btRole', this.OnChangeTab);
        this.AddEvt('btBattle', () => UIMgr.Ins.CloseAllWindow());
        this.isUpgradeShown = false;
        this.dots = new Entries<BattleSkin>(this.curSkin!, tabEntries(), () => this.moveUpgrade());
    }

    override OnInit(): void {
        super.OnInit();
        this.untilHidden(this.dots.start());
        for (const id of [ITEM.exp, ATTR.level, ATTR.roleRank]) this.listen(VQAttrObserver, id, this.updTeamExp);
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.updTeamExp);
        for (const news of [WND_EVT.shown, WND_EVT.closed]) this.listen(UIMgr.Ins, String(news), this.onWindowsChanged);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.OnUpdateAllFlag();
        this.followWindows();
        this.updTeamExp();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        MapMgr.Ins.visible = true;
    }

    OnUpdateAllFlag(): void {
        if (this.curSkin) this.dots.refresh();
    }

    updTeamExp(): void {
        const hero = VQCardInfoMgr.Ins.GetHeroInfo(),
            need: number = hero ? (s_team.Ins.Query(hero.Lev)?.exp ?? 0) : 0;
        // Experience piles up while the role's rank holds the level back.
        const held = Math.min(need, VQComAttrMgr.Ins.QueryAmount(ITEM.exp)),
            bar = this.curSkin?.pro;
        ui.fillBarWithCount(bar, held, need);
        ui.SetPrgText(bar, isHeldByRank() ? ui.text(TEXT.promote) : `${need ? Math.floor((held * 100) / need) : 0}%`);
    }

    /** Goes to a tab as a tap on it does. */
    OpnTab(partName: TabPart): void {
        ui.SetSelected(this.curSkin?.[partName], true);
        this.changeTab(TAB_PARTS.indexOf(partName) + 1);
    }

    setSel(tab: number): TabPart | '' {
        return TAB_PARTS[tab - 1] ?? '';
    }

    /** Selects a tab without opening anything; no name means the map's. */
    SetState(partName: TabPart | ''): void {
        ui.SetSelected(this.curSkin?.[partName || 'btBattle'], true);
        if (!partName) WndGuide2.Ins.onGuide2End();
        // Only the city covers the whole map.
        MapMgr.Ins.visible = !UIMgr.Ins.IsWndVisible(WND.mainCity);
    }

    changeTab(tab: number): void {
        const page = this.pages[tab],
            level = this.checkArr[tab] ?? 0;
        if (!MainCommon.CheckOpen(level)) return this.refuse(ui.text(TEXT.needsLevel, level));
        this.tab = tab;
        if (!page) return;
        const opens: Opening | undefined = (tabOpenings() as Partial<Record<TabPart, Opening>>)[TAB_PARTS[tab - 1]];
        if (opens && !opens.check(true)) return this.followWindows();
        if (!ui.isBuilt(page.wnd)) return this.refuse(ui.text(TEXT.notOpenYet));
        UIMgr.Ins.CloseAllWindow();
        this.SetState(this.setSel(tab));
        page.open();
    }

    private OnChangeTab(): void {
        const tab = ui.GetSelectionVal(this.curSkin?.btRole);
        UIMgr.Ins.CloseWindow(WND.weakGuide);
        this.changeTab(tab);
    }

    private refuse(why: string): void {
        UIFlyWndMgr.Ins.openErrorTipWindow(why);
        this.followWindows();
    }

    /** Selects the tab whose window is in front. */
    private followWindows(): void {
        this.SetState(this.setSel(TopComLogic.Ins.GetOpnLogTop()));
    }

    private onWindowsChanged({ data: id }: Event): void {
        const mgr = UIMgr.Ins;
        ui.ShowCtrl(this.curSkin?.btn_G, !mgr.IsWndOpn(WND.fullChat) && !mgr.IsWndOpn(WND.privateChat));
        ui.ShowCtrl(
            this.curSkin?.veil,
            VEILED_WINDOWS.some(wnd => mgr.IsWndVisible(wnd)),
        );
        if (Object.values(this.pages).some(page => page.wnd === id)) this.followWindows();
        if (TAB_WINDOWS.includes(id) || id === WND.blackMask)
            VQTimerMgr.Ins.setTimeOut('gainsBehind', NEXT_TAB_MS, () => UIFlyWndMgr.Ins.releaseGains(WND.bottomBar), this);
        if (FULL_WINDOWS.includes(id)) this.chooseTopBar();
    }

    private chooseTopBar(): void {
        const mgr = UIMgr.Ins,
            full = FULL_WINDOWS.filter(id => mgr.IsWndOpn(id)).map(id => mgr.QuerySkin(id)!);
        const [on, off] = full.length ? [WND.currencyBar, WND.topBar] : [WND.topBar, WND.currencyBar];
        mgr.CloseWindow(off);
        if (!mgr.IsWndOpn(on)) mgr.OpenWindow(on);
        const slim = full.length && mgr.QuerySkin(WND.currencyBar);
        if (!slim) return;
        // Just before the foremost of them: above its mask, below what has opened over it since, which may lie as deep.
        const depth = Math.min(...full.map(it => it.zID)),
            others = mgr.children.filter(it => it !== slim);
        slim.layerIndex = depth - DEPTH.currencyBar;
        mgr.setChildIndex(slim, others.findLastIndex(it => full.some(wnd => wnd === it && wnd.zID === depth)) + 1);
        mgr.UpdWndZIndex();
    }

    private moveUpgrade(): void {
        const skin = this.curSkin;
        if (!skin || skin.upgrade.visible === this.isUpgradeShown) return;
        this.isUpgradeShown = skin.upgrade.visible;
        if (this.isUpgradeShown) ui.PlayTweenG(skin.g1, true);
        else ui.StopTweenG(skin.g1);
    }
}
