import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_user_rank_item extends RowOf({
    rank: 0,
    /** The team gains no level beyond it before the next rank. */
    lev_limit: 0,
}) {}

/** Ranks of the player's role. */
export class s_user_rank extends KeyTable(s_user_rank_item) {
    static get Ins(): s_user_rank {
        return Ins(s_user_rank);
    }

    private readonly ranks = this.valuesIn('rank');

    GetMaxRank(): number {
        return Math.max(0, ...this.ranks);
    }
}
