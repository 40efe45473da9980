import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_msb_guild_pk_item extends RowOf({
    /** The fort. */
    id: 0,
    /** Points of an attack on its ruin, then of one for 1, 2 and 3 stars. */
    ruin: 0,
    star1: 0,
    star2: 0,
    star3: 0,
    /** Points of a lost attack. */
    lost: 0,
}) {}

/** Points of attacks in the family race. */
export class s_msb_guild_pk extends TableOf(s_msb_guild_pk_item) {
    static get Ins(): s_msb_guild_pk {
        return Ins(s_msb_guild_pk);
    }

    getScore(fortId: number, stars: number, isVictory: boolean): number {
        const row = this.at(fortId);
        return row ? (isVictory ? ([row.ruin, row.star1, row.star2, row.star3][stars] ?? 0) : row.lost) : 0;
    }
}
