import { BaseItemRenderer, claimGoal, MainCommon, s_achieve, s_achieve_item, ui, type ClaimChecks, type Row } from '#game';
import type { GoalTblSkin } from '#types';
import { TEXT } from '#texts';

/**
 * Row of a list: a goal with its progress, its gift and the claim. Its data is a row of `s_achieve` or the view of one.
 * A row that looks otherwise extends it and names a skin with any of the same parts.
 */
export class GoalTbl extends BaseItemRenderer<GoalTblSkin, Row | s_achieve_item> {
    static skin = 'goal_tblSkin';

    protected readonly checks: ClaimChecks = {};

    protected get goal(): s_achieve_item {
        return this.data instanceof s_achieve_item ? this.data : s_achieve.Ins.CacheNew(this.data)!;
    }

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.get, this.onGet, this, 500);
    }

    override OnDataChg(): void {
        if (!this.data) return;
        const { parts, goal } = this,
            canGet = goal.CanGet(),
            isEarly = canGet && this.checks.inOrder !== false && s_achieve.Ins.IsJumpGet(goal),
            isDone = goal.IsDone();
        ui.SetStr(parts.title, goal.DescInfoID);
        ui.SetTextByFlag(parts.progress, goal.FormatPrg(), canGet || isDone);
        MainCommon.ShowGiftAuto(goal.GiftArr, parts, 'item');
        ui.ShowCtrl(parts.get, !isDone);
        ui.toggleAbleShow(parts.get, !isEarly, TEXT.claimEarlierAwardsFirst);
        ui.SetEnable(parts.get, canGet);
        ui.SetBtnText(parts.get, ui.text(canGet ? TEXT.claimStepAward : TEXT.goalNotYetReached));
        ui.ShowCtrl(parts.flag, canGet && !isEarly);
        ui.ShowCtrl(parts.isDone, isDone);
    }

    protected onGet(): void {
        claimGoal(this.goal, this.checks);
    }
}
