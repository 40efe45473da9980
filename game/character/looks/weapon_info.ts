import { Ins } from '#core';
import { RolePartInfo, type LookRecord } from '#game';

/** Weapons by card and rank, in the hands of each job. */
export class weapon_info extends RolePartInfo {
    static get Ins(): weapon_info {
        return Ins(weapon_info);
    }

    /** A row for everybody goes before one for the sex alone. */
    Query(cardType: number, rank: number, job: number, sex: number): LookRecord | null {
        if (!cardType) return null;
        return (
            this.atRank(cardType, rank, job, sex) ??
            this.atRank(cardType, rank, job, 0) ??
            this.atRank(cardType, rank, 0, 0) ??
            this.atRank(cardType, rank, 0, sex)
        );
    }
}
