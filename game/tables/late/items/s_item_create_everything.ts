import { Ins } from '#core';
import { idsBetween, KeyTable, RowOf, type Row } from '#game';

export class s_item_create_everything_item extends RowOf({
    id: 0,
    target_type: 0,
    cost_type1: 0,
    cost_type2: 0,
    cost_range_bg: 0,
    cost_range_ed: 0,
}) {
    /** Every item type of the cost range. */
    get cost_arr(): number[] {
        return idsBetween(this.cost_range_bg, this.cost_range_ed);
    }
}

/** Items that any item of a range can be made into; found by id and by target. */
export class s_item_create_everything extends KeyTable(s_item_create_everything_item) {
    static get Ins(): s_item_create_everything {
        return Ins(s_item_create_everything);
    }

    private readonly arr = this.allRows();

    override parseItem(row: Row): void {
        super.parseItem(row);
        this.dicData[this.look(row).target_type] = row;
    }

    GetArr(): Row[] {
        return this.arr;
    }
}
