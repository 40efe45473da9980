import type { DisplayObjectContainer } from '#engine';
import { SceneMgr } from '#core';
import { MapEffectBase } from '#game';

/** An effect that stands among the figures of the map. */
export class RunMapEffect extends MapEffectBase {
    protected get layer(): DisplayObjectContainer {
        return SceneMgr.Ins.MapLayer_BaseObj;
    }

    protected override get isPooled(): boolean {
        return false;
    }
}
