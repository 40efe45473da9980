/*
 * Finds the share task that belongs to an achievement type by scanning the table's rows.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, valuesOf, type Dic, type Row } from '#game';

/** A share task, tied to an achievement. */
export class s_share_item extends RowOf({ id: 0, ach_type: 0, ach_val: 0, ach_cate: 0, cd: 0, share_desc: '' }) {}

export class s_share extends KeyTable(s_share_item) {
    static get Ins(): s_share {
        return Ins(s_share);
    }

    GetData(): Dic<Row> {
        return this.dicData;
    }

    /**
     * The first row with the type wins if several share it; `copy` chooses between `fresh` and
     * `look` for the view returned.
     */
    QueryForAch(achType: number, copy = true): s_share_item | undefined {
        const row = valuesOf<Row>(this.dicData).find(it => this.look(it).ach_type === achType);
        return copy ? this.fresh(row) : this.look(row);
    }
}
