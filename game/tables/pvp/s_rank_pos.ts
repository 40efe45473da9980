import { Ins } from '#core';
import {
    CARD_KIND,
    GetJobIdxByLookID,
    REBORN_RANK_LEV,
    RowOf,
    s_card,
    s_rank_pos_ex,
    TableOf,
    type Dic,
    type s_rank_pos_ex_item,
} from '#game';

/** How a card looks at a rank. */
export class s_rank_pos_item extends RowOf({
    id: 0,
    type_id: 0,
    rank: 0,
    scaleX: 0,
    scaleY: 0,
    offsetX: 0,
    offsetY: 0,
    name: '',
    color: 0,
    img: '',
}) {}

/** The look of a rank, or of the last before the rebirth ranks end, or of the first. */
export function rankLook<T>(ranks: Dic<T> | undefined, rank: number): T | undefined {
    return ranks?.[rank] ?? ranks?.[Math.min(rank, REBORN_RANK_LEV + 1)] ?? ranks?.[1];
}

export class s_rank_pos extends TableOf(s_rank_pos_item) {
    static get Ins(): s_rank_pos {
        return Ins(s_rank_pos);
    }

    /** Card, rank. */
    private readonly posDicData = this.rowBy('type_id', 'rank');

    Query(typeId: number, rank: number): s_rank_pos_item | undefined {
        return this.view(rankLook(this.posDicData[typeId], rank));
    }

    /** God weapons look different in the hands of each job. @param look id of the wearer's look */
    QueryEx(typeId: number, rank: number, look: number): s_rank_pos_item | s_rank_pos_ex_item | undefined {
        const card = s_card.Ins.Query(typeId);
        return card && !card.is_skin && card.mainType === CARD_KIND.weapon
            ? s_rank_pos_ex.Ins.Query(typeId, rank, GetJobIdxByLookID(look))
            : this.Query(typeId, rank);
    }
}
