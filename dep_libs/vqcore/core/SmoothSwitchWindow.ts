import { Ease, Tween, type DisplayObject, type EaseFunction } from '#engine';
import { ilog, Ins } from '#core';

const SLIDE_MS = 500;

/** Swaps two objects at the lower edge: one slides out, the other in. */
export class SmoothSwitchWindow {
    static get Ins(): SmoothSwitchWindow {
        return Ins(SmoothSwitchWindow);
    }

    private disapperFunc_: EaseFunction = Ease.quadIn;
    private apperFunc_: EaseFunction = Ease.quadOut;

    /** The one that shows leaves, and the other comes. */
    switchDisplayObject(first: DisplayObject | null | undefined, second: DisplayObject | null | undefined): void {
        if (!first || !second) return;
        ilog.Print(`switch object obj1-y:${first.y} obj1-height:${first.height}`);
        ilog.Print(`switch object obj2-y:${second.y} obj2-height:${second.height}`);
        const [leaving, coming] = first.visible ? [first, second] : [second, first];
        Tween.get(leaving)
            .to({ y: leaving.y + leaving.height }, SLIDE_MS, this.disapperFunc_)
            .call(() => this.openAnotherObject(leaving, coming));
    }

    openAnotherObject(leaving: DisplayObject, coming: DisplayObject): void {
        coming.visible = true;
        leaving.visible = false;
        Tween.get(coming).to({ y: coming.y - coming.height }, SLIDE_MS, this.apperFunc_);
    }

    setActionFunc(disappear: EaseFunction | null, appear: EaseFunction | null): void {
        if (!disappear || !appear) return;
        this.disapperFunc_ = disappear;
        this.apperFunc_ = appear;
    }
}
