import type { Button, DisplayObject } from '#engine';
import { Observer } from '#core';
import { claimGoal, EVT_ACHIEVE_PROGRESS, MainCommon, ui, WndBase, type s_achieve_item } from '#game';
import { TEXT } from '#texts';

const TAP_GAP_MS = 350;

/** `item2` and on are filled where they exist. */
type GiftSlots = { item1: DisplayObject };

export interface RewardControls {
    button?: Button;
    /** Lit while the gift can be claimed. */
    dot?: DisplayObject;
}

/** A gift for something done on the platform. One button does the deed, which the server counts as a goal, and then claims the gift. */
export abstract class WndPlatformRewardBase<S extends GiftSlots> extends WndBase<S> {
    protected abstract get controls(): RewardControls;
    protected abstract get goal(): s_achieve_item | undefined;
    /** The button's words until the deed is done. */
    protected abstract get actLabel(): string;
    /** Asks the platform, and tells the server of a success. */
    protected abstract act(): void;
    protected tapGapMs = TAP_GAP_MS;
    /** The window closes as soon as its gift is claimed. */
    protected closesWhenDone = false;

    protected get gift(): s_achieve_item['GiftArr'] | undefined {
        return this.goal?.GiftArr;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.AddClickCTEvt(this.controls.button, this.onBtnFunc, this, this.tapGapMs);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, () =>
            this.closesWhenDone && this.goal?.IsDone() ? this.SimpleClose() : this.OnUpdateUI(),
        );
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updBtnInfo();
        this.updItemInfo();
    }

    private updItemInfo(): void {
        const skin: GiftSlots | null | undefined = this.curSkin;
        MainCommon.ShowGiftAuto(this.gift, skin, 'item');
    }

    private updBtnInfo(): void {
        const { button, dot } = this.controls,
            { goal } = this,
            isDone = !!goal?.IsDone(),
            canGet = !!goal?.CanGet();

        ui.SetEnable(button, !isDone);
        ui.SetBtnText(button, isDone ? ui.text(TEXT.awardClaimed) : canGet ? ui.text(TEXT.claimStepAward) : this.actLabel);
        ui.ShowCtrl(dot, canGet);
    }

    protected onBtnFunc(): void {
        const { goal } = this;
        if (goal?.CanGet()) claimGoal(goal, { bag: false });
        else if (!goal?.IsDone()) this.act();
    }
}
