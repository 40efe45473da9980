/*
 * Keeps the altars both in the table, for lookup by id, and as a list in the order parsed, which
 * VieMapArray hands out without copying.
 */
import { Ins } from '#core';
import { RowOf, TableOf, type Row } from '#game';

/** An altar of the vie battle. */
export class s_vie_battle_item extends RowOf({ id: 0, map_name: '', quality: 0, need_map_id: 0, gift_id: 0, jt_url: '', jifen_point: 0 }) {}

export class s_vie_battle extends TableOf(s_vie_battle_item) {
    static get Ins(): s_vie_battle {
        return Ins(s_vie_battle);
    }

    private readonly mapItemAry: s_vie_battle_item[] = [];

    override parseItem(row: Row): void {
        super.parseItem(row);
        // Nothing here clears the list, so parsing a row twice would list its altar twice.
        this.mapItemAry.push(this.fresh(row));
    }

    QueryById(id: number): s_vie_battle_item | undefined {
        return this.at(id);
    }

    get VieMapArray(): s_vie_battle_item[] {
        return this.mapItemAry;
    }
}
