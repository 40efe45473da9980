import { Ins } from '#core';
import { PlainLookInfo } from '#game';

/** Titles that move, by card. */
export class title_skin_info extends PlainLookInfo {
    static get Ins(): title_skin_info {
        return Ins(title_skin_info);
    }
}
