import { Ins, UIMgr } from '#core';
import {
    CfgOpFunc,
    DAILY_CATEGORY,
    DAILY_GOAL,
    dailyChests,
    JUMP,
    MsgAchieve2,
    s_achieve,
    ui,
    VQAchCateObserver,
    WND,
    WndBase,
} from '#game';
import { GoalTbl } from '#late';
import type { DailyChestsSkin } from '#types';
import { TEXT } from '#texts';

/** All chests of the daily activity with what they hold. */
export class WndAchActExtra extends WndBase<DailyChestsSkin> {
    static get Ins(): WndAchActExtra {
        return Ins(WndAchActExtra);
    }
    static wnd = { id: WND.dailyChestList, skin: 'daily_chestsSkin', zVal: WND.dailyActivity - 1, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.reward_list, [], ItemTbl);
        this.AddClickCTEvt('one_award', () => MsgAchieve2.QueryDailyAward(DAILY_GOAL.points).send());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAchCateObserver, DAILY_CATEGORY.chests, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const chests = dailyChests(),
            canClaim = chests.some(chest => chest.CanGet());
        ui.SetListData(this.curSkin?.reward_list, chests.map(chest => chest.rdata).sort(s_achieve.Ins.sortByState));
        ui.ShowCtrl(this.curSkin?.one_award_flag, canClaim);
        ui.toggleAbleShow(this.curSkin?.one_award, canClaim, TEXT.noGoalAwardToClaim);
    }
}

class ItemTbl extends GoalTbl {
    protected override readonly checks = { bag: false };

    override OnDataChg(): void {
        super.OnDataChg();
        const canGet = this.goal.CanGet();
        this.parts.get.skinName = canGet ? 'ButtonSmallSkin' : 'ButtonSmallJadeSkin';
        ui.SetEnable(this.parts.get, true);
        ui.SetBtnText(this.parts.get, ui.text(canGet ? TEXT.claimAchievementAward : TEXT.goToTask));
    }

    protected override onGet(): void {
        if (!this.goal.UnSatisfied()) return super.onGet();
        CfgOpFunc(JUMP.dailyTasks);
        UIMgr.Ins.CloseWindow(WND.dailyChestList);
    }
}
