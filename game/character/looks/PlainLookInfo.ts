import { RolePartInfo, type LookRecord } from '#game';

/** Looks that have one picture for each card. */
export class PlainLookInfo extends RolePartInfo {
    Query(cardType: number): LookRecord | null {
        return cardType ? this.GetInfo(cardType, 0, 0, 0) : null;
    }
}
