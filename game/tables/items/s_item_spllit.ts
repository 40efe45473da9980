import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_item_spllit_item extends RowOf({ id: 0, gift_id: 0 }) {}

/** What items give when they are split. */
export class s_item_spllit extends KeyTable(s_item_spllit_item) {
    static get Ins(): s_item_spllit {
        return Ins(s_item_spllit);
    }

    /** 0 for items that can't be split. */
    GetGiftId(itemType: number): number {
        return this.Query(itemType)?.gift_id ?? 0;
    }
}
