import { Ins } from '#core';

/** Packages that are bought for real money. */
export class s_rmbpackage_lev {
    static get Ins(): s_rmbpackage_lev { return Ins(s_rmbpackage_lev); }

    Query(_id: number): { emoney_desc: string } | undefined { return undefined; }
    GetActEmoney(_activityType: number): number { return 0; }
}
