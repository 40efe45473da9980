/*
 * Finds the row that describes where an item comes from by its item type, passing `keep` on to the
 * base lookup.
 */
import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

/** Tells where an item is found. */
export class s_item_cfg2_item extends RowOf({ item_id: 0, cfg_desc: '' }) { }

export class s_item_cfg2 extends TableOf(s_item_cfg2_item) {
    static get Ins(): s_item_cfg2 { return Ins(s_item_cfg2); }

    query(itemType: number, keep = true): s_item_cfg2_item | undefined {
        return this.at(itemType, keep);
    }
}
