import type { DisplayObject } from '#engine';

/** An animation that windows put on their parts. Its `tag` is not null and finds it among the part's children. */
export interface IEffectBase extends DisplayObject {
    readonly currentFrame: number;
    Reset(): void;
    SetPos(x: number, y: number): void;
    /** False when there is nothing to show. */
    SetAction(name: string, action: string, fallbackName?: string | null, isFallback?: boolean): boolean;
    /** @param count -1 plays without end */
    gotoAndPlay(frame: number, count: number): void;
}
