/*
 * A display object with a tag; `SetAction` answers false for every action and the frame stays 0.
 * `Reset` clears the tag but leaves the position, which callers set through `SetPos`.
 */
import { DisplayObjectContainer } from '#engine';
import type { IEffectBase } from '#core';

/** Plays a skeletal animation. */
export class DBAnimation extends DisplayObjectContainer implements IEffectBase {
    override tag = '';

    get currentFrame(): number {
        return 0;
    }

    Reset(): void {
        this.tag = '';
    }

    SetPos(x: number, y: number): void {
        this.x = x;
        this.y = y;
    }

    SetAction(_name: string, _action: string, _fallbackName?: string | null, _isFallback?: boolean, _skin?: string): boolean {
        return false;
    }

    gotoAndPlay(_frame: number, _count: number): void {}
}
