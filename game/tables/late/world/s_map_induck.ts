import { Ins } from '#core';
import { ELITE_FIRST_MAP, KeyTable, RowOf } from '#game';

/** An elite copy: a range of maps. */
export class s_map_induck_item extends RowOf({ id: 0, copy_name: '', boss_name: '', beg_id: 0, end_id: 0 }) {}

export class s_map_induck extends KeyTable(s_map_induck_item) {
    static get Ins(): s_map_induck {
        return Ins(s_map_induck);
    }

    private readonly arr = this.allRows();

    getMapData(mapId: number): s_map_induck_item | undefined {
        return this.view(
            this.arr.find(row => {
                const { beg_id, end_id } = this.look(row);
                return beg_id <= mapId && mapId <= end_id;
            }),
        );
    }

    getFirstMapId(): number {
        return this.Query(1)?.beg_id ?? ELITE_FIRST_MAP;
    }
}
