import { Ins } from '#core';

/** The monsters of the ring task that stand on the stage map. */
export class MapMonsMgr {
    static get Ins(): MapMonsMgr {
        return Ins(MapMonsMgr);
    }

    /** @stub world */
    GetMonsNum(): number {
        return 0;
    }

    /** When the next ones come, in seconds of the server's clock. @stub world */
    GetNextTime(): number {
        return 0;
    }
}
