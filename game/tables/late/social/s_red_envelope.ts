import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';
import { s_red_envelope_sdk } from '#late';

/** What a guild's red envelope holds, by what it was given for. */
export class s_red_envelope_item extends RowOf({ id: 0, srctype: 0, param: 0, item_type: 0, totalmoney: 0, defaultnum: 0 }) {
    get desc(): string {
        return s_red_envelope_sdk.Ins.Query(this.id)?.desc ?? '';
    }
}

export class s_red_envelope extends KeyTable(s_red_envelope_item) {
    static get Ins(): s_red_envelope {
        return Ins(s_red_envelope);
    }
}
