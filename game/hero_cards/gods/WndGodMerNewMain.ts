import { Ins, UIMgr } from '#core';
import {
    ATTR,
    DEPTH,
    FLAG,
    Flag,
    GOD_HALL_DOT,
    GOD_HALL_TAB,
    hasSkinSkillDot,
    MainCommon,
    s_sys_open_limit,
    SYSTEM,
    TOTEM_TAB,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import type { GodHubSkin } from '#types';

/** The types of the element totems and of the king totems. */
export const eleTotemArr: readonly number[] = [1, 2, 3];
export const kingTotamArr: readonly number[] = [101, 102, 103, 104, 105, 106, 107, 108];

const PAGES: Record<number, { wnd: number; system?: number; open: () => void }> = {
    [GOD_HALL_TAB.gods]: { wnd: WND.godMercenaryList, open: () => ui.openFor(WND.godMercenaryList) },
    [GOD_HALL_TAB.elementTotems]: {
        wnd: WND.elementTotems,
        system: SYSTEM.elementTotems,
        open: () => ui.openFor(WND.elementTotems, TOTEM_TAB.level, eleTotemArr[0]),
    },
    [GOD_HALL_TAB.kingTotems]: {
        wnd: WND.kingTotems,
        system: SYSTEM.kingTotems,
        open: () => ui.openFor(WND.kingTotems, TOTEM_TAB.level, kingTotamArr[0]),
    },
};

/** Says so when the tab's system is closed. */
function checkTab(tab: number): boolean {
    const { system } = PAGES[tab];
    return !system || MainCommon.requireSystem(system);
}

const hasTotemDot = (totems: readonly number[]) =>
    totems.some(
        type => Flag.Get(FLAG.godMerTotal, GOD_HALL_DOT.totemLevel, type) || Flag.Get(FLAG.godMerTotal, GOD_HALL_DOT.totemStar, type),
    );

/** The entry to the god mercenaries and their totems. */
export class WndGodMerNewMain extends WndBase<GodHubSkin> {
    static get Ins(): WndGodMerNewMain {
        return Ins(WndGodMerNewMain);
    }
    static wnd = { id: WND.godMercenaryHub, skin: 'GodHubSkin', zVal: DEPTH.hub };

    curTab: number = GOD_HALL_TAB.gods;

    OpenFor(tab: number = GOD_HALL_TAB.gods): void {
        if (!checkTab(tab)) return;
        this.curTab = tab;
        UIMgr.Ins.OpenWindow(WND.godMercenaryHub);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bt1', this.onTab);
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin!,
            flags = [FLAG.godMerTotal, FLAG.skinSkill];
        this.bindDot(skin.bt1.flag, flags, () => Flag.Get(FLAG.godMerTotal, GOD_HALL_DOT.gods) || hasSkinSkillDot());
        this.bindDot(skin.bt2.flag, flags, () => hasTotemDot(eleTotemArr));
        this.bindDot(skin.bt3.flag, flags, () => hasTotemDot(kingTotamArr));
        this.listen(VQAttrObserver, ATTR.level, this.showKings);
        this.showKings();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updShow();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        for (const { wnd } of Object.values(PAGES)) UIMgr.Ins.CloseWindow(wnd);
    }

    private showKings(): void {
        ui.showInLayout(this.curSkin?.bt3, s_sys_open_limit.Ins.checkOpen(SYSTEM.kingTotems));
    }

    private updShow(): void {
        const page = PAGES[this.curTab];
        for (const { wnd } of Object.values(PAGES)) if (wnd !== page.wnd) UIMgr.Ins.CloseWindow(wnd);
        page.open();
        ui.SetSelectionVal(this.curSkin?.bt1, this.curTab);
    }

    private onTab(): void {
        const tab = ui.GetSelectionVal(this.curSkin?.bt1);
        if (!checkTab(tab)) return ui.SetSelectionVal(this.curSkin?.bt1, this.curTab);
        this.curTab = tab;
        this.updShow();
    }
}
