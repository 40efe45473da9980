import { Ins } from '#core';
import { _SD, rankLook, RowOf, s_rank_pos_item, TableOf } from '#game';

export class s_rank_pos_ex_item extends RowOf(s_rank_pos_item, { job: _SD(10) }) {}

/** How a god weapon looks at a rank in the hands of a job. */
export class s_rank_pos_ex extends TableOf(s_rank_pos_ex_item) {
    static get Ins(): s_rank_pos_ex {
        return Ins(s_rank_pos_ex);
    }

    /** Card, rank, job. */
    private readonly posDicData = this.rowBy('type_id', 'rank', 'job');

    Query(typeId: number, rank: number, job: number): s_rank_pos_ex_item | undefined {
        return this.view(rankLook(this.posDicData[typeId], rank)?.[job]);
    }
}
