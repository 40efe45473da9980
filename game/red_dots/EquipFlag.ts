import { Ins } from '#core';

/** Red dots of the role's equipment. */
export class EquipFlag {
    static get Ins(): EquipFlag {
        return Ins(EquipFlag);
    }

    Notify(): void {}
}
