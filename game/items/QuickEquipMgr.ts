import { Ins } from '#core';

/** Offers better equipment as it comes in. */
export class QuickEquipMgr {
    static get Ins(): QuickEquipMgr {
        return Ins(QuickEquipMgr);
    }

    init(): void {}
}
