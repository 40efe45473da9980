import type { Stage } from '#engine';
import { Ins } from '#core';

/** Reminds a player who does nothing. */
export class IdleMgr {
    static get Ins(): IdleMgr {
        return Ins(IdleMgr);
    }

    Init(_stage: Stage): void {}
}
