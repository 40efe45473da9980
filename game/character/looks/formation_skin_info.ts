import { Ins } from '#core';
import { RankedLookInfo } from '#game';

/** Formations by card and rank. */
export class formation_skin_info extends RankedLookInfo {
    static get Ins(): formation_skin_info {
        return Ins(formation_skin_info);
    }
}
