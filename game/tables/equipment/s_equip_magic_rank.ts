import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** One magic rank of a role's equipment position. */
export class s_equip_magic_rank_item extends RowOf({
    id: 0,
    equip_pos: 0,
    rank_lev: 0,
    /** Enhancement level that the rank takes. */
    enhanceReq: 0,
    costType1: 0,
    costNum1: 0,
    costType2: 0,
    costNum2: 0,
    /** Bonus on the equipment's base attributes, in hundredths. */
    baseAttr: 0,
}) {}

export class s_equip_magic_rank extends KeyTable(s_equip_magic_rank_item) {
    static get Ins(): s_equip_magic_rank {
        return Ins(s_equip_magic_rank);
    }

    /** Position, rank. */
    private readonly rankObj = this.rowBy('equip_pos', 'rank_lev');

    QueryByRank(pos: number, rank: number): s_equip_magic_rank_item | undefined {
        return this.view(this.rankObj[pos]?.[rank]);
    }

    IsRankMax(pos: number, rank: number): boolean {
        return !this.rankObj[pos]?.[rank + 1];
    }
}
