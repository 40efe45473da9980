import { Ins, UIMgr } from '#core';
import { claimGoal, DEPTH, MainCommon, s_achieve, ui, VQAchObserver, WND, WndBase, type s_achieve_item } from '#game';
import type { GoalGiftSkin } from '#types';
import { TEXT } from '#texts';

/** The reward of the goal that the player is at in an achievement type. */
export class WndAchPreview extends WndBase<GoalGiftSkin> {
    static get Ins(): WndAchPreview {
        return Ins(WndAchPreview);
    }
    static wnd = { id: WND.achievementPreview, skin: 'goal_giftSkin', zVal: DEPTH.goalPreview, need_black: true, noEntrance: true };

    private achItem?: s_achieve_item;

    OpenFor(type: number): void {
        const goal = s_achieve.Ins.QueryTutorAch(s_achieve.Ins.Ach2Cate(type) ?? 0, type);
        if (!goal) return;
        this.achItem = goal;
        UIMgr.Ins.OpenWindow(WND.achievementPreview);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('buy', () => claimGoal(this.achItem, { inOrder: false, bag: false }) && this.SimpleClose());
    }

    override OnInit(): void {
        super.OnInit();
        if (this.achItem) this.listen(VQAchObserver, this.achItem.AchieveType, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, achItem: goal } = this;
        if (!skin || !goal) return;
        skin.frame.title = ui.text(TEXT.goalAwardPreview);
        ui.SetStr(skin.desc, TEXT.awardsForReachedGoal);
        ui.ShowCtrl(skin.buy, goal.CanGet());
        MainCommon.showGiftWithEffects(goal.GiftArr, skin, 'item');
    }
}
