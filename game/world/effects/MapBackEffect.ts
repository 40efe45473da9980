/*
 * Puts the shared effect life cycle on the ground layer behind the fighters, and agrees to release
 * whenever asked.
 */
import type { DisplayObjectContainer } from '#engine';
import { SceneMgr } from '#core';
import { MapEffectBase } from '#game';

/** An effect behind those who fight. */
export class MapBackEffect extends MapEffectBase {
    protected get layer(): DisplayObjectContainer {
        return SceneMgr.Ins.MapLayer_Ground_BEFFECT;
    }

    override CanBeRelease(): boolean {
        return true;
    }
}
