import type { DisplayObjectContainer } from '#engine';
import { CacheNew, getScreenHeight, getScreenWidth, SceneMgr } from '#core';
import { MapEffectBase } from '#game';

const OUT_TIME = 600;

/** An effect above the windows, which fades out when it has played. */
export class ScreeEffect extends MapEffectBase {
    private passTime = 0;

    protected get layer(): DisplayObjectContainer {
        return SceneMgr.Ins.ScreenEffect;
    }

    override LoadTo(layer: DisplayObjectContainer): void {
        super.LoadTo(layer);
        this.passTime = 0;
        this.curAction.alpha = 1;
    }

    override OnActionEnd(): void {
        this.logFrameProcessed = -1;
    }

    override OnUpdate(dt: number): void {
        super.OnUpdate(dt);
        if (this.curAction.isSeqPlaying) return;
        if (this.passTime >= OUT_TIME) return this.Release();
        this.passTime += dt;
        this.curAction.alpha = Math.max(0, 1 - this.passTime / OUT_TIME);
    }
}

/** Plays an effect in the upper middle of the screen. */
export function PlayScrEffect(name: string): void {
    const effect = CacheNew(ScreeEffect);
    effect.Create(name, Math.trunc(getScreenWidth() / 2), Math.trunc(getScreenHeight() / 4), 1, 1);
    effect.Load();
}
