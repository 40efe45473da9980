import { Ins } from '#core';
import { keyTable, RowOf } from '#game';

export class s_map_limit_item extends RowOf({
    id: 0,
    /** Open day of the server from which the map opens. */
    care_type: 0,
}) {}

/** Maps that open late. */
export class s_map_limit extends keyTable(s_map_limit_item) {
    static get Ins(): s_map_limit {
        return Ins(s_map_limit);
    }
}
