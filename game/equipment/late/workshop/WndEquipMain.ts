import { Ins, UIMgr } from '#core';
import { DEPTH, FLAG, MainCommon, s_sys_open_limit, SYSTEM, UITabMainBase, WND, WORKSHOP_TAB } from '#game';
import type { EquipMainSkin } from '#types';
import { TEXT } from '#texts';

/** The workshop, with tabs for equipment, amulets and jewels. */
export class WndEquipMain extends UITabMainBase<EquipMainSkin> {
    static get Ins(): WndEquipMain {
        return Ins(WndEquipMain);
    }
    static wnd = { id: WND.equipmentWorkshop, skin: 'EquipMainSkin', zVal: DEPTH.hub };

    override tab_type = [WORKSHOP_TAB.creation, WORKSHOP_TAB.amulets, WORKSHOP_TAB.jewels];
    override tab_str = [TEXT.tabComposeEquipment, TEXT.tabAmuletWorkshop, TEXT.tabComposeJewels];
    override tab_lev = [SYSTEM.equipmentCreation, SYSTEM.amulets, SYSTEM.jewels].map(id => s_sys_open_limit.Ins.getLev(id));
    override tab_wnd = [WND.equipmentCreation, WND.amuletWorkshop, WND.jewelCompose];
    override tab_rule_title = [TEXT.composeEquipmentRulesTitle, TEXT.amuletWorkshopRulesTitle, 0];
    override tab_rule_con = [TEXT.composeEquipmentRules, TEXT.amuletWorkshopRules, 0];
    override groupType = 'equip_group';
    override subG = true;
    override curType: number = WORKSHOP_TAB.creation;

    /** @param params go to the tab's window */
    OpenFor(type: number = this.curType, ...params: unknown[]): void {
        if (!MainCommon.requireOpen(this.GetOpnLev(type), this.GetOpnDay(type))) return;
        this.oType = type;
        this.params = params;
        UIMgr.Ins.OpenWindow(WND.equipmentWorkshop);
    }

    override OnInit(): void {
        super.OnInit();
        this.bindDot(this.curSkin?.f0, FLAG.equipCreate);
        this.bindDot(this.curSkin?.f1, FLAG.gmAmulet);
        this.bindDot(this.curSkin?.f2, FLAG.newJewelCompose);
    }
}
