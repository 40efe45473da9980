import { Ins } from '#core';

/** Transfers between spouses, by level. */
export class s_couple_chuangong {
    static get Ins(): s_couple_chuangong { return Ins(s_couple_chuangong); }

    query(_lev: number): { max_count: number } | undefined { return undefined; }
}
