import { Ins, UIMgr } from '#core';
import {
    ACT_TYPE,
    DEPTH,
    FLAG,
    GOD_RELIC_ONEKEY_LEV,
    GOD_RELIC_OPEN_LEV,
    MainCommon,
    s_circleboss_rule,
    ui,
    WND,
    WORLD_MAP_TAB,
} from '#game';
import { getBossLeftAmount, GodRelicMgr, MsgQOLM, WndCircleBoss, WndWorldMap } from '#late';
import { TEXT } from '#texts';

const STR_RULES = [TEXT.relicRulesTitle, TEXT.relicRules] as const;

/** The god relic: its circles, and the way to its exchange. */
export class WndGodRelic extends WndCircleBoss {
    static get Ins(): WndGodRelic {
        return Ins(WndGodRelic);
    }
    static wnd = { id: WND.godRelic, skin: 'CircleBossSkin', zVal: DEPTH.godRelic };

    protected override readonly hasReset = false;

    openFor(type: typeof ACT_TYPE.circleBoss = ACT_TYPE.circleBoss): void {
        const tab = WORLD_MAP_TAB.circleBoss;
        // On another tab of the open world map the window would cover only a part of it.
        if (UIMgr.Ins.IsWndOpn(WND.worldMap) && !WndWorldMap.Ins.isShowing(tab)) ui.openFor(WND.worldMap, tab);
        else this.openWindow(type, WND.godRelic);
    }

    closeEx(): void {
        this.leaveMap(WND.godRelic);
    }

    protected override getMaxCircleNum(): number {
        return s_circleboss_rule.Ins.getMaxCircleNumByMapId(this.record?.nPhase ?? 0) ?? 0;
    }
    protected override getNeedVip(): number {
        return GOD_RELIC_ONEKEY_LEV;
    }
    protected override getOpnLev(): number {
        return GOD_RELIC_OPEN_LEV;
    }
    /** Free, since the VIP level pays for it. */
    protected override getOneKeyCost(): number {
        return 0;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('dh', openRelicExchange);
        this.AddEvt('rule', () => ui.openFor(WND.rules, ...STR_RULES));
    }

    override OnInit(): void {
        super.OnInit();
        this.bindDot(this.curSkin?.dh_flag, FLAG.godRelic, () => GodRelicMgr.Ins.canConvert);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.toggleAbleShow(this.curSkin?.dh, MainCommon.CheckOpen(GOD_RELIC_OPEN_LEV));
    }

    protected override onOneKey(): void {
        if (this.checkOneKey()) this.sendOneKey();
    }

    /** A finished run begins anew with the next challenge, which may be bought. */
    protected override OnResetPro(): void {
        if (getBossLeftAmount(this.aType) > 0) MsgQOLM.ResetCircleBossPro().send();
        else this.OnAddTimes(true);
    }
}

export function openRelicExchange(): void {
    if (MainCommon.requireLevel(GOD_RELIC_OPEN_LEV)) ui.openFor(WND.godRelicExchange);
}
