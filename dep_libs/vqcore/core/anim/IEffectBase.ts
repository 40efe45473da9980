import type { Armature, DisplayObject, Texture } from '#engine';

/** An animation that windows put on their parts. Its `tag` is not null and finds it among the part's children. */
export interface IEffectBase extends DisplayObject {
    readonly currentFrame: number;
    Reset(): void;
    SetPos(x: number, y: number): void;
    /** True when it shows or is on its way. */
    SetAction(name: string, action: string, fallbackName?: string | null, isFallback?: boolean): boolean;
    /** @param count -1 plays without end */
    gotoAndPlay(frame: number, count: number): void;
}

export enum ANI_TYPE {
    none,
    skeleton,
    frames,
}

/** An animation of any kind. */
export interface IVQAnimation extends IEffectBase {
    /** Moves every place that it is given. */
    oX: number;
    oY: number;
    /** Tells one of several effects from the others. */
    SEQ_ID: number;
    Rotation: number;
    readonly frameRate: number;
    /** Plays, or will once its pictures are there. */
    readonly isSeqPlaying: boolean;
    getAniType(): ANI_TYPE;
    RefreshID(): void;
    /** Points along a vector. */
    RotateTo(dx: number, dy: number): void;
    SetFrameRateSTD(factor: number): void;
    gotoAndStop(frame: number): void;
    IsWaitingForRes(): boolean;
    SetScale(scale: number): void;
    GetCurFrameTex(): { tex: Texture; offX: number; offY: number } | null;
    getDBArmature(): Armature | null;
    stop(): void;
    /** Takes it off the display; its owner gives it back to the pool. */
    Release(): void;
}
