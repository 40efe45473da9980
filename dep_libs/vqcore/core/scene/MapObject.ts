import { Tween, type DisplayObject } from '#engine';
import { CacheDelete, VQAnimation, WorldObject } from '#core';

const FADE = 500;

/** An object of the map with one animation that plays named actions. */
export class MapObject extends WorldObject {
    /** The action that plays; empty when none does. */
    actionTag = '';
    /** How often it was meant to play; -1 is without end. */
    actionTimes = 1;
    dirTo = 0;
    /** The last frame that was passed to `OnActionKFUpd`; -1 while no action runs. */
    logFrameProcessed = -1;
    curAction = new VQAnimation();

    /** @param canBeRelease goes with all other loose objects when the map is cleared */
    constructor(readonly canBeRelease = false) {
        super();
    }

    get Scale(): number {
        return this.scaleY;
    }
    set Scale(v: number) {
        this.scaleX = this.scaleY = v;
    }

    /** Name of the animation whose actions are played. */
    get lookTag(): string {
        return '';
    }
    get ActionTag(): string {
        return this.actionTag;
    }

    get DIR(): number {
        return this.dirTo;
    }
    set DIR(v: number) {
        if (this.dirTo === v) return;
        this.dirTo = v;
        this.OnDirUpd();
    }

    override Load(): void {
        super.Load();
        this.LoadDisplayObj();
    }

    override Release(): void {
        Tween.removeAll(this);
        this.ReleaseDisplayObj();
        super.Release();
    }

    /** Whether a point of the world lies in the object's box. */
    IsClicked(x: number, y: number): boolean {
        const box = this.rectObj;
        return (
            box.x <= x && x <= box.x + Math.abs(box.width * this.scaleX) && box.y <= y && y <= box.y + Math.abs(box.height * this.scaleY)
        );
    }

    /** Fades and then goes back to its pool. */
    FadeOut(): void {
        this.alpha = 1;
        Tween.get<MapObject>(this, { override: true }).to({ alpha: 0 }, FADE).call(this.OnFadeOutEnd, this);
    }

    FadeIn(): void {
        this.alpha = 0;
        Tween.get<MapObject>(this, { override: true }).to({ alpha: 1 }, FADE);
    }

    /** Watches the animation: new frames, its return to the start, its end. */
    override OnUpdate(dt: number): void {
        super.OnUpdate(dt);
        const action = this.curAction;
        if (!action) return;
        if (action.isSeqPlaying) {
            const frame = action.currentFrame;
            if (frame === this.logFrameProcessed) return;
            if (frame < this.logFrameProcessed) this.OnActionChg(true);
            this.logFrameProcessed = frame;
            this.OnActionKFUpd();
        } else if (this.logFrameProcessed !== -1) this.OnActionEnd();
    }

    /** Starts an action, or goes on with the one that plays. Returns whether the animation plays or will do so once loaded. */
    SetAction(action: string, times: number): boolean {
        if (!this.SetSeqAction(action)) return false;
        let frame = 1;
        if (action === this.actionTag) frame = this.curAction.currentFrame;
        else {
            this.actionTag = action;
            this.actionTimes = times;
        }
        this.PlayAction(frame, times);
        this.OnActionChg(false);
        return this.curAction.isSeqPlaying;
    }

    /** A new frame has come up, however many were passed since the last. */
    OnActionKFUpd(): void {}

    /** @param _wrapped the action has begun again by itself */
    OnActionChg(_wrapped: boolean): void {
        this.logFrameProcessed = 0;
    }

    OnActionEnd(): void {
        this.actionTag = '';
        this.logFrameProcessed = -1;
    }

    AddFrontEffectObj(obj: DisplayObject): void {
        this.addChild(obj);
    }

    AddBackEffectObj(obj: DisplayObject): void {
        this.addChildAt(obj, 0);
    }

    GetRelRoleH(): number {
        return this.rectObj.height;
    }
    GetRelRoleW(): number {
        return this.rectObj.width;
    }

    CanBeRelease(): boolean {
        return this.canBeRelease;
    }

    /** Chooses the pictures of an action; false when there are none. */
    SetSeqAction(action: string): boolean {
        return this.curAction.SetAction(this.lookTag, action);
    }

    PlayAction(frame: number, times: number): void {
        this.curAction.gotoAndPlay(frame, times);
    }

    LoadDisplayObj(): void {
        this.addChild(this.curAction);
        this.curAction.SetPos(0, 0);
    }

    ReleaseDisplayObj(): void {
        this.curAction.Release();
    }

    /** The running action goes on at the same frame, seen from another side. */
    OnDirUpd(): void {
        if (!this.actionTag) return;
        const frame = this.curAction.currentFrame || 1;
        if (this.SetSeqAction(this.actionTag)) this.PlayAction(frame, this.actionTimes);
    }

    OnFadeOutEnd(): void {
        if (!this.parent) return;
        this.Release();
        this.parent?.removeChild(this);
        CacheDelete(this);
    }

    override OnFRateSTD(): void {
        this.curAction.SetFrameRateSTD(this.frameRateSTD);
    }
}
