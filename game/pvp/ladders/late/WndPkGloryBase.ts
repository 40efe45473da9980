import { Ins, UIMgr } from '#core';
import { ARENA_OPEN_LEV, FLAG, Flag, FORM_TYPE, MainCommon, PVP_TAB, s_sys_open_limit, SYSTEM, ui, UITabMainBase, WND } from '#game';
import { GMbattleMgr } from '#late';
import type { PvpHubSkin } from '#types';
import { TEXT } from '#texts';

const GLORY_DOTS = [FLAG.gmPk, FLAG.gmBattle, FLAG.petForm, FLAG.skinSkill];

/** Whether the team of the first glory ladder can be improved. */
export const isGloryTeamLit = (): boolean => !!(Flag.Get(FLAG.gmBattle, FORM_TYPE.glory) || Flag.Get(FLAG.skinSkill, 0, FORM_TYPE.glory));

/** The contests between players of one server: the arena and the glory ladders. */
export class WndPkGloryBase extends UITabMainBase<PvpHubSkin> {
    static get Ins(): WndPkGloryBase {
        return Ins(WndPkGloryBase);
    }
    static wnd = { id: WND.pvpHub, skin: 'PvpHubSkin', need_black: true };

    override tab_type = [PVP_TAB.arena, PVP_TAB.glory];
    override tab_str = [TEXT.tabArena, TEXT.tabGloryBattle];
    override tab_wnd = [WND.arena, WND.glory];
    override tab_rule_title = [TEXT.arenaRulesTitle, TEXT.gloryBattleRulesTitle];
    override tab_rule_con = [TEXT.arenaRules, TEXT.gloryBattleRules];
    override groupType = 'pvp_hub_group';
    override subG = true;
    override curType: number = PVP_TAB.arena;

    /** @param tab else the last one @param ladder the glory ladder to begin with, from 1 */
    OpenFor(tab = this.curType, ladder = 1): void {
        this.oType = tab;
        this.params = [ladder];
        UIMgr.Ins.OpenWindow(WND.pvpHub);
    }

    override OnInit(): void {
        const limits = s_sys_open_limit.Ins;
        this.tab_lev = [ARENA_OPEN_LEV, limits.getLev(SYSTEM.godPk)];
        this.tab_day = [1, limits.getDay(SYSTEM.godPk)];
        super.OnInit();
        this.updateSysLimit();
        this.bindDot(this.curSkin?.f0, FLAG.arena);
        this.bindDot(this.curSkin?.f1, GLORY_DOTS, () => Flag.Get(FLAG.gmPk) || isGloryTeamLit());
        GMbattleMgr.Ins.reqBattlePositon(FORM_TYPE.glory);
    }

    private updateSysLimit(): void {
        ui.showInLayout(this.curSkin?.rbG1, s_sys_open_limit.Ins.checkPreview(SYSTEM.godPk));
    }

    override CheckOpnLev(): boolean {
        return super.CheckOpnLev() && (this.curType !== PVP_TAB.glory || MainCommon.requireSystem(SYSTEM.godPk));
    }
}
