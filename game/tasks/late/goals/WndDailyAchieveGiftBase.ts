import type { DisplayObject, Group } from '#engine';
import { claimGoal, s_achieve, showSparkle, ui, VQAchObserver, WndBase, type s_achieve_item } from '#game';
import { TEXT } from '#texts';

type GiftButton = DisplayObject & { flag?: DisplayObject; ani?: Group };

/** A window with a button that hands out a free gift once a day. A subclass names the gift's achievement type; without one the button is hidden. */
export class WndDailyAchieveGiftBase<S> extends WndBase<S> {
    protected dailyAchieveGiftBtnName = 'daily';
    protected dailyAchieveGiftAchType = 0;

    private get giftButton(): GiftButton | undefined {
        const skin = this.curSkin as { page?: object } | null;
        return ui.getCtrl(skin?.page ?? skin, this.dailyAchieveGiftBtnName);
    }

    private get dailyGift(): s_achieve_item | undefined {
        return s_achieve.Ins.QueryItemByAchieveType(this.dailyAchieveGiftAchType);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.AddClickCTEvt(this.giftButton, this.onGetDailyAchieveGift, this);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAchObserver, this.dailyAchieveGiftAchType, this.updateDailyAchieveGift);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updateDailyAchieveGift();
    }

    protected onGetDailyAchieveGift(): void {
        claimGoal(this.dailyGift, { inOrder: false, bag: false });
    }

    protected updateDailyAchieveGift(): void {
        const { giftButton: button, dailyGift: gift } = this,
            canGet = !!gift?.CanGet();
        if (!button) return;
        ui.showInLayout(button, !!gift);
        ui.toggleAbleShow(button, !gift?.IsDone(), TEXT.dailyPackageAlreadyClaimed);
        ui.ShowCtrl(button.flag, canGet);
        showSparkle(button.ani, canGet, 'sc');
    }
}
