import { Ins } from '#core';

/** Red dots of the looks. */
export class FashionFlag {
    static get Ins(): FashionFlag {
        return Ins(FashionFlag);
    }

    Notify(): void {}
}
