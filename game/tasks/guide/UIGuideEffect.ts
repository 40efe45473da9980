import { Bitmap, DisplayObjectContainer, Event, Tween, type Group, type Texture } from '#engine';
import { DataAsyncMgr, EFFECT_POS, UIEffect, type IDataAsync, type IEffectBase } from '#core';

/** Where the finger's tip is in the picture. */
const TIP = 11;
const PULSE = { scale: 0.8, ms: 500 };

/** A picture that pulses: the guide's hand. */
export class UIGuideEffect extends DisplayObjectContainer implements IEffectBase, IDataAsync {
    readonly currentFrame = 0;
    private readonly bitmap = new Bitmap();
    private key = '';

    /** Puts the hand on a part, its tip in the middle. */
    static addHand(part: Group | undefined): void {
        UIEffect.AddEffFrontEx(part, UIGuideEffect, 'bgp_107_png', EFFECT_POS.center);
    }

    constructor() {
        super();
        this.bitmap.anchorOffsetX = this.bitmap.anchorOffsetY = TIP;
        this.addChild(this.bitmap);
    }

    Reset(): void {
        DataAsyncMgr.Ins.DelCBObj(this.key, this);
        Tween.removeAll(this.bitmap);
        this.key = '';
    }

    SetPos(x: number, y: number): void {
        this.x = x;
        this.y = y;
    }

    SetAction(key: string): boolean {
        if (key === this.key) return true;
        this.Reset();
        this.key = key;
        // The pool takes an effect's listeners away.
        this.addEventListener(Event.REMOVED_FROM_STAGE, this.Reset, this);
        DataAsyncMgr.Ins.GetRes(key, this);
        return true;
    }

    OnRCLoadedAsync(texture: Texture | null): void {
        const { bitmap } = this;
        bitmap.texture = texture;
        bitmap.scaleX = bitmap.scaleY = 1;
        Tween.get(bitmap, { loop: true, override: true })
            .to({ scaleX: PULSE.scale, scaleY: PULSE.scale }, PULSE.ms)
            .to({ scaleX: 1, scaleY: 1 }, PULSE.ms);
    }

    gotoAndPlay(): void {}
}
