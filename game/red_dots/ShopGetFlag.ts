import { Ins } from '#core';

/** Red dots of shops with something to take. */
export class ShopGetFlag {
    static get Ins(): ShopGetFlag {
        return Ins(ShopGetFlag);
    }

    NotifyByType(_shopType: number): void {}
}
