import type { DisplayObjectContainer } from '#engine';
import { SceneMgr } from '#core';
import { MapEffectBase } from '#game';

/** An effect in front of those who fight. */
export class MapFrontEffect extends MapEffectBase {
    protected get layer(): DisplayObjectContainer {
        return SceneMgr.Ins.MapLayer_Ground_FEFFECT;
    }

    override CanBeRelease(): boolean {
        return true;
    }
}
