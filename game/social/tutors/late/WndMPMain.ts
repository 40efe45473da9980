import { Ins, UIMgr } from '#core';
import { FLAG, MainCommon, MP_PUPIL_OPEN_LEV, MP_TUTOR_OPEN_LEV, UIFlyWndMgr, UITabMainBase, WND } from '#game';
import type { TutorHubSkin } from '#types';

/** Tabs of the hub. */
export const TUTOR_TAB = { tutor: 1, pupils: 2, applications: 3, suggestions: 4 } as const;

const STR_RULE_TITLE = 40007403,
    STR_RULES = 40007404,
    STR_LEVEL = 40000009;

/** The player's tutor and pupils, and how to find them. */
export class WndMPMain extends UITabMainBase<TutorHubSkin> {
    static get Ins(): WndMPMain {
        return Ins(WndMPMain);
    }
    static wnd = { id: WND.tutorHub, skin: 'TutorHubSkin', need_black: true };

    override tab_type = Object.values<number>(TUTOR_TAB);
    override tab_str = [40007409, 40007410, 40007411, 40007464];
    override tab_lev = [MP_PUPIL_OPEN_LEV, MP_TUTOR_OPEN_LEV, MP_PUPIL_OPEN_LEV, MP_TUTOR_OPEN_LEV];
    override tab_wnd = [WND.tutor, WND.pupils, WND.tutorApplications, WND.recommendedPupils];
    override tab_rule_title = [STR_RULE_TITLE, STR_RULE_TITLE, STR_RULE_TITLE, STR_RULE_TITLE];
    override tab_rule_con = [STR_RULES, STR_RULES, STR_RULES, STR_RULES];
    override groupType = 'mp_main';
    override subG = true;
    override curType: number = TUTOR_TAB.tutor;

    /** @param tab one of `TUTOR_TAB` */
    OpenFor(tab: number): void {
        const level = this.GetOpnLev(tab);
        if (!MainCommon.CheckOpen(level)) return UIFlyWndMgr.Ins.openErrorTipWindow2(STR_LEVEL, level);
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
