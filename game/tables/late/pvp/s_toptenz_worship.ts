import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_toptenz_worship_item extends RowOf({ lev: 0, gift_id: 0 }) {}

/** What a team of a level gets for honouring the best players. */
export class s_toptenz_worship extends KeyTable(s_toptenz_worship_item) {
    static get Ins(): s_toptenz_worship {
        return Ins(s_toptenz_worship);
    }
}
