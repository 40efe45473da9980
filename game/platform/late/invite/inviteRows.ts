import { gLoaderCfg } from '#core';
import {
    BaseItemRenderer,
    claimGoal,
    INVITE_TASK,
    InviteIntervel,
    MainCommon,
    MsgVX3,
    s_achieve,
    s_gift,
    ShareMgr,
    trialFloor,
    ui,
    type Row,
    type s_achieve_item,
    type s_invite_task_item,
} from '#game';
import { inviteFriends } from '#late';
import type { GoalTblSkin } from '#types';
import { TEXT } from '#texts';

const CLAIM_GAP_MS = 500;

/** A reward with its progress, its gift and the claim. */
abstract class RewardTbl<D> extends BaseItemRenderer<GoalTblSkin, D> {
    static skin = 'goal_tblSkin';

    protected abstract onGet(): void;

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.get, this.onGet, this, CLAIM_GAP_MS);
    }

    protected show(reward: s_achieve_item | s_invite_task_item, title: string, progress: string, gift: number): void {
        const { parts } = this,
            canGet = reward.CanGet(),
            isDone = reward.IsDone();
        ui.SetText(parts.title, title);
        ui.SetTextByFlag(parts.progress, `(${progress})`, canGet || isDone);
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(gift), parts, 'item');
        ui.ShowCtrl(parts.get, !isDone);
        ui.SetEnable(parts.get, canGet);
        ui.SetBtnText(parts.get, ui.text(canGet ? TEXT.claimAchievementAward : TEXT.goalNotYetReached));
        ui.ShowCtrl(parts.flag, canGet);
        ui.ShowCtrl(parts.isDone, isDone);
    }
}

export class Share2ItemTbl extends RewardTbl<Row> {
    protected get goal(): s_achieve_item {
        return s_achieve.Ins.CacheNew(this.data)!;
    }

    /** The reward of a smaller goal comes first. */
    protected get inOrder(): boolean {
        return true;
    }

    override OnDataChg(): void {
        const { goal } = this,
            isEarly = this.inOrder && goal.CanGet() && s_achieve.Ins.IsJumpGet(goal);
        this.show(goal, ui.text(goal.DescInfoID, goal.GoalVal), goal.FormatPrg(), goal.GiftID);
        ui.toggleAbleShow(this.parts.get, !isEarly, TEXT.claimEarlierAwardsFirst);
        if (isEarly) ui.ShowCtrl(this.parts.flag, false);
    }

    protected onGet(): void {
        claimGoal(this.goal, { inOrder: this.inOrder, bag: false });
    }
}

/** Inside the host, the button of a goal that isn't reached shares. */
export class ShareGoalTbl extends Share2ItemTbl {
    private get shares(): boolean {
        return !!gLoaderCfg.iswxgame && this.goal.UnSatisfied();
    }

    override OnDataChg(): void {
        super.OnDataChg();
        if (!this.shares) return;
        ui.SetEnable(this.parts.get, !InviteIntervel());
        ui.SetBtnText(this.parts.get, ui.text(TEXT.goShare));
    }

    protected override onGet(): void {
        if (this.shares) inviteFriends();
        else super.onGet();
    }
}

export class InviteTaskTbl extends RewardTbl<s_invite_task_item> {
    override OnDataChg(): void {
        const { type, phase, desc, award_times, package_id } = this.data,
            taken = ShareMgr.Ins.HasGetTimes(type, phase),
            title = ui.text(desc, type === INVITE_TASK.level ? phase : trialFloor(phase));
        this.show(this.data, title + ui.text(TEXT.inviteClaimsLeft, award_times - taken), `${taken}/${award_times}`, package_id);
    }

    protected onGet(): void {
        if (this.data.CanGet()) MsgVX3.RecvInviteTaskAwardReq(this.data.type, this.data.phase).send();
    }
}
