import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_map_ext_item extends RowOf({
    id: 0,
    /** Rewards of the first place in the damage rank. */
    rank_reward_num: 0,
    /** Guild level that the map needs. */
    limit_lev: 0,
}) {}

/** What boss maps have beside other maps. */
export class s_map_ext extends KeyTable(s_map_ext_item) {
    static get Ins(): s_map_ext {
        return Ins(s_map_ext);
    }
}
