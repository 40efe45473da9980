import { Ins, UIMgr } from '#core';
import {
    DEPTH,
    FLAG,
    hasLinePageDot,
    JOB_GROWTH_LINES,
    JOB_TAB,
    LINE_PAGE_FLAGS,
    MainCommon,
    s_sys_open_limit,
    SYSTEM,
    ui,
    UITabMainBase,
    WND,
} from '#game';
import type { JobHubSkin } from '#types';
import { TEXT } from '#texts';

/** The frame around the job transfer (tab 1), the hero's skills (2) and the entries to his looks (3). */
export class WndJobChangeMain extends UITabMainBase<JobHubSkin> {
    static get Ins(): WndJobChangeMain {
        return Ins(WndJobChangeMain);
    }
    static wnd = { id: WND.jobHub, skin: 'JobHubSkin', zVal: DEPTH.hub };

    override tab_type: number[] = [JOB_TAB.transfer, JOB_TAB.skills, JOB_TAB.looks];
    override tab_str = [TEXT.tabJobTransfer, TEXT.tabJobSkills, TEXT.tabJobLooks];
    override tab_wnd = [WND.jobTransfer, WND.roleSkills, WND.jobGrowthEntries];
    override tab_rule_title = [TEXT.jobTransferRulesTitle, TEXT.jobSkillsRulesTitle, TEXT.jobLooksRulesTitle];
    override tab_rule_con = [TEXT.jobTransferRules, TEXT.jobSkillsRules, TEXT.jobLooksRules];
    override groupType = 'jobchange_group';
    override subG = true;
    override curType: number = JOB_TAB.transfer;

    /** The skills are always open: they show in place of a tab that is still locked. */
    OpenFor(tab: number = JOB_TAB.transfer, ...params: unknown[]): void {
        this.oType = this.tab_type.includes(tab) && MainCommon.requireLevel(this.GetOpnLev(tab)) ? tab : JOB_TAB.skills;
        this.params = params;
        UIMgr.Ins.CheckOpen(WND.jobHub);
    }

    override GetOpnLev(type: number): number {
        const systems = [[SYSTEM.jobTransfer], [], JOB_GROWTH_LINES.map(line => line.system)][this.Type2Index(type)];
        return systems.length ? Math.min(...systems.map(system => s_sys_open_limit.Ins.getLev(system))) : 0;
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin;
        this.bindDot(skin?.f0, FLAG.jobTransfer);
        this.bindDot(skin?.f1, [FLAG.roleSkill, FLAG.skillSoul]);
        this.bindDot(skin?.f2, LINE_PAGE_FLAGS, () => JOB_GROWTH_LINES.some(({ kind }) => hasLinePageDot(kind)));
        ui.showInLayout(
            skin?.rbG2,
            JOB_GROWTH_LINES.some(({ system }) => s_sys_open_limit.Ins.checkPreview(system)),
        );
    }
}
