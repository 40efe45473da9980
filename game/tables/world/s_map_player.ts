import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_map_player_item extends RowOf({
    mapId: 0,
    /** Draws of a place in the ranking for each refresh, and the chance of each in ten-thousandths. */
    rankC: 0,
    rankR: 0,
}) {}

/** How often players of the ranking are met on a map. */
export class s_map_player extends KeyTable(s_map_player_item) {
    static get Ins(): s_map_player {
        return Ins(s_map_player);
    }
}
