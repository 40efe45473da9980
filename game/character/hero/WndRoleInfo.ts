import type { Event } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    DEPTH,
    EQUIP_POSITIONS,
    EVT_CARD_ATTR,
    FLAG,
    Flag,
    lineRule,
    MASTER,
    OpenSubWnd,
    ROLE_TAB,
    s_sys_open_limit,
    SYSTEM,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
} from '#game';
import type { RoleFrameSkin } from '#types';
import { TEXT } from '#texts';

const HERO_RULE = [TEXT.heroRulesTitle, TEXT.heroRules] as const;

/** Only the hero's tab has a button; jumps lead to the others. */
const TABS: Record<number, { system: number; kind: number } | undefined> = {
    [ROLE_TAB.mount]: { system: SYSTEM.mount, kind: CARD_KIND.mount },
    [ROLE_TAB.wing]: { system: SYSTEM.wing, kind: CARD_KIND.wing },
};

/** The listener of `EVT_CARD_ATTR` in windows where the player changes a card's power. */
export function onCardPowerChanged({ data }: Event): void {
    if (data.attrType === CARD_ATTR.power && data.oldVal > 0) VQCardInfoMgr.Ins.ShowAttrUpdate(data);
}

/** The frame around the hero's page, or the growth page of his mount or wings. */
export class WndRoleInfo extends WndBase<RoleFrameSkin> {
    static get Ins(): WndRoleInfo {
        return Ins(WndRoleInfo);
    }
    static wnd = { id: WND.role, skin: 'RoleFrameSkin', zVal: DEPTH.hub };

    private oType: number = ROLE_TAB.hero;
    /** The growth line inside; 0 on the hero's page. */
    private line = 0;

    get IsOpen(): boolean {
        return UIMgr.Ins.IsWndOpn(WND.role);
    }

    OpenFor(tab: number = ROLE_TAB.hero): void {
        if (!this.CanOpen(tab, true)) return;
        if (tab !== this.oType || this.line !== (TABS[tab]?.kind ?? 0)) this.OnCloseTbl();
        this.oType = tab;
        UIMgr.Ins.CheckOpen(WND.role);
    }

    CanOpen(tab: number, showTip = false): boolean {
        const system = TABS[tab]?.system;
        return !system || s_sys_open_limit.Ins.checkOpen(system, showTip);
    }

    OnCloseTbl(): void {
        for (const id of [WND.roleHero, WND.growthLine, WND.navigation, WND.petHub]) UIMgr.Ins.CloseWindow(id);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('hero', () => this.OpenFor(ROLE_TAB.hero));
        this.AddEvt('rule', () => {
            const [title, text] = this.line ? lineRule(this.line) : HERO_RULE;
            ui.openFor(WND.rules, title, text);
        });
    }

    override OnInit(): void {
        super.OnInit();
        const wholeFlags = [FLAG.soul, FLAG.fashion, FLAG.equipEnhance];
        this.bindDot(
            this.curSkin?.hero.flag,
            [...wholeFlags, FLAG.equip, FLAG.master],
            () =>
                Flag.GetAll(...wholeFlags) ||
                EQUIP_POSITIONS.some(pos => Flag.Get(FLAG.equip, pos)) ||
                Flag.Get(FLAG.master, MASTER.equipment),
        );
        this.listen(Observer, EVT_CARD_ATTR, onCardPowerChanged);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const page = UIMgr.Ins.IsWndOpn(WND.growthLine) && UIMgr.Ins.QuerySkin(WND.growthLine),
            isInside = !!page && !!this.curSkin?.contains(page);
        if (!isInside) this.line = TABS[this.oType]?.kind ?? 0;
        ui.SetSelected(this.curSkin?.hero, !this.line);
        if (!this.line) OpenSubWnd(WND.roleHero, this.curSkin);
        else if (!isInside) ui.openFor(WND.growthLine, this.line);
    }

    /** A growth page, here or in another frame, has gone to another line by its own tabs. */
    followLine(line: number): void {
        if (this.line) this.line = line;
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.OnCloseTbl();
    }
}
