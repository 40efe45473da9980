import { Ins } from '#core';
import {
    ACTIVITY,
    BsnsSerInfoMgr,
    EVT_ACTIVITY_INFO,
    EVT_INVITE_TASKS,
    EVT_INVITEES,
    EVT_SHARE_CHANGED,
    EVT_SHARE_TASKS,
    FLAG,
    FlagBase,
    INVITE_TASK,
    inviteActivityLeft,
    s_achieve,
    SHARE_CATEGORY,
    ShareMgr,
    type FlagTriggers,
} from '#game';

const SHARE_AWARDS = [SHARE_CATEGORY.shares, SHARE_CATEGORY.dailyShare, SHARE_CATEGORY.allDailyShares];

/** An award for sharing or inviting waits. */
export class ShareFlag extends FlagBase {
    static get Ins(): ShareFlag {
        return Ins(ShareFlag);
    }

    override flagID = FLAG.share;

    protected override triggers(): FlagTriggers {
        return {
            events: [EVT_SHARE_TASKS, EVT_SHARE_CHANGED, EVT_INVITEES, EVT_INVITE_TASKS, EVT_ACTIVITY_INFO],
            achievementCategories: [...SHARE_AWARDS, SHARE_CATEGORY.invited],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(this.GetNoFlag() || this.GetActFlag());
    }

    /** Outside the limited activity. */
    GetNoFlag(): boolean {
        const goals = s_achieve.Ins;
        return (
            (ShareMgr.Ins.isShowShareLink() && SHARE_AWARDS.some(category => goals.CanGet(category))) ||
            (ShareMgr.Ins.offersFriendRewards() && (goals.CanGet(SHARE_CATEGORY.invited) || this.HaveCanGet()))
        );
    }

    /** In the limited activity. */
    GetActFlag(): boolean {
        const step = BsnsSerInfoMgr.Ins.GetFirstGetItem(ACTIVITY.invitation);
        return !!step && inviteActivityLeft() > 0 && (this.HaveCanGetAct() || step.canGet);
    }

    HaveCanGet(): boolean {
        return ShareMgr.Ins.canGetTask(INVITE_TASK.level);
    }

    HaveCanGetAct(): boolean {
        return ShareMgr.Ins.canGetTask(INVITE_TASK.map);
    }
}
