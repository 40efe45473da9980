import { Ins } from '#core';
import { PlainLookInfo } from '#game';

/** Head rings by card. */
export class halos_info extends PlainLookInfo {
    static get Ins(): halos_info {
        return Ins(halos_info);
    }
}
