import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_map_limit_item extends RowOf({
    id: 0,
    /** Open day of the server from which the map opens. */
    care_type: 0,
}) { }

/** Maps that open late. */
export class s_map_limit extends TableOf(s_map_limit_item) {
    static get Ins(): s_map_limit { return Ins(s_map_limit); }

    query(mapId: number): s_map_limit_item | undefined {
        return this.at(mapId);
    }
}
