import { Ins, UIMgr } from '#core';
import { claimGoal, DAILY_CATEGORY, MainCommon, s_achieve, ui, VQAchCateObserver, WND, WndBase, type s_achieve_item } from '#game';
import { chestImage } from '#late';
import type { GoalGiftSkin } from '#types';
import { TEXT } from '#texts';

/** One chest of the daily activity. */
export class WndAchActGet extends WndBase<GoalGiftSkin> {
    static get Ins(): WndAchActGet {
        return Ins(WndAchActGet);
    }
    static wnd = { id: WND.dailyChest, skin: 'goal_giftSkin', need_black: true };

    private category: number = DAILY_CATEGORY.chests;
    private order = 1;

    private get chest(): s_achieve_item | undefined {
        return s_achieve.Ins.QuerySubList(this.category)[this.order - 1];
    }

    OpenFor(category: number, order: number): void {
        this.category = category;
        this.order = order;
        UIMgr.Ins.OpenWindow(WND.dailyChest);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('buy', () => claimGoal(this.chest, { bag: false }) && this.SimpleClose());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAchCateObserver, DAILY_CATEGORY.chests, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, chest } = this;
        if (!skin || !chest) return;
        skin.frame.title = ui.text(TEXT.livenessChest);
        ui.SetImg(skin.chest, chestImage(this.order, chest));
        ui.SetStr(skin.desc, TEXT.claimAtLivenessToday, chest.GoalVal);
        ui.SetBtnText(skin.buy, ui.text(chest.IsDone() ? TEXT.done : chest.CanGet() ? TEXT.claimBox : TEXT.goalNotYetReached));
        ui.toggleAbleShow(skin.buy, !chest.CanGet() || !s_achieve.Ins.IsJumpGet(chest), TEXT.claimEarlierAwardsFirst);
        ui.SetEnable(skin.buy, chest.CanGet());
        MainCommon.showGiftWithEffects(chest.GiftArr, skin, 'item');
    }
}
