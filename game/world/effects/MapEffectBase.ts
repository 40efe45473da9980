import type { DisplayObjectContainer } from '#engine';
import { CacheDelete, MapObject } from '#core';

export interface IMapEffectCB {
    onMapEffectObjEnd(effect: MapEffectBase): void;
}

/** An animation at a point of the scene. It goes when it has played; an endless one when its owner releases it. */
export abstract class MapEffectBase extends MapObject {
    private cbObj: IMapEffectCB | null = null;

    protected abstract get layer(): DisplayObjectContainer;

    /** Goes back to its pool when it is released; else its owner keeps it. */
    protected get isPooled(): boolean {
        return true;
    }

    /** Returns whether there is such an animation. @param loops -1 is without end */
    Create(name: string, x: number, y: number, scaleX = 1, scaleY = scaleX, loops = 1, rotation = 0): boolean {
        const ani = this.curAction;
        ani.Reset();
        this.actionTag = '';
        this.alpha = 1;
        this.visible = true;
        const exists = this.SetAction(name, loops);
        // An animation that nobody has drawn ends with its first frame.
        this.logFrameProcessed = exists || loops > 0 ? 0 : -1;
        ani.scaleX = scaleX;
        ani.scaleY = scaleY;
        ani.Rotation = rotation;
        ani.SetPos(0, 0);
        this.SetPos(x, y);
        return exists;
    }

    override SetAction(name: string, loops = -1): boolean {
        return super.SetAction(name, loops);
    }

    override SetSeqAction(name: string): boolean {
        return this.curAction.SetAction(name, '');
    }

    SetCBObj(listener: IMapEffectCB | null): void {
        this.cbObj = listener;
    }

    override Load(): void {
        this.LoadTo(this.layer);
    }

    LoadTo(layer: DisplayObjectContainer): void {
        super.Load();
        layer.addChild(this);
    }

    override OnActionEnd(): void {
        super.OnActionEnd();
        this.Release();
    }

    override Release(): void {
        const { cbObj } = this;
        this.cbObj = null;
        this.parent?.removeChild(this);
        super.Release();
        if (this.isPooled) CacheDelete(this);
        cbObj?.onMapEffectObjEnd(this);
    }
}
