import type { DisplayObjectContainer } from '#engine';
import { SceneMgr } from '#core';
import { MapEffectBase } from '#game';

/** An effect on the ground of the map: a gate, for instance. */
export class MapBaseBgEffect extends MapEffectBase {
    protected get layer(): DisplayObjectContainer {
        return SceneMgr.Ins.MapLayer_BaseObj_BEFF;
    }

    protected override get isPooled(): boolean {
        return false;
    }
}
