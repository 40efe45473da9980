import { Ins } from '#core';

/** Red dot of gold equipment that can be split. */
export class EquipCopyFlag {
    static get Ins(): EquipCopyFlag {
        return Ins(EquipCopyFlag);
    }

    /** @stub red_dots */
    Notify(): void {}
}
