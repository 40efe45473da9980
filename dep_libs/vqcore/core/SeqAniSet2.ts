import { DisplayObjectContainer } from '#engine';
import type { IEffectBase } from '#core';

/** Two animations drawn as one. */
export class SeqAniSet2 extends DisplayObjectContainer implements IEffectBase {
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

    SetAction(_name: string, _action: string): boolean {
        return false;
    }

    SetABAction(_nameA: string, _nameB: string, tag: string): boolean {
        this.tag = tag;
        return true;
    }
    gotoAndPlay(_frame: number, _count: number): void {}
}
