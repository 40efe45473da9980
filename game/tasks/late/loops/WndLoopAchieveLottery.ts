import { Ins, UIMgr } from '#core';
import { canJump, CfgOpFunc, DAILY_CATEGORY, LOOP_KIND, LoopAchieveMgr, s_achieve, ui, VQAchObserver, WND } from '#game';
import { GoalTbl, leftTimeText, loopOf, loopsOfKind, WndLoopPage } from '#late';
import type { LoopListSkin } from '#types';
import { TEXT } from '#texts';

/** The goals of the running loop activity. */
export class WndLoopAchieveLottery extends WndLoopPage<LoopListSkin> {
    static get Ins(): WndLoopAchieveLottery {
        return Ins(WndLoopAchieveLottery);
    }
    static wnd = { id: WND.loopAchievementGoals, skin: 'loop_listSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.SetImg(this.curSkin?.banner, 'loop_goals_png');
        ui.InitList(this.curSkin?.award_list, [], AchieveTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const loop of loopsOfKind(LOOP_KIND.goals)) this.listen(VQAchObserver, loop.achieveType, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const info = LoopAchieveMgr.Ins.getValidInfo(LOOP_KIND.goals),
            loop = info && loopOf(info),
            goals = loop ? s_achieve.Ins.QueryTypeAchss(DAILY_CATEGORY.loops, loop.achieveType) : [];
        ui.SetText(this.curSkin?.note, loop?.rule ?? '');
        ui.SetListData(this.curSkin?.award_list, goals.sort(s_achieve.Ins.sortByState));
    }

    protected showTime(): void {
        ui.SetText(this.curSkin?.time, leftTimeText(LoopAchieveMgr.Ins.getLeftTime(LOOP_KIND.goals)));
    }
}

class AchieveTbl extends GoalTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        const { parts, goal } = this,
            leadsOn = goal.UnSatisfied() && canJump(goal.GoId);
        ui.SetStr(parts.title, goal.DescInfoID, goal.GoalVal);
        ui.ShowCtrl(parts.progress, !goal.IsDone());
        parts.get.skinName = leadsOn ? 'ButtonSmallJadeSkin' : 'ButtonSmallSkin';
        if (!leadsOn) return;
        ui.SetEnable(parts.get, true);
        ui.SetBtnText(parts.get, ui.text(TEXT.goToTask));
    }

    protected override onGet(): void {
        const { goal } = this;
        if (!goal.UnSatisfied()) return super.onGet();
        UIMgr.Ins.CloseWindow(WND.loopAchievementHub);
        CfgOpFunc(goal.GoId);
    }
}
