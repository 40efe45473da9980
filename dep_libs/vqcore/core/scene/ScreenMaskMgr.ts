import { resources } from '#engine';
import { Ins, MASK_STATE, RhythmMgr, ScreenMaskEle, ScreenMaskEleGround, WorldInfoMgr } from '#core';

const MARGIN = 100;

/** Lets pictures cover the whole map for a moment. */
export class ScreenMaskMgr {
    static get Ins(): ScreenMaskMgr {
        return Ins(ScreenMaskMgr);
    }

    private readonly masks: ScreenMaskEle[] = [];

    Init(): boolean {
        return RhythmMgr.Ins.Register(this, 1);
    }

    Destroy(): void {
        for (const mask of this.masks.splice(0)) mask.Release();
        RhythmMgr.Ins.UnRegister(this);
    }

    /** Times in ms; a picture that isn't loaded keeps them and shows nothing. */
    Play(key: string, inMs: number, holdMs: number, outMs: number): void {
        this.start(new ScreenMaskEle(), key, inMs, holdMs, outMs);
    }

    PlayOnGround(key: string, inMs: number, holdMs: number, outMs: number): void {
        const mask = new ScreenMaskEleGround(),
            world = WorldInfoMgr.Ins;
        mask.width = world.CameraW + 2 * MARGIN;
        mask.height = world.CameraH + 2 * MARGIN;
        this.start(mask, key, inMs, holdMs, outMs);
        // The ground moves under the camera.
        mask.x = world.CmToWorld_X(-MARGIN);
        mask.y = world.CmToWorld_Y(0);
    }

    OnUpdate(dt: number): void {
        for (let i = this.masks.length - 1; i >= 0; i--) {
            const mask = this.masks[i];
            if (!mask.IsEnd()) mask.OnUpdate(dt);
            else {
                mask.Release();
                this.masks.splice(i, 1);
            }
        }
    }

    private start(mask: ScreenMaskEle, key: string, nBGInT: number, nBGHoldT: number, nBGOutT: number): void {
        mask.texture = resources.get(key);
        mask.alpha = 0;
        mask.x = -MARGIN;
        mask.nBGInT = nBGInT;
        mask.nBGHoldT = nBGHoldT;
        mask.nBGOutT = nBGOutT;
        mask.eBGState = MASK_STATE.fadeIn;
        mask.Load();
        this.masks.push(mask);
    }
}
