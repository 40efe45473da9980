import { Ins } from '#core';

/** Red dots of the shops. */
export class ShopFlag {
    static get Ins(): ShopFlag {
        return Ins(ShopFlag);
    }

    /** @stub red_dots */
    GetClickCache(_shopType: number): boolean {
        return true;
    }

    /** @stub red_dots */
    GetClickCacheNew(_shopType: number): boolean {
        return true;
    }

    /** @stub red_dots */
    setClickFlag(_shopType: number): void {}
}
