import { Ins } from '#core';
import type { Gains } from '#game';

/** The dice board. */
export class DicMgr {
    static get Ins(): DicMgr {
        return Ins(DicMgr);
    }

    /** @stub copies */
    CacheInfo: Gains = {};

    /** @stub copies */
    GInfo: Gains = {};
}
