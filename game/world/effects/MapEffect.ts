import type { DisplayObjectContainer } from '#engine';
import { SceneMgr } from '#core';
import { MapEffectBase } from '#game';

/** An effect that stands among those who fight. */
export class MapEffect extends MapEffectBase {
    protected get layer(): DisplayObjectContainer {
        return SceneMgr.Ins.MapLayer_GroundObj;
    }

    override CanBeRelease(): boolean {
        return true;
    }
}
