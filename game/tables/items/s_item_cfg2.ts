import { Ins } from '#core';
import { keyTable, RowOf } from '#game';

/** Tells where an item is found. */
export class s_item_cfg2_item extends RowOf({ item_id: 0, cfg_desc: '' }) {}

export class s_item_cfg2 extends keyTable(s_item_cfg2_item) {
    static get Ins(): s_item_cfg2 {
        return Ins(s_item_cfg2);
    }
}
