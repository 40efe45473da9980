import { DisplayObjectContainer } from '#engine';
import { CacheNew, type IDataAsync, type IEffectBase } from '#core';
import { SeqAnimation2 } from '#game';

const ACTION = 'd_show';

/** A model of which only one half is drawn, with its mirror image. */
export class UIMirrorModel extends DisplayObjectContainer implements IEffectBase, IDataAsync {
    private readonly left = this.addChild(CacheNew(SeqAnimation2));
    private readonly right = this.addChild(CacheNew(SeqAnimation2));
    private model = '';

    get currentFrame(): number {
        return this.left.currentFrame;
    }

    OnRCLoadedAsync(): void {}

    ResetAnchor(): void {
        this.anchorOffsetX = this.anchorOffsetY = 0;
    }

    Reset(): void {
        this.ResetAnchor();
        this.model = '';
        for (const half of [this.left, this.right]) {
            half.Reset();
            half.SetPos(0, 0);
        }
    }

    SetPos(x: number, y: number): void {
        this.x = x;
        this.y = y;
    }

    /** False when it shows the model already. */
    SetAction(name: string): boolean {
        if (name === this.model) return false;
        this.model = name;
        this.tag = `${name}_$mirror$`;
        this.startPlay(0);
        return true;
    }

    gotoAndPlay(): void {
        this.startPlay();
    }

    startPlay(frame = this.currentFrame): void {
        for (const half of [this.left, this.right]) {
            half.SetAction(this.model, ACTION);
            half.gotoAndPlay(frame, -1);
        }
        this.right.scaleX = -1;
    }

    override _left(): void {
        this.model = '';
        super._left();
    }

    _onDelete(): void {
        this.left._onDelete();
        this.right._onDelete();
    }
}
