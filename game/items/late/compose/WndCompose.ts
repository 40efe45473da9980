import { Ins, UIMgr } from '#core';
import {
    COMPOSE_OPN_LEV,
    COMPOSE_TAB,
    DEPTH,
    FLAG,
    Flag,
    MainCommon,
    partN,
    s_sys_open_limit,
    SYSTEM,
    ui,
    UITabMainBase,
    WND,
} from '#game';
import type { ComposeSkin } from '#types';
import { TEXT } from '#texts';

/** The frame of the two compose pages. */
export class WndCompose extends UITabMainBase<ComposeSkin> {
    static get Ins(): WndCompose {
        return Ins(WndCompose);
    }
    static wnd = { id: WND.compose, skin: 'ComposeSkin', zVal: DEPTH.compose, need_black: true };

    override tab_type: number[] = [COMPOSE_TAB.items, COMPOSE_TAB.soulItems];
    override tab_str = [TEXT.tabComposeItems, TEXT.tabComposeArtifacts];
    override tab_lev = [0, s_sys_open_limit.Ins.getLev(SYSTEM.artifactCompose)];
    override tab_day = [0, s_sys_open_limit.Ins.getDay(SYSTEM.artifactCompose)];
    override tab_wnd: number[] = [WND.composeRecipes, WND.composeSoulItems];
    override tab_rule_title = [TEXT.composeRulesTitle, 0];
    override tab_rule_con = [TEXT.composeRules, 0];
    override groupType = 'compose_group';
    override subG = true;
    override curType: number = COMPOSE_TAB.items;

    OpenFor(type: number = COMPOSE_TAB.items): void {
        if (!MainCommon.CheckOpen(COMPOSE_OPN_LEV)) return void ui.refuse(TEXT.needsLevel, COMPOSE_OPN_LEV);
        this.oType = type;
        UIMgr.Ins.OpenWindow(WND.compose);
    }

    GetOType(): number {
        return this.oType;
    }

    override OnInit(): void {
        super.OnInit();
        ui.showInLayout(this.curSkin?.rbG1, s_sys_open_limit.Ins.checkPreview(SYSTEM.artifactCompose));
        this.tab_type.forEach((type, i) => this.bindDot(partN(this.curSkin, 'f', i), FLAG.compose, () => Flag.Get(FLAG.compose, type)));
    }
}
