import { resources } from '#engine';
import { AnimationFactory, SeqAnimation } from '#core';

/** A frame animation that fires an event when its pictures have come; the event brings the frame set. */
export class SeqAnimation2 extends SeqAnimation {
    static readonly RC_LOADED = 'rc_loaded';

    override OnAllLoaded(): boolean {
        const isShown = super.OnAllLoaded();
        if (this.data)
            this.dispatchEventWith(
                SeqAnimation2.RC_LOADED,
                false,
                resources.get(AnimationFactory.Ins.GetAniKey(this.dataStr, this.extStr).json),
            );
        return isShown;
    }
}
