/*
 * Reads the attributes of a rank as numbered pairs of type and amount, while the table's Query
 * yields undefined for all arguments.
 */
import { Ins } from '#core';
import { _SD, RowOf } from '#game';

export class s_rank_cost_attr_item extends RowOf({
    id: 0, add_attr_type: _SD(18), add_attr_val: 0, add_attr_type1: 0, add_attr_val1: 0, add_attr_type2: 0, add_attr_val2: 0,
}) {
    /**
     * Pairs start at position 4: i = 1 reads its type at 6 and its amount at 7.
     */
    GetAttrType(i: number): number { return this.valOf(4 + 2 * i) ?? 0; }
    GetAttrNum(i: number): number { return this.valOf(5 + 2 * i) ?? 0; }
}

/** What a rank gives to a card. */
export class s_rank_cost_attr {
    static get Ins(): s_rank_cost_attr { return Ins(s_rank_cost_attr); }

    Query(_mainType: number, _cardId: number, _rank: number, _fresh = true): s_rank_cost_attr_item | undefined { return undefined; }
}
