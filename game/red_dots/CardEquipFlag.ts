import { Ins } from '#core';

/** Red dots of the cards' equipment. */
export class CardEquipFlag {
    static get Ins(): CardEquipFlag {
        return Ins(CardEquipFlag);
    }

    Notify(): void {}
}
