import { Ins } from '#core';
import { RolePartInfo, type LookRecord } from '#game';

/** Dresses by card, as each job wears them. */
export class dress_info extends RolePartInfo {
    static get Ins(): dress_info {
        return Ins(dress_info);
    }

    /** A dress without a row of its own is looked up without the sex first, then without the job, and last in another action set. */
    Query(cardType: number, job: number, sex: number, act = 0): LookRecord | null {
        return (
            this.GetInfo(cardType, 0, job, sex, act) ??
            (sex ? this.Query(cardType, job, 0, act) : null) ??
            (job ? this.Query(cardType, 0, sex, act) : null) ??
            (act ? this.Query(cardType, job, sex, 0) : null)
        );
    }
}
