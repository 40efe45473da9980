import type { Button } from '#engine';
import { Observer } from '#core';
import { claimGoal, EVT_ACHIEVE_PROGRESS, MainCommon, ui, VQComStr, WndBase, type s_achieve_item } from '#game';
import type { CertificationSkin } from '#types';

const TAP_GAP_MS = 350;

/** The parts that its skin must have; `item2` and on are filled where they exist. */
export type PlatformRewardParts = Pick<CertificationSkin, 'btn_flag' | 'item1'> & { btn_get: Button };

/** A gift for something done on the platform. One button does the deed, which the server counts as a goal, and then claims the gift. */
export abstract class WndPlatformRewardBase<S extends PlatformRewardParts> extends WndBase<S> {
    protected abstract get goal(): s_achieve_item | undefined;
    /** The button's words until the deed is done. */
    protected abstract get actLabel(): string;
    /** Asks the platform, and tells the server of a success. */
    protected abstract act(): void;
    protected tapGapMs = TAP_GAP_MS;
    /** It closes as soon as its gift is claimed. */
    protected closesWhenDone = false;

    protected get gift(): s_achieve_item['GiftArr'] | undefined {
        return this.goal?.GiftArr;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.AddClickCTEvt(this.curSkin?.btn_get, this.onBtnFunc, this, this.tapGapMs);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, () =>
            this.closesWhenDone && this.goal?.IsDone() ? this.SimpleClose() : this.OnUpdateUI(),
        );
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin: PlatformRewardParts | null | undefined = this.curSkin,
            { goal } = this,
            isDone = !!goal?.IsDone(),
            canGet = !!goal?.CanGet(),
            texts = VQComStr.Ins;
        MainCommon.ShowGiftAuto(this.gift, skin, 'item');
        ui.SetEnable(skin?.btn_get, !isDone);
        ui.SetBtnText(skin?.btn_get, isDone ? texts.Get(40005003) : canGet ? texts.Get(40005002) : this.actLabel);
        ui.ShowCtrl(skin?.btn_flag, canGet);
    }

    protected onBtnFunc(): void {
        const { goal } = this;
        if (goal?.CanGet()) claimGoal(goal, { bag: false });
        else if (!goal?.IsDone()) this.act();
    }
}
