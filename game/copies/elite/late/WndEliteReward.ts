import { Ins, Observer, UIMgr } from '#core';
import {
    CfgOpFunc,
    claimGoal,
    DEPTH,
    eliteStage,
    EVT_ACHIEVE_PROGRESS,
    GOAL,
    GOAL_CATEGORY,
    s_achieve,
    ui,
    VQAchObserver,
    WND,
    WndBase,
} from '#game';
import { chapterStart, GoalTbl } from '#late';
import type { EliteRewardSkin } from '#types';
import { TEXT } from '#texts';

/** The goals of a chapter's floors, and those of others that still can be claimed. */
export class WndEliteReward extends WndBase<EliteRewardSkin> {
    static get Ins(): WndEliteReward {
        return Ins(WndEliteReward);
    }
    static wnd = { id: WND.eliteCopyRewards, skin: 'EliteRewardSkin', zVal: DEPTH.elitePopUp, need_black: true };

    private mapId = 0;

    OpenFor(map: number): void {
        this.mapId = map;
        UIMgr.Ins.OpenWindow(WND.eliteCopyRewards);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.reward_list, [], EliteAchieveTbl);
        this.AddClickCTEvt('btn_get', this.claimAll, this, 500);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.OnUpdateUI);
        this.listen(VQAchObserver, GOAL.eliteFloors, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const start = chapterStart(this.mapId),
            goals = s_achieve.Ins.QueryTypeAchs(GOAL_CATEGORY.eliteCopies, true).map(row => s_achieve.Ins.CacheNew(row)!);
        ui.SetListData(
            this.curSkin?.reward_list,
            goals.filter(it => chapterStart(it.GoalVal) === start || it.CanGet()),
        );
        ui.toggleAbleShow(
            this.curSkin?.btn_get,
            goals.some(it => it.CanGet()),
            TEXT.noGoalAwardToClaim,
        );
    }

    private claimAll(): void {
        for (const goal of s_achieve.Ins.QuerySubList(GOAL_CATEGORY.eliteCopies, GOAL.eliteFloors)) {
            if (goal.IsDone()) continue;
            if (!claimGoal(goal, { inOrder: false })) return;
        }
    }
}

class EliteAchieveTbl extends GoalTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        const { parts, goal } = this,
            leadsOn = goal.UnSatisfied() && !!goal.GoId;
        ui.SetStr(parts.title, goal.DescInfoID, eliteStage(goal.GoalVal));
        ui.SetStr(parts.progress, goal.UnSatisfied() ? TEXT.eliteGoalUnreached : TEXT.eliteGoalReached);
        // The button of a goal that isn't reached says so itself.
        ui.ShowCtrl(parts.progress, goal.CanGet() || leadsOn);
        parts.get.skinName = leadsOn ? 'ButtonSmallJadeSkin' : 'ButtonSmallSkin';
        if (!leadsOn) return;
        ui.SetEnable(parts.get, true);
        ui.SetBtnText(parts.get, ui.text(TEXT.goToTask));
    }

    protected override onGet(): void {
        if (this.goal.UnSatisfied()) CfgOpFunc(this.goal.GoId);
        else super.onGet();
    }
}
