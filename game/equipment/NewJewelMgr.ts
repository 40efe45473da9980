import { Ins } from '#core';

/** The jewels in the role's equipment. @stub equipment */
export class NewJewelMgr {
    static get Ins(): NewJewelMgr {
        return Ins(NewJewelMgr);
    }

    /** The key of a jewel slot. */
    getJewelPos(equipPos: number, slot: number): number {
        return 10 * equipPos + slot;
    }
}
