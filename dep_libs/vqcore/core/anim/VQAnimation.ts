import { DisplayObjectContainer, Event, type Armature, type Texture } from '#engine';
import { AnimationFactory, ANI_TYPE, CacheDelete, CacheNew, DBAnimation, placedAni, SeqAnimation, type IVQAnimation } from '#core';

/** Plays an animation, whether it is drawn from frames or from a skeleton. "complete" follows the last play. */
export class VQAnimation extends placedAni(DisplayObjectContainer) implements IVQAnimation {
    private ani: SeqAnimation | DBAnimation | null = null;
    private frameFactor = 1;

    _onDelete(): void {
        this.clearAniObj();
    }

    getAniType(): ANI_TYPE {
        return this.ani?.getAniType() ?? ANI_TYPE.none;
    }

    clearAniObj(): void {
        const { ani } = this;
        if (!ani) return;
        this.ani = null;
        ani.removeEventListener(Event.COMPLETE, this.onComplete, this);
        ani.Release();
        CacheDelete(ani);
    }

    override Reset(): void {
        this.clearAniObj();
        super.Reset();
        this.anchorOffsetX = this.anchorOffsetY = 0;
        this.frameFactor = 1;
    }

    SetAniObj(ani: SeqAnimation | DBAnimation | null): void {
        this.clearAniObj();
        this.ani = ani;
        if (!ani) return;
        ani.SetFrameRateSTD(this.frameFactor);
        ani.addEventListener(Event.COMPLETE, this.onComplete, this);
        this.addChild(ani);
    }

    IsWaitingForRes(): boolean {
        return this.ani?.IsWaitingForRes() ?? false;
    }

    get isSeqPlaying(): boolean {
        return this.ani?.isSeqPlaying ?? false;
    }
    get currentFrame(): number {
        return this.ani?.currentFrame ?? 0;
    }
    get frameRate(): number {
        return this.ani?.frameRate ?? 0;
    }

    SetFrameRateSTD(factor: number): void {
        this.frameFactor = factor || 1;
        this.ani?.SetFrameRateSTD(factor);
    }

    gotoAndPlay(frame: number, count: number): void {
        this.ani?.gotoAndPlay(frame, count);
    }

    gotoAndStop(frame: number): void {
        this.ani?.gotoAndStop(frame);
    }

    stop(): void {
        this.ani?.stop();
    }

    SetAction(name: string, action: string, fallbackName: string | null = null, isFallback = false): boolean {
        if (!name) return false;
        const key = AnimationFactory.Ins.GetAniKey(name, action),
            type = key.bin ? DBAnimation : SeqAnimation;
        if (!(this.ani instanceof type)) {
            const ani = CacheNew<SeqAnimation | DBAnimation>(type);
            ani.Reset();
            this.SetAniObj(ani);
        }
        return this.ani!.DoSetAction(key, name, action, fallbackName, isFallback);
    }

    GetCurFrameTex(): { tex: Texture; offX: number; offY: number } | null {
        return this.ani?.GetCurFrameTex() ?? null;
    }

    getDBArmature(): Armature | null {
        return this.ani?.getDBArmature() ?? null;
    }

    Release(): void {
        this.clearAniObj();
        this.parent?.removeChild(this);
    }

    private onComplete(): void {
        this.dispatchEventWith(Event.COMPLETE);
    }
}
