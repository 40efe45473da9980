/*
 * Plays one action of a skeletal figure that the factory builds into this object. `SetAction`
 * records what is wanted and asks the factory, which either builds at once and calls
 * `OnFactoryCreated`, or calls `LoadResAsync` for what is absent. `OnAllLoaded` then asks the
 * factory again and lets `Continue` take up the play. `ani_key_lock` names the locked skeleton
 * from the build until `releaseDB`.
 */
import { ArmatureView, type Armature, type Texture } from '#engine';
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

const FRAME_RATE = 30;
/** What loading may take before frames are skipped. */
const GRACE = 150;
const SHOW = 'd_show';

/** An animation of a figure with bones. Frames count from 0. */
export class DBAnimation extends loadedAni(ArmatureView) implements IVQAnimation, IDataAsync {
    /** Stands for the action that was not named. */
    private extStrTmp = '';
    /** Picture, or its key, from which the figure's parts are cut instead. */
    skin: Texture | string | null = null;
    /** Name of the skeleton that is kept for this animation. */
    ani_key_lock = '';

    _onDelete(): void {
        this.ClearOldAsync();
        if (this.ani_key_lock) this.releaseDB();
        this.skin = null;
    }

    getAniType(): ANI_TYPE {
        return ANI_TYPE.skeleton;
    }

    /**
     * A factor of 0 counts as 1. It is kept even without a figure, and `OnFactoryCreated` applies
     * it to the next one.
     */
    SetFrameRateSTD(factor: number): void {
        this.frameFactor = factor || 1;
        if (this.armature) this.armature.animation.timeScale = this.frameFactor;
    }

    gotoAndPlay(frame: number, count: number): void {
        this.markPlay(Math.max(-1, count));
        // The figure's own count is 0 for no end.
        this.armature?.animation.play(this.getActionTag(), frame, this.playTimes < 0 ? 0 : this.playTimes || 1);
    }

    /**
     * The frame is noted even without a figure, and any value but -1 makes `isSeqPlaying` false.
     */
    gotoAndStop(frame: number): void {
        this.stopFrame = frame;
        this.armature?.animation.gotoAndStop(this.getActionTag(), frame);
    }

    stop(): void {
        this.armature?.animation.stop();
    }

    Continue(): boolean {
        if (this.armature) catchUp(this, this.armature.animation.state(this.getActionTag())?.frameCount || Infinity, GRACE);
        return !!this.armature;
    }

    get isSeqPlaying(): boolean {
        // Waiting for files counts as playing, so `DoSetAction` doesn't begin again when asked for
        // the same action meanwhile.
        return this.stopFrame === -1 && (this.IsWaitingForRes() || !!this.armature?.animation.isPlaying);
    }

    override OnAllLoaded(): boolean {
        // The `true` marks the call as a fallback: a file that is still absent is not requested
        // once more.
        AnimationFactory.Ins.SetArmForDBAni(this, null, this.dataStr, this.extStr, null, true, this.skin);
        return this.Continue();
    }

    LoadResAsync(jsonKey: string | null, imgKey: string | null, binKey: string | null, skinKey: string | null, priority = -1): void {
        // A skin that is the figure's own picture is waited for only once.
        this.waitFor([jsonKey, imgKey, skinKey === imgKey ? null : skinKey, binKey].filter(k => !!k) as string[], priority);
    }

    SetAction(
        name: string,
        action: string,
        fallbackName: string | null = null,
        isFallback = false,
        skin: Texture | string | null = null,
    ): boolean {
        return this.DoSetAction(null, name, action, fallbackName, isFallback, skin);
    }

    DoSetAction(
        key: AniKey | null,
        name: string,
        action: string,
        fallbackName: string | null = null,
        isFallback = false,
        skin: Texture | string | null = null,
    ): boolean {
        if (!name) return false;
        if (this.isSeqPlaying && this.dataStr === name && this.extStr === action) return true;
        this.ClearOldAsync();
        this.blendMode = s_effect_mode.Ins.Query(name + action);
        // These must be set before the factory is asked, since a build calls `OnFactoryCreated` at
        // once, and that reads the action through `getActionTag`.
        this.dataStr = name;
        this.extStr = action;
        this.extStrTmp = '';
        this.skin = skin;
        return AnimationFactory.Ins.SetArmForDBAni(this, key, name, action, fallbackName, isFallback, skin);
    }

    isDBReady(): boolean {
        return !!this.armature;
    }

    /** The action that is shown: the one named, else "d_show" or the figure's first. */
    getActionTag(): string {
        if (this.extStr) return this.extStr;
        const names = this.armature?.animation.names ?? [];
        // The choice is remembered until the next action is set. Without a figure the result is
        // empty and so is looked up again next time.
        return (this.extStrTmp ||= names.includes(SHOW) ? SHOW : (names[0] ?? ''));
    }

    get currentFrame(): number {
        // The share of the time that has passed, in frames: time 0.5 of duration 2 with 60 frames
        // gives 15. Fractions are not rounded.
        const state = this.armature?.animation.state(this.extStr || this.extStrTmp);
        return state ? (state.time * state.frameCount) / state.duration : 0;
    }

    get frameRate(): number {
        return FRAME_RATE * this.frameFactor;
    }

    GetCurFrameTex(): null {
        return null;
    }

    getDBArmature(): Armature | null {
        return this.armature;
    }

    /** Lets go of the figure; its skeleton stays for a while. */
    releaseDB(): void {
        this.dispose();
        if (this.ani_key_lock) ResMgr.Ins.unlockFile(LOCK_KIND.DB, this.ani_key_lock);
        // Emptied so that a second call doesn't unlock the skeleton twice.
        this.ani_key_lock = '';
    }

    Release(): void {
        this.ClearOldAsync();
        if (!this.parent) return;
        this.stop();
        this.parent.removeChild(this);
        this.releaseDB();
    }

    /** A figure was built into this animation. */
    OnFactoryCreated(): void {
        const { animation } = this.armature!;
        // The new figure stands at frame 0 until it is told to play.
        animation.gotoAndStop(this.getActionTag(), 0);
        animation.timeScale = this.frameFactor;
    }
}
