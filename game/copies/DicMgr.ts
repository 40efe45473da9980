import { Ins } from '#core';
import type { Gains } from '#game';

/** The dice board. @stub copies */
export class DicMgr {
    static get Ins(): DicMgr {
        return Ins(DicMgr);
    }

    /** @stub copies */
    CacheInfo: Gains = {};

    /** @stub copies */
    GInfo: Gains = {};
}
