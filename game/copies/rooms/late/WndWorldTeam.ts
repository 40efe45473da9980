import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    COPY_TEAM_EQP_OPN_LEV,
    EVT_ACTIVITY_MAPS,
    EVT_SERVER_DAY,
    EVT_SHOP_GOODS,
    Flag,
    FLAG,
    GM_OPEN,
    MainCommon,
    partN,
    PEOPLE_BOSS_OPN_LEV,
    PERSONAL_BOSS_OPN_LEV,
    s_map,
    SENIOR_TEAM_OPN_DAY,
    SENIOR_TEAM_OPN_LEV,
    SHOP,
    TEAM_OPN_LEV,
    TEAM_TAB,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import { WndCopyTeam, WndCopyTeamEquip, WndCopyTeamSenior, WndSupFight } from '#late';
import type { TeamHubSkin } from '#types';
import { TEXT } from '#texts';

interface Tab {
    /** What opens the tab for the player: his level, and the days since the servers opened. */
    level?: number;
    day?: number;
    wnd?: number;
    open?(hub: TeamHubSkin & object, map: number): void;
    /** The button that stands for it, when it has none. */
    button?: number;
    rules?: [title: number, text: number];
    sellsRisk?: boolean;
    needsGods?: boolean;
}

const TEAM_COPIES = 2;
const RISK_RULES: Tab['rules'] = [TEXT.supplyCopyRulesTitle, TEXT.supplyCopyRules],
    GOD_RULES: Tab['rules'] = [TEXT.godCopyRulesTitle, TEXT.godCopyRules];

const skinOf = (hub: object) => hub as never;

const SUPPLY: Tab = {
    wnd: WND.supplyCopy,
    open: (hub, map) => (map ? WndSupFight.Ins.OpenFast(map, skinOf(hub)) : WndSupFight.Ins.OpenIn(1, skinOf(hub))),
    rules: RISK_RULES,
    sellsRisk: true,
};

/** By number, as the jumps name them. */
const TABS: Readonly<Record<number, Tab | undefined>> = {
    [TEAM_TAB.supply]: SUPPLY,
    [TEAM_TAB.team]: { level: TEAM_OPN_LEV, wnd: WND.teamCopy, open: hub => WndCopyTeam.Ins.OpenIn(ACT_TYPE.teamCopy, null, skinOf(hub)) },
    [TEAM_TAB.gods]: { rules: GOD_RULES, needsGods: true },
    4: { button: 3, needsGods: true },
    [TEAM_TAB.supplyMap]: { ...SUPPLY, button: 1 },
    [TEAM_TAB.equipment]: {
        level: COPY_TEAM_EQP_OPN_LEV,
        wnd: WND.equipmentTeamCopy,
        open: hub => WndCopyTeamEquip.Ins.OpenIn(ACT_TYPE.festivalCopy, skinOf(hub)),
    },
    [TEAM_TAB.senior]: {
        level: SENIOR_TEAM_OPN_LEV,
        day: SENIOR_TEAM_OPN_DAY,
        wnd: WND.seniorTeamCopy,
        open: hub => WndCopyTeamSenior.Ins.OpenIn(ACT_TYPE.seniorTeamCopy, skinOf(hub)),
    },
    8: { level: PERSONAL_BOSS_OPN_LEV },
    9: { level: PEOPLE_BOSS_OPN_LEV },
};

/** A tab is there once its window is. */
const exists = (tab: number): boolean => ui.isBuilt(TABS[tab]?.wnd ?? 0);

/** The hub of the team activities, one on each tab. */
export class WndWorldTeam extends WndBase<TeamHubSkin> {
    static get Ins(): WndWorldTeam {
        return Ins(WndWorldTeam);
    }
    static wnd = { id: WND.teamHub, skin: 'TeamHubSkin', need_black: true };

    tab = TEAM_COPIES;
    /** Where the supply copy opens. */
    mapId = 0;
    /** The tab whose window is open. Closing that window would end the player's room. */
    private shownTab = 0;

    OpenFor(wanted: number, map = 0): void {
        const tab = exists(wanted) ? wanted : TEAM_COPIES;
        if (!this.mayOpen(tab)) return this.selectTab();
        this.tab = tab;
        if (map) {
            if (s_map.Ins.GetActTypeById(map) === ACT_TYPE.supplyCopy) this.mapId = map;
            this.shownTab = 0;
        }
        UIMgr.Ins.OpenWindow(WND.teamHub);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bt2', this.onTab);
        this.AddEvt('risk_reward', () => ui.openFor(WND.shop, SHOP.supply));
        this.AddEvt('rule', () => {
            const rules = TABS[this.tab]?.rules;
            if (rules) ui.openFor(WND.rules, ui.text(rules[0]), ui.text(rules[1]));
        });
    }

    override OnInit(): void {
        super.OnInit();
        const { curSkin: skin } = this,
            flags = [FLAG.copyTeam, FLAG.team];
        this.bindDot(skin?.bt2.flag, flags, () => Flag.Get(FLAG.team, 1) || Flag.Get(FLAG.copyTeam, 3));
        this.bindDot(skin?.bt7.flag, flags, () => Flag.Get(FLAG.team, 2));
        for (const event of [EVT_SHOP_GOODS, EVT_ACTIVITY_MAPS]) this.listen(Observer, event, this.showShopDot);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.listen(Observer, EVT_SERVER_DAY, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, tab } = this,
            row = TABS[tab];
        if (!skin || !row) return;
        ui.showInLayout(skin.bt1, exists(1));
        for (const door of [TEAM_TAB.team, TEAM_TAB.equipment, TEAM_TAB.senior])
            ui.toggleAbleShow(partN(skin, 'bt', door), this.mayOpen(door, false), () => this.mayOpen(door));
        ui.ShowCtrl(skin.rule, !!row.rules);
        ui.ShowCtrl(skin.shop_info, !!row.sellsRisk);
        this.showShopDot();
        this.selectTab();
        if (this.shownTab === tab) return;
        this.closeAllSubWnds();
        this.shownTab = tab;
        row.open?.(skin, this.mapId);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
        this.shownTab = 0;
    }

    private showShopDot(): void {
        MainCommon.SetShopCanBuy(this.curSkin?.shop_flag, SHOP.supply);
    }

    private selectTab(): void {
        ui.SetSelectionVal(this.curSkin?.bt2, TABS[this.tab]?.button ?? this.tab);
    }

    mayOpen(tab: number, showTip = true): boolean {
        const row = TABS[tab];
        if (!row?.needsGods || GM_OPEN) return !!row && MainCommon.CheckOpen(row.level ?? 0, row.day ?? 0, showTip);
        return showTip && ui.refuse(TEXT.noEntryNow);
    }

    private onTab(): void {
        const tab = ui.GetSelectionVal(this.curSkin?.bt2);
        if (this.mayOpen(tab)) this.tab = tab;
        this.OnUpdateUI();
    }
}
