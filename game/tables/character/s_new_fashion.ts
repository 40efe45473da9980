import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_new_fashion_item extends RowOf({ id: 0 }) {}

/** The looks that are marked as new, by card type. */
export class s_new_fashion extends KeyTable(s_new_fashion_item) {
    static get Ins(): s_new_fashion {
        return Ins(s_new_fashion);
    }
}
