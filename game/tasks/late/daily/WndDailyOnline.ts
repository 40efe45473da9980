import { Ins } from '#core';
import { AchieveMgr, claimGoal, DAILY_CATEGORY, DAILY_GOAL, s_achieve, ui, VQAchObserver, WND, WndBase } from '#game';
import { GoalTbl } from '#late';
import type { OnlineRewardsSkin } from '#types';
import { TEXT } from '#texts';

const minutes = (seconds: number) => Math.floor(seconds / 60);

/** The rewards for today's time online. */
export class WndDailyOnline extends WndBase<OnlineRewardsSkin> {
    static get Ins(): WndDailyOnline {
        return Ins(WndDailyOnline);
    }
    static wnd = { id: WND.onlineRewards, skin: 'online_rewardsSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.reward_list, [], DailyOnlineTbl);
        this.AddClickCTEvt('one_award', this.onClaimAll, this, 500);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAchObserver, DAILY_GOAL.onlineSeconds, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        skin.frame.title = ui.text(TEXT.onlineAwards);
        ui.SetListData(skin.reward_list, s_achieve.Ins.QueryTypeAchs(DAILY_CATEGORY.online, true));
        ui.SetStr(skin.left_time, TEXT.onlineMinutesToday, minutes(AchieveMgr.Ins.GetTotalVal(DAILY_GOAL.onlineSeconds)));
        const canClaim = AchieveMgr.Ins.CanGetAny(DAILY_CATEGORY.online, DAILY_GOAL.onlineSeconds);
        ui.ShowCtrl(skin.award_flag, canClaim);
        ui.toggleAbleShow(skin.one_award, canClaim, TEXT.noGoalAwardToClaim);
    }

    private onClaimAll(): void {
        for (const goal of s_achieve.Ins.QuerySubList(DAILY_CATEGORY.online, DAILY_GOAL.onlineSeconds))
            claimGoal(goal, { inOrder: false, bag: false });
    }
}

class DailyOnlineTbl extends GoalTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        const { goal } = this;
        ui.SetText(this.parts.progress, `${minutes(Math.min(goal.NewFormatPrg(), goal.GoalVal))}/${minutes(goal.GoalVal)}`);
    }
}
