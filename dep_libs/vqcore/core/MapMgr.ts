import { DisplayObjectContainer } from '#engine';
import { Ins } from '#core';

/** The map with all that stands on it. */
export class MapMgr extends DisplayObjectContainer {
    static get Ins(): MapMgr { return Ins(MapMgr); }
}
