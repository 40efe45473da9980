import { Ins, UIMgr } from '#core';
import {
    ATTR,
    BOSS_HALL_TAB,
    COPY_TAB,
    EQUIP_COPY_OPN_LEV,
    Flag,
    FLAG,
    FORM_TYPE,
    MainCommon,
    OpenSubWnd,
    partN,
    PERSONAL_BOSS_OPN_LEV,
    PET_CHALLENGE_DOT,
    s_sys_open_limit,
    SENDAI_OPN_LEV,
    SYSTEM,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import { GMbattleMgr } from '#late';
import type { ActivityMapHubSkin } from '#types';
import { TEXT } from '#texts';

const SYSTEM_MATERIAL_MAPS = 57;

interface Tab {
    wnd: number;
    /** Text ids. */
    rules?: [title: number, text: number];
    /** Whether the player may open it; if not, a toast says why. */
    check(): boolean;
    /** In place of opening the window inside the hub. */
    open?(hub: ActivityMapHubSkin): void;
    /** The window stands over the hub, which stays on its page. */
    isOver?: boolean;
    isPreviewed?(): boolean;
    isLit?(): unknown;
}

function checkLevel(level: number, day = 0): boolean {
    if (MainCommon.CheckOpen(level, day)) return true;
    return ui.refuse(day ? TEXT.opensOnDayAtLevel : TEXT.needsLevel, level, day);
}

/** Whether the formation of the pet challenge can be improved. */
export function isChallengeFormationLit(): boolean {
    const type = FORM_TYPE.petChallenge;
    return !!(Flag.Get(FLAG.gmBattle, type) || Flag.Get(FLAG.petForm, type) || Flag.Get(FLAG.skinSkill, 0, type));
}

const TABS: Record<number, Tab | undefined> = {
    [COPY_TAB.materials]: {
        wnd: WND.materialMaps,
        rules: [TEXT.materialCopyRulesTitle, TEXT.materialCopyRules],
        check: () => checkLevel(s_sys_open_limit.Ins.getLev(SYSTEM_MATERIAL_MAPS), s_sys_open_limit.Ins.getDay(SYSTEM_MATERIAL_MAPS)),
        isPreviewed: () => s_sys_open_limit.Ins.checkPreview(SYSTEM_MATERIAL_MAPS),
        isLit: () => Flag.Get(FLAG.attMap, COPY_TAB.materials),
    },
    [COPY_TAB.petChallenge]: {
        wnd: WND.petChallenge,
        rules: [TEXT.petChallengeRulesTitle, TEXT.petChallengeRules],
        check: () => MainCommon.requireSystem(SYSTEM.petChallenge),
        isPreviewed: () => s_sys_open_limit.Ins.checkPreview(SYSTEM.petChallenge),
        isLit: () =>
            Flag.Get(FLAG.attMap, COPY_TAB.petChallenge) ||
            Flag.Get(FLAG.petChallenge, PET_CHALLENGE_DOT.award) ||
            isChallengeFormationLit(),
    },
    [COPY_TAB.equipment]: {
        wnd: WND.equipmentCopy,
        rules: [TEXT.equipmentCopyRulesTitle, TEXT.equipmentCopyRules],
        check: () => checkLevel(EQUIP_COPY_OPN_LEV),
    },
    [COPY_TAB.trial]: {
        wnd: WND.trialTower,
        check: () => checkLevel(SENDAI_OPN_LEV),
        isOver: true,
        isLit: () => Flag.Get(FLAG.attMap, COPY_TAB.trial),
    },
    [COPY_TAB.personalBoss]: {
        wnd: WND.bossHall,
        rules: [TEXT.personalBossRulesTitle, TEXT.personalBossRules],
        check: () => checkLevel(PERSONAL_BOSS_OPN_LEV),
        open: hub => ui.openFor(WND.bossHall, BOSS_HALL_TAB.personal, 0, hub),
        isLit: () => Flag.Get(FLAG.personalBoss),
    },
};

/** A tab is there once its window is registered. */
const exists = (tab: number): boolean => ui.isBuilt(TABS[tab]?.wnd ?? 0);
const allTabs = () => Object.keys(TABS).map(Number);

/** The hub of the daily activity maps, one on each tab. */
export class WndActivityMap extends WndBase<ActivityMapHubSkin> {
    static get Ins(): WndActivityMap {
        return Ins(WndActivityMap);
    }
    static wnd = { id: WND.activityMapHub, skin: 'ActivityMapHubSkin', need_black: true };

    oType: number = COPY_TAB.first;
    /** The material maps take their title from it, and return to their tab after a battle. */
    readonly is12material: boolean = true;
    /** The tab whose content is open. */
    private shownTab = 0;

    OpenFor(tab: number = COPY_TAB.first): void {
        const wanted = tab === COPY_TAB.first ? (allTabs().find(exists) ?? tab) : tab;
        if (!this.mayOpen(wanted)) return;
        if (TABS[wanted]!.isOver) return void UIMgr.Ins.OpenWindow(TABS[wanted]!.wnd);
        this.oType = wanted;
        UIMgr.Ins.OpenWindow(WND.activityMapHub);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('bt2', this.onTab);
        this.AddEvt('rule', () => {
            const rules = TABS[this.oType]?.rules;
            if (rules) ui.openFor(WND.rules, ui.text(rules[0]), ui.text(rules[1]));
        });
    }

    override OnInit(): void {
        super.OnInit();
        const flags = [FLAG.attMap, FLAG.petChallenge, FLAG.shop, FLAG.personalBoss, FLAG.gmBattle, FLAG.skinSkill, FLAG.petForm];
        for (const tab of allTabs()) this.bindDot(partN(this.curSkin, 'bt', tab)?.flag, flags, () => TABS[tab]!.isLit?.());
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        GMbattleMgr.Ins.reqBattlePositon(FORM_TYPE.petChallenge);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            tab = TABS[this.oType];
        if (!skin || !tab) return;
        for (const n of allTabs()) ui.showInLayout(partN(skin, 'bt', n), exists(n) && (TABS[n]!.isPreviewed?.() ?? true));
        ui.SetSelectionVal(skin.bt2, this.oType);
        if (this.shownTab === this.oType) return;
        this.closeAllSubWnds();
        this.shownTab = this.oType;
        if (tab.open) tab.open(skin);
        else OpenSubWnd(tab.wnd, skin);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
        this.shownTab = 0;
    }

    private mayOpen(tab: number): boolean {
        if (exists(tab)) return TABS[tab]!.check();
        return ui.refuse(TEXT.petCopyNotOpen);
    }

    private onTab(): void {
        const tab = Number(this.curSkin?.bt2.group?.selectedValue);
        if (this.mayOpen(tab)) {
            if (TABS[tab]!.isOver) UIMgr.Ins.OpenWindow(TABS[tab]!.wnd);
            else this.oType = tab;
        }
        this.OnUpdateUI();
    }
}
