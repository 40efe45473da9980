/*
 * Answers questions about the ranks of a card with fixed values: no row for a step, 1 as the
 * highest rank, and no rebirth. The arguments don't affect the results, and callers of Query must
 * handle undefined.
 */
import { Ins } from '#core';
import { RowOf } from '#game';

export class s_rank_cost_item extends RowOf({
    id: 0, typeid: 0, rank: 0, rank_exp: 0, money_req: 0, item_type_req: 0, item_num_req: 0, exp: 0, lev_req: 0, cardId: 0, soul_lev_req: 0,
}) { }

/** Steps from rank to rank. */
export class s_rank_cost {
    static get Ins(): s_rank_cost { return Ins(s_rank_cost); }

    Query(_mainType: number, _rank: number, _fresh = true): s_rank_cost_item | undefined { return undefined; }
    GetMaxRank(_mainType: number): number { return 1; }
    getMaxRankBySoul(_mainType: number, _soulLev: number): number { return 1; }
    IsInReborn(_mainType: number, _rank: number): boolean { return false; }
}
