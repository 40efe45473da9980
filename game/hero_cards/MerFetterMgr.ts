import { Ins } from '#core';

/** The fetters that the player has activated between cards. */
export class MerFetterMgr {
    static get Ins(): MerFetterMgr {
        return Ins(MerFetterMgr);
    }

    getCardRelativeInfoArr(): readonly { rlativeId: number; lev: number }[] {
        return [];
    }
}
