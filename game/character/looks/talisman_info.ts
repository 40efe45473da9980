import { Ins } from '#core';
import { RankedLookInfo } from '#game';

/** Talismans by card and rank. */
export class talisman_info extends RankedLookInfo {
    static get Ins(): talisman_info {
        return Ins(talisman_info);
    }

    /** Whether the talisman has words for a scene. */
    canSpk(cardType: number, rank: number, scene: number): boolean {
        return !!this.Query(cardType, rank)?.spk?.[scene]?.wd?.length;
    }
}
