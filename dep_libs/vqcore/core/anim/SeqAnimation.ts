import { MovieClip, type MovieClipData, type Texture } from '#engine';
import {
    AnimationFactory,
    ANI_TYPE,
    catchUp,
    loadedAni,
    LOCK_KIND,
    ResMgr,
    s_effect_mode,
    type AniKey,
    type IDataAsync,
    type IVQAnimation,
} from '#core';

/** The point of the frames' space that sits on the animation's place. */
const ORIGIN = 600;
/** What loading may take before frames are skipped. */
const GRACE = 160;

/** An animation drawn frame by frame. Frames count from 1. */
export class SeqAnimation extends loadedAni(MovieClip) implements IVQAnimation, IDataAsync {
    constructor() {
        super();
        this.anchorOffsetX = this.anchorOffsetY = ORIGIN;
    }

    _onDelete(): void {
        this.ClearOldAsync();
        this.SetMovieClipData(null);
    }

    getAniType(): ANI_TYPE {
        return ANI_TYPE.frames;
    }

    override Reset(): void {
        super.Reset();
        this.anchorOffsetX = this.anchorOffsetY = ORIGIN;
    }

    /** Shows a clip, and keeps its data for as long. */
    SetMovieClipData(data: MovieClipData | null): void {
        if (data !== this.data) {
            if (this.data) ResMgr.Ins.unlockFile(LOCK_KIND.MC, this.data);
            if (data) ResMgr.Ins.lockFile(LOCK_KIND.MC, data);
            this.data = data;
        }
        if (data) this.frameRate = data.frameRate * this.frameFactor;
    }

    SetFrameRateSTD(factor: number): void {
        this.frameFactor = factor || 1;
        if (this.data) this.frameRate = Math.trunc(this.frameFactor * this.data.frameRate);
    }

    override gotoAndPlay(frame = 1, count = -1): void {
        this.markPlay(count);
        if (this.data) super.gotoAndPlay(Math.trunc(frame), count);
    }

    override gotoAndStop(frame: number): void {
        this.stopFrame = frame;
        if (this.data) super.gotoAndStop(frame);
    }

    Continue(): boolean {
        if (this.data) catchUp(this, this.totalFrames, GRACE);
        return !!this.data;
    }

    get isSeqPlaying(): boolean {
        return this.stopFrame === -1 && (this.IsWaitingForRes() || this.isPlaying);
    }

    override OnAllLoaded(): boolean {
        // When one of the files could not be had, what shows meanwhile stays.
        if (!AnimationFactory.Ins.IsMCResOK(this.dataStr, this.extStr)) return false;
        AnimationFactory.Ins.SetMCDataForSeq(this, null, this.dataStr, this.extStr, null, true);
        return this.Continue();
    }

    LoadResAsync(jsonKey: string | null, imgKey: string | null, priority = -2): void {
        this.waitFor([jsonKey, imgKey].filter(k => !!k) as string[], priority);
    }

    SetAction(name: string, action: string, fallbackName: string | null = null, isFallback = false): boolean {
        return this.DoSetAction(null, name, action, fallbackName, isFallback);
    }

    DoSetAction(key: AniKey | null, name: string, action: string, fallbackName: string | null = null, isFallback = false): boolean {
        if (!name) return false;
        this.ClearOldAsync();
        this.dataStr = name;
        this.extStr = action;
        this.blendMode = s_effect_mode.Ins.Query(name);
        return AnimationFactory.Ins.SetMCDataForSeq(this, key, name, action, fallbackName, isFallback);
    }

    GetCurFrameTex(): { tex: Texture; offX: number; offY: number } | null {
        const { frame } = this;
        return frame && { tex: frame.texture, offX: frame.x, offY: frame.y };
    }

    getDBArmature(): null {
        return null;
    }

    Release(): void {
        this.ClearOldAsync();
        if (!this.parent) return;
        this.stop();
        this.parent.removeChild(this);
    }
}
