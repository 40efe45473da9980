import { Ins } from '#core';

/** The enhancement masters that the player has activated. @stub equipment */
export class EquipEnhanceSuitMgr {
    static get Ins(): EquipEnhanceSuitMgr {
        return Ins(EquipEnhanceSuitMgr);
    }

    getInfo(_type: number): { type: number; lev: number; quality: number } | undefined {
        return undefined;
    }
}
