import { Ins } from '#core';

/** Red dots of the equipment's enhancement. */
export class EquipEnhanceFlag {
    static get Ins(): EquipEnhanceFlag {
        return Ins(EquipEnhanceFlag);
    }

    Notify(): void {}

    /** @stub red_dots */
    getFlagByType(_kind: number): boolean {
        return false;
    }
}
