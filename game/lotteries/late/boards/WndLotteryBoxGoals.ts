import { Ins } from '#core';
import { GOAL_CATEGORY, WND } from '#game';
import { GoalListBase } from '#late';
import { TEXT } from '#texts';

/** What the boxes opened so far pay beside their prizes. */
export class WndLotteryBoxGoals extends GoalListBase {
    static get Ins(): WndLotteryBoxGoals {
        return Ins(WndLotteryBoxGoals);
    }
    static wnd = { id: WND.lotteryBoxWelfare, skin: 'GoalListSkin', need_black: true };

    protected readonly title = TEXT.chestGoals;
    protected readonly category = GOAL_CATEGORY.lotteryBoxes;
}
