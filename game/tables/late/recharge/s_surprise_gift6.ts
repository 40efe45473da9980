import { Ins } from '#core';
import { keyTable } from '#game';
import { s_surprise_gift_item } from '#late';

/** An offer that the server makes for a time, paid with money; the sixth kind. */
export class s_surprise_gift6_item extends s_surprise_gift_item {}

export class s_surprise_gift6 extends keyTable(s_surprise_gift6_item) {
    static get Ins(): s_surprise_gift6 {
        return Ins(s_surprise_gift6);
    }
}
