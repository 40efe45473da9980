import { Ins } from '#core';

/** The gifts of the gods. @stub recharge */
export class GodGiftMgr {
    static get Ins(): GodGiftMgr {
        return Ins(GodGiftMgr);
    }

    hasGift(): boolean {
        return false;
    }
}
