import { Bitmap, DisplayObjectContainer, Tween, type Texture } from '#engine';
import { DataAsyncMgr, lockImgKey, unlockImgKey, type IDataAsync, type IEffectBase } from '#core';

const FLOAT_MS = 1000;
const WAY = 10;
const BITMAP_ANCHOR = 11;

/** A picture that floats up and down. */
export class UIImgEffect extends DisplayObjectContainer implements IEffectBase, IDataAsync {
    private readonly effBmp = new Bitmap();
    private readonly float = Tween.get<Bitmap>(this.effBmp, { loop: true, paused: true })
        .to({ y: -WAY }, FLOAT_MS, 'sineOut')
        .to({ y: 0 }, FLOAT_MS, 'sineIn')
        .to({ y: WAY }, FLOAT_MS, 'sineOut')
        .to({ y: 0 }, FLOAT_MS, 'sineIn');
    private imgKey = '';

    get currentFrame(): number {
        return 0;
    }

    OnRCLoadedAsync(texture: Texture | null): void {
        if (!texture) return;
        lockImgKey(this.imgKey);
        this.effBmp.texture = texture;
        this.float.resume();
    }

    ResetAnchor(): void {
        this.anchorOffsetX = this.anchorOffsetY = 0;
        this.effBmp.anchorOffsetX = this.effBmp.anchorOffsetY = BITMAP_ANCHOR;
    }

    Reset(): void {
        this.ResetAnchor();
        this.forget();
        this.addChild(this.effBmp);
    }

    SetPos(x: number, y: number): void {
        this.x = x;
        this.y = y;
    }

    /** Takes the picture of a key; false when it has it already. */
    SetAction(key: string): boolean {
        if (key === this.imgKey) return false;
        this.forget();
        this.imgKey = key;
        DataAsyncMgr.Ins.GetRes(key, this);
        return true;
    }

    gotoAndPlay(): void {}

    override _left(): void {
        this.forget();
        super._left();
    }

    private forget(): void {
        this.float.pause();
        if (this.effBmp.texture) unlockImgKey(this.imgKey);
        else DataAsyncMgr.Ins.DelCBObj(this.imgKey, this);
        this.effBmp.texture = null;
        this.imgKey = '';
    }
}
