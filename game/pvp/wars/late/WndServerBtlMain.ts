import { Ins, UIMgr } from '#core';
import {
    BsnsSerInfoMgr,
    FLAG,
    Flag,
    IS_KFZ_OPENED,
    MainCommon,
    OPEN_DAY_SERVER_WAR,
    OPEN_LEV_SERVER_WAR,
    ui,
    UITabMainBase,
    WAR_TAB,
    WND,
} from '#game';
import { formationDot, GMbattleMgr, isInWars, WAR_TEAMS, WeekKFBattleMgr } from '#late';
import type { ServerWarHubSkin } from '#types';
import { TEXT } from '#texts';

export const STR_WEEKLY_RULES = [TEXT.peakWarRulesTitle, TEXT.peakWarRules] as const;

/** The two wars between servers. */
export class WndServerBtlMain extends UITabMainBase<ServerWarHubSkin> {
    static get Ins(): WndServerBtlMain {
        return Ins(WndServerBtlMain);
    }
    static wnd = { id: WND.serverWarHub, skin: 'ServerWarHubSkin', need_black: true };

    override tab_type = [WAR_TAB.war, WAR_TAB.weekly];
    override tab_str = [TEXT.tabServerWar, TEXT.tabPeakWar];
    override tab_lev = [OPEN_LEV_SERVER_WAR, OPEN_LEV_SERVER_WAR];
    override tab_day = [OPEN_DAY_SERVER_WAR, OPEN_DAY_SERVER_WAR];
    override tab_wnd = [WND.serverWar, WND.weeklyWar];
    override tab_rule_title = [TEXT.serverWarRulesTitle, STR_WEEKLY_RULES[0]];
    override tab_rule_con = [TEXT.serverWarRules, STR_WEEKLY_RULES[1]];
    override groupType = 'server_war_group';
    override curType: number = WAR_TAB.war;

    OpenFor(tab: number = WAR_TAB.war): void {
        if (!IS_KFZ_OPENED) return void ui.refuse(TEXT.noEntryNow);
        // A player who comes before the opening day is told the day on which the city opens the wars.
        if (!MainCommon.CheckOpen(OPEN_LEV_SERVER_WAR, OPEN_DAY_SERVER_WAR))
            return void MainCommon.requireOpen(OPEN_LEV_SERVER_WAR, BsnsSerInfoMgr.Ins.firstWarDay);
        if (!isInWars()) return void ui.refuse(TEXT.serverWarFromTuesday);
        this.oType = tab === WAR_TAB.weekly && !this.mayViewWeekly() ? WAR_TAB.war : tab;
        UIMgr.Ins.OpenWindow(WND.serverWarHub);
    }

    /** Outside the weekend the rules tell when it is. */
    private mayViewWeekly(): boolean {
        const isOpen = WeekKFBattleMgr.Ins.CanViewKFZ();
        if (!isOpen) ui.openFor(WND.rules, ...STR_WEEKLY_RULES);
        return isOpen;
    }

    override CheckOpnLev(): boolean {
        return super.CheckOpnLev() && (this.curType !== WAR_TAB.weekly || this.mayViewWeekly());
    }

    override OnInit(): void {
        super.OnInit();
        const [flags, areTeamsLit] = formationDot(...WAR_TEAMS),
            own = [FLAG.serWar, FLAG.swShop];
        this.bindDot(this.curSkin?.f0, [...own, ...flags], () => Flag.GetAll(...own) || areTeamsLit());
        this.bindDot(this.curSkin?.f1, [FLAG.weekLuck, FLAG.weekKFBattle]);
        GMbattleMgr.Ins.reqBattlePositon(WAR_TEAMS[0]);
    }
}
