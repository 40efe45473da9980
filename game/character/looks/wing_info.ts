import { Ins } from '#core';
import { RankedLookInfo } from '#game';

/** Wings by card and rank. */
export class wing_info extends RankedLookInfo {
    static get Ins(): wing_info {
        return Ins(wing_info);
    }
}
