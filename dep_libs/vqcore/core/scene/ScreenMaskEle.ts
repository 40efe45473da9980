import { Bitmap } from '#engine';
import { SceneMgr } from '#core';

export enum MASK_STATE {
    idle,
    fadeIn,
    hold,
    fadeOut,
    end,
}

/** A picture over the whole map that fades in, stays and fades out. Times are in ms. */
export class ScreenMaskEle extends Bitmap {
    nBGInT = 0;
    nBGHoldT = 0;
    nBGOutT = 0;
    nBGPassTime = 0;
    eBGState = MASK_STATE.idle;

    /** The layer that it covers. */
    protected get layer() {
        return SceneMgr.Ins.MapLayer_Ground_F;
    }

    Load(): void {
        this.layer.addChild(this);
    }

    Release(): void {
        this.parent?.removeChild(this);
    }

    IsEnd(): boolean {
        return this.eBGState === MASK_STATE.end;
    }

    OnUpdate(dt: number): void {
        this.nBGPassTime += dt;
        const { nBGPassTime: passed, nBGInT: fadeIn, nBGOutT: fadeOut } = this;
        if (this.eBGState === MASK_STATE.fadeIn) {
            if (passed < fadeIn) this.alpha = passed / fadeIn;
            else this.next(MASK_STATE.hold, 1);
        } else if (this.eBGState === MASK_STATE.hold) {
            if (passed >= this.nBGHoldT) this.next(MASK_STATE.fadeOut, 1);
        } else if (this.eBGState === MASK_STATE.fadeOut) {
            if (passed < fadeOut) this.alpha = 1 - passed / fadeOut;
            else this.next(MASK_STATE.end, 0);
        }
    }

    private next(state: MASK_STATE, alpha: number): void {
        this.eBGState = state;
        this.nBGPassTime = 0;
        this.alpha = alpha;
    }
}
