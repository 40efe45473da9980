import { Ins, UIMgr } from '#core';
import { AchieveMgr, CfgOpFunc, GOAL, GOAL_CATEGORY, GodMerMgr, s_achieve, s_achieve_op, ui, VQAchCateObserver, WND, WndBase } from '#game';
import { GoalTbl } from '#late';
import type { GodAchievementsSkin } from '#types';
import { TEXT } from '#texts';

export const GOD_GOALS: readonly number[] = [GOAL_CATEGORY.godLogins, GOAL_CATEGORY.recruits];

/** The awards for days of login, or for recruiting; the latter are a page of the welfare hall. */
export class WndGMAch extends WndBase<GodAchievementsSkin> {
    static get Ins(): WndGMAch {
        return Ins(WndGMAch);
    }
    static wnd = { id: WND.godMercenaryAchievements, skin: 'GodAchievementsSkin' };

    private achType: number = GOAL_CATEGORY.recruits;

    OpenFor(category: number): void {
        this.achType = category;
        UIMgr.Ins.OpenWindow(WND.godMercenaryAchievements);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.award_list, [], AchTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const category of GOD_GOALS) this.listen(VQAchCateObserver, category, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const isRecruits = this.achType === GOAL_CATEGORY.recruits;
        ui.SetImg(skin.zhao_mu, isRecruits ? 'wld_wd229_2_png' : 'wld_wd229_1_png');
        ui.SetStr(skin.act, isRecruits ? TEXT.recruitGiftsHint : TEXT.dailyLoginGiftsHint);
        ui.ShowCtrl(skin.cur, isRecruits);
        ui.SetStr(skin.cur, TEXT.recruitsMade, AchieveMgr.Ins.GetTotalVal(GOAL.recruits));
        ui.SetListData(skin.award_list, s_achieve.Ins.QueryTypeAchs(this.achType, true));
    }
}

/** An unfinished goal leads to its feature, or says on which day it comes. */
class AchTbl extends GoalTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        if (!this.data) return;
        const { goal, parts } = this,
            leadsOn = goal.UnSatisfied(),
            isRecruits = goal.TypeID === GOAL_CATEGORY.recruits;
        parts.get.skinName = leadsOn && isRecruits ? 'ButtonSmallJadeSkin' : 'ButtonSmallSkin';
        if (!leadsOn) return;
        ui.toggleAbleShow(parts.get, isRecruits, TEXT.claimConditionNotMet);
        const days = goal.GoalVal - GodMerMgr.Ins.GetLoginDay();
        ui.SetEnable(parts.get, true);
        ui.SetBtnText(parts.get, ui.text(isRecruits ? TEXT.goToTask : TEXT.claimAchievementAward));
        if (goal.TypeID === GOAL_CATEGORY.godLogins && days)
            ui.SetStr(parts.progress, days > 0 ? TEXT.claimableInDays : TEXT.loginGiftExpired, days);
    }

    protected override onGet(): void {
        const { goal } = this,
            jump = s_achieve_op.Ins.Query(goal.AchieveType);
        if (goal.CanGet()) super.onGet();
        else if (jump) {
            UIMgr.Ins.CloseWindow(WND.welfareHall);
            CfgOpFunc(jump);
        }
    }
}
