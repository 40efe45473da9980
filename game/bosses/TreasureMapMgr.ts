import { Ins } from '#core';
import { MapMonsMgrBase } from '#game';

/** The monsters of the treasure map. @stub bosses */
export class TreasureMapMgr extends MapMonsMgrBase {
    static get Ins(): TreasureMapMgr {
        return Ins(TreasureMapMgr);
    }
}
