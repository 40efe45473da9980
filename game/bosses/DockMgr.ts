import { Ins } from '#core';
import type { Gains } from '#game';

/** The dock's boats and berths. @stub bosses */
export class DockMgr {
    static get Ins(): DockMgr {
        return Ins(DockMgr);
    }

    IsOpen(_boat: number, _berth: number): boolean {
        return false;
    }

    /** @stub bosses */
    setBackItemInfo(_gains: Gains): void {}
}
