import { Ins } from '#core';
import { WND, WndRule } from '#game';

const STR_TEAM_BUFF = 38990021,
    STR_MIXED_TEAM = 38990022;

/** Explains what a team of different jobs gains. */
export class WndTeamBuff extends WndRule {
    static override get Ins(): WndTeamBuff {
        return Ins(WndTeamBuff);
    }
    static override wnd = { ...WndRule.wnd, id: WND.teamBuff };

    protected override title = STR_TEAM_BUFF;
    protected override texts = [STR_MIXED_TEAM];
}
