import { Ins } from '#core';
import { KeyTable, RowOf, type Row } from '#game';

export class s_sendai_rank_item extends RowOf({
    id: 0,
    /** Map of the floor that the tier stands for. */
    floorId: 0,
    /** The tier's name. */
    desc: '',
    /** Numbers in the name of its badge. */
    rank1: 0,
    rank2: 0,
}) {}

/** Tiers of the season ladder. */
export class s_sendai_rank extends KeyTable(s_sendai_rank_item) {
    static get Ins(): s_sendai_rank {
        return Ins(s_sendai_rank);
    }

    private readonly rows = this.allRows();

    GetArr(): Row[] {
        return this.rows;
    }
}
