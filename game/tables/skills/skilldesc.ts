import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class skilldesc_item extends RowOf({ id: 0, desc: '' }) {}

/** What each show is, for the editor. */
export class skilldesc extends KeyTable(skilldesc_item) {
    static get Ins(): skilldesc {
        return Ins(skilldesc);
    }
}
