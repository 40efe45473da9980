import { Ins } from '#core';
import { PlainLookInfo } from '#game';

/** Skins of mercenaries by card. */
export class mer_skin_info extends PlainLookInfo {
    static get Ins(): mer_skin_info {
        return Ins(mer_skin_info);
    }
}
