import { Ins, UIMgr } from '#core';
import { WND, WndRule } from '#game';
import { TEXT } from '#texts';

/** Explains what a team of different jobs gains. */
export class WndTeamBuff extends WndRule {
    static override get Ins(): WndTeamBuff {
        return Ins(WndTeamBuff);
    }
    static override wnd = { ...WndRule.wnd, id: WND.teamBuff };

    protected override title = TEXT.teamBuffTitle;
    protected override texts = [TEXT.teamBuffRules];

    override OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.teamBuff);
    }
}
