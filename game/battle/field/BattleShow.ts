import { Bitmap, DisplayObjectContainer, Rectangle, RenderTexture } from '#engine';
import { Config, MapMgr, SceneMgr, WorldInfoMgr } from '#core';

export interface IBattleShowCB {
    OnBattleShowEnd(): void;
}

const TOTAL_TIME = 600; // ms

/** A snapshot of the view that fades, while what lies behind it changes. */
export abstract class BattleShow extends DisplayObjectContainer {
    protected readonly bitmap = new Bitmap();
    /** Kept with the pooled show. */
    private renderTx?: RenderTexture;
    private passTime = 0;
    private cbObj: IBattleShowCB | null = null;

    /** @param done the part of its time that has passed, 0 to 1 */
    protected abstract animate(done: number): void;

    BegShow(listener: IBattleShowCB | null): boolean {
        const world = WorldInfoMgr.Ins,
            { width, height } = world.GetCameraRect(),
            top = Config.CAMERA_OFFY || 0,
            view = new Rectangle(Math.trunc(world.ScrToWorld_X(0)), Math.trunc(world.ScrToWorld_Y(top)), width, height);
        (this.renderTx ??= new RenderTexture()).drawToTexture(MapMgr.Ins, view);
        this.bitmap.texture = this.renderTx;
        this.bitmap.anchorOffsetX = this.bitmap.x = width / 2;
        this.bitmap.anchorOffsetY = this.bitmap.y = height / 2;
        this.addChild(this.bitmap);
        this.y = top;
        this.passTime = 0;
        this.cbObj = listener;
        this.Load();
        this.animate(0);
        return true;
    }

    Load(): void {
        SceneMgr.Ins.MapLayer_Ground_F.addChild(this);
    }

    isEnd(): boolean {
        return this.passTime >= TOTAL_TIME;
    }

    OnUpdate(dt: number): void {
        this.passTime += dt;
        this.animate(Math.min(1, this.passTime / TOTAL_TIME));
    }

    /** Calls the listener, at most once. */
    OnCB(): void {
        const listener = this.cbObj;
        this.cbObj = null;
        listener?.OnBattleShowEnd();
    }

    EndShow(): void {
        this.bitmap.texture = null;
        this.Release();
    }

    Release(): void {
        this.parent?.removeChild(this);
        this.OnCB();
    }

    /** Ends the show without calling its listener, if that is the given one. */
    CheckEnd(listener: IBattleShowCB): boolean {
        if (this.cbObj !== listener || this.isEnd()) return false;
        this.cbObj = null;
        this.EndShow();
        return true;
    }
}
