import { Ins } from '#core';

/** The dock's boats and berths. */
export class DockMgr {
    static get Ins(): DockMgr {
        return Ins(DockMgr);
    }

    IsOpen(_boat: number, _berth: number): boolean {
        return false;
    }
}
