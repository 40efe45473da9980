import { Ins } from '#core';
import { MapMonsMgrBase } from '#game';

/** The monsters of the guild map. @stub guild */
export class FmlMapMonsMgr extends MapMonsMgrBase {
    static get Ins(): FmlMapMonsMgr {
        return Ins(FmlMapMonsMgr);
    }
}
