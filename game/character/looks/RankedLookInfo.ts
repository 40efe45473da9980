import { RolePartInfo, type LookRecord } from '#game';

/** Looks that change with their rank and are the same on everybody. */
export class RankedLookInfo extends RolePartInfo {
    Query(cardType: number, rank: number): LookRecord | null {
        return cardType && rank ? this.atRank(cardType, rank) : null;
    }
}
