import { Group, type DisplayObjectContainer } from '#engine';
import { SceneMgr } from '#core';

/** A part over or under a role that, on the map, nobody who stands further in front hides. */
export class FrontGroup extends Group {
    /** What is higher is drawn in front. */
    order = 0;
    private figures?: DisplayObjectContainer;

    override _entered(): void {
        super._entered();
        const { MapLayer_BaseObj, MapLayer_GroundObj } = SceneMgr.Ins;
        this.figures = [MapLayer_BaseObj, MapLayer_GroundObj].find(it => it?.contains(this));
        this.figures?.drawInFront(this, true, this.order);
    }

    override _left(): void {
        super._left();
        this.figures?.drawInFront(this, false, this.order);
    }
}
