import { DisplayObjectContainer } from '#engine';
import { MapMgr, Rect, WorldInfoMgr } from '#core';

/** Whatever stands on the map. Its place on the display is its place in the world; of a role that is the foot point. */
export class WorldObject extends DisplayObjectContainer {
    /** How much faster than the clock the object lives; its layer says so. */
    frameRateSTD = 1;
    /** The object's box in the world. */
    readonly rectObj = new Rect();

    get ID(): number {
        return this.hashCode;
    }
    get worldX(): number {
        return this._x;
    }
    get worldY(): number {
        return this._y;
    }
    /** Middle of the box over the foot point. */
    get worldCX(): number {
        return this._x;
    }
    get worldCY(): number {
        return this._y - (this.rectObj.height >> 1);
    }
    get scrX(): number {
        return WorldInfoMgr.Ins.WorldToScr_X(this._x);
    }
    get scrY(): number {
        return WorldInfoMgr.Ins.WorldToScr_Y(this._y);
    }

    UpdFRateSTD(rate: number): void {
        this.frameRateSTD = rate;
        this.OnFRateSTD();
    }

    /** From now on the object lives; putting it on a layer is up to who loads it. */
    Load(): void {
        MapMgr.Ins.RegisterObj(this);
    }

    Release(): void {
        MapMgr.Ins.UnRegisterObj(this);
    }

    OnUpdateFR(dt: number): void {
        this.OnUpdate(Math.trunc(dt * this.frameRateSTD));
    }

    OnUpdate(_dt: number): void {}

    ResetRect(x: number, y: number, w: number, h: number): void {
        this.rectObj.Reset(x, y, w, h);
        this.OnUpdateScrPos();
    }

    SetPos(x: number, y: number): void {
        this.rectObj.SetX(x, 1);
        this.rectObj.SetY(y, 2);
        this.x = x;
        this.y = y;
        this.OnUpdateScrPos();
    }

    OnUpdateScrPos(): void {}
    OnFRateSTD(): void {}
}
