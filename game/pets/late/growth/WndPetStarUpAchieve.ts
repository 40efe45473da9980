import { Ins, UIMgr } from '#core';
import { AchieveMgr, DEPTH, MsgAchieve2, s_achieve, showCardCell, ui, VQAchObserver, WND, WndBase } from '#game';
import { GoalTbl, PetStarUpAchieveMgr } from '#late';
import type { PetStarGoalsSkin } from '#types';
import { TEXT } from '#texts';

/** The rewards for one pet's stars, a page at a time. */
export class WndPetStarUpAchieve extends WndBase<PetStarGoalsSkin> {
    static get Ins(): WndPetStarUpAchieve {
        return Ins(WndPetStarUpAchieve);
    }
    static wnd = { id: WND.petStarAchievements, skin: 'PetStarGoalsSkin', zVal: DEPTH.petWindow, need_black: true };

    private petType = 0;

    openFor(petType: number): void {
        const goals = PetStarUpAchieveMgr.Ins;
        this.petType = petType;
        goals.AchieveType = goals.getAchieveID(petType);
        if (goals.AchieveType) UIMgr.Ins.OpenWindow(WND.petStarAchievements);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.reward_list, [], WndPetStarUpAchieveTbl);
        this.AddClickCTEvt('one_award', this.OneKeyGet);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAchObserver, PetStarUpAchieveMgr.Ins.AchieveType, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const goals = PetStarUpAchieveMgr.Ins,
            type = goals.AchieveType;
        showCardCell(this.curSkin?.pet, this.petType, { placed: false });
        ui.SetListData(this.curSkin?.reward_list, goals.GetItemArrByGroup(goals.GetCurGpByAchType(type), type));
        ui.ShowCtrl(this.curSkin?.award_flag, this.canGet);
        ui.toggleAbleShow(this.curSkin?.one_award, this.canGet);
    }

    private get canGet(): boolean {
        const goals = PetStarUpAchieveMgr.Ins;
        return goals.CanGetGiftByGroup(goals.GetCurGpByAchType(goals.AchieveType), goals.AchieveType);
    }

    private OneKeyGet(): void {
        if (this.canGet) MsgAchieve2.QueryDailyAward(PetStarUpAchieveMgr.Ins.AchieveType).send();
        else ui.refuse(TEXT.noPetAwardsToClaim);
    }
}

/** The button of a goal that isn't reached leads back to the pet. */
class WndPetStarUpAchieveTbl extends GoalTbl {
    override OnDataChg(): void {
        super.OnDataChg();
        ui.SetEnable(this.parts.get, true);
        if (!this.goal.CanGet()) ui.SetBtnText(this.parts.get, ui.text(TEXT.goStarUpPet));
    }

    protected override onGet(): void {
        const { goal } = this;
        if (!goal.CanGet()) WndPetStarUpAchieve.Ins.SimpleClose();
        else if (s_achieve.Ins.IsJumpGet(goal)) ui.refuse(TEXT.claimAwardsInOrder);
        else AchieveMgr.Ins.reqGet(goal.AchieveType, goal.GoalVal);
    }
}
