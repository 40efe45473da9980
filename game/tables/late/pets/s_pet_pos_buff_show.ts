/*
 * Looks up the display row of a pet element, whose number is the row id itself, and lists all
 * element ids.
 */
import { Ins } from '#core';
import { _SD_IS, keyTable, RowOf } from '#game';

export class s_pet_pos_buff_show_item extends RowOf({ id: 0, icon: '', name: '', show_restraint: _SD_IS(3, 1) }) {
    get ele(): number {
        return this.id;
    }
}

/** Title and icon of the pets' elements. */
export class s_pet_pos_buff_show extends keyTable(s_pet_pos_buff_show_item) {
    static get Ins(): s_pet_pos_buff_show {
        return Ins(s_pet_pos_buff_show);
    }

    private readonly _ids = this.valuesIn('id');

    queryByEle(ele: number): s_pet_pos_buff_show_item | undefined {
        return this.at(ele);
    }

    /**
     * The list is gathered once and shared, so callers should copy it before sorting or editing.
     */
    get all_ids(): number[] {
        return this._ids;
    }
}
