import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';
import { s_server_red_envelope_sdk } from '#late';

/** A red envelope that falls for the whole server. */
export class s_server_red_envelope_item extends RowOf({ id: 0, red_type: 0, param: 0, item_type: 0, item_num: 0 }) {
    get text(): string {
        return s_server_red_envelope_sdk.Ins.Query(this.id)?.desc ?? '';
    }
}

export class s_server_red_envelope extends KeyTable(s_server_red_envelope_item) {
    static get Ins(): s_server_red_envelope {
        return Ins(s_server_red_envelope);
    }

    /** Kind, parameter. */
    private readonly redObj = this.rowBy('red_type', 'param');

    QueryByType(type: number, param: number): s_server_red_envelope_item | undefined {
        return this.view(this.redObj[type]?.[param]);
    }
}
