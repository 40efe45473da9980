import { Ins } from '#core';
import type { SpAttrShowInfo } from '#game';

/** Shows what the hero's special attributes have gained. @stub character */
export class SpAttrShowMgr {
    static get Ins(): SpAttrShowMgr {
        return Ins(SpAttrShowMgr);
    }

    /** The entries belong to the display from now on. */
    ShowSpAttrChange(_changes: Record<number, SpAttrShowInfo>): boolean {
        return false;
    }
}
