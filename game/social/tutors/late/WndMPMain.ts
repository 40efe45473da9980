import { Ins, UIMgr } from '#core';
import { FLAG, MainCommon, MP_PUPIL_OPEN_LEV, MP_TUTOR_OPEN_LEV, TUTOR_TAB, ui, UITabMainBase, WND } from '#game';
import type { TutorHubSkin } from '#types';
import { TEXT } from '#texts';

/** The player's tutor and pupils, and how to find them. */
export class WndMPMain extends UITabMainBase<TutorHubSkin> {
    static get Ins(): WndMPMain {
        return Ins(WndMPMain);
    }
    static wnd = { id: WND.tutorHub, skin: 'TutorHubSkin', need_black: true };

    override tab_type = Object.values<number>(TUTOR_TAB);
    override tab_str = [TEXT.tabTutor, TEXT.tabApprentices, TEXT.tabSeekTutor, TEXT.tabSeekApprentices];
    override tab_lev = [MP_PUPIL_OPEN_LEV, MP_TUTOR_OPEN_LEV, MP_PUPIL_OPEN_LEV, MP_TUTOR_OPEN_LEV];
    override tab_wnd = [WND.tutor, WND.pupils, WND.tutorApplications, WND.recommendedPupils];
    override tab_rule_title = [TEXT.tutorRulesTitle, TEXT.tutorRulesTitle, TEXT.tutorRulesTitle, TEXT.tutorRulesTitle];
    override tab_rule_con = [TEXT.tutorRules, TEXT.tutorRules, TEXT.tutorRules, TEXT.tutorRules];
    override groupType = 'mp_main';
    override subG = true;
    override curType: number = TUTOR_TAB.tutor;

    /** @param tab one of `TUTOR_TAB` */
    OpenFor(tab: number): void {
        const level = this.GetOpnLev(tab);
        if (!MainCommon.CheckOpen(level)) return void ui.refuse(TEXT.needsLevel, level);
        this.oType = tab;
        UIMgr.Ins.OpenWindow(WND.tutorHub);
    }

    override OnInit(): void {
        super.OnInit();
        this.bindDot(this.curSkin?.f0, FLAG.tutor);
        this.bindDot(this.curSkin?.f1, FLAG.pupil);
        this.bindDot(this.curSkin?.f2, FLAG.tutorApply);
    }
}
