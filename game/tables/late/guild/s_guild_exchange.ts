import { Ins } from '#core';
import { KeyTable, RowOf, type Row } from '#game';

export class s_guild_exchange_item extends RowOf({
    id: 0,
    type: 0,
    /** The item that is handed over. */
    item_type: 0,
    /** Counts the exchanges; its goal is their limit. */
    achieve_type: 0,
}) {}

/** Items that the guild takes, in groups. */
export class s_guild_exchange extends KeyTable(s_guild_exchange_item) {
    static get Ins(): s_guild_exchange {
        return Ins(s_guild_exchange);
    }

    private readonly types = this.rowsBy('type');

    GetTypeArr(type: number): Row[] {
        return this.types[type] ?? [];
    }

    ofType(type: number): s_guild_exchange_item[] {
        return this.views(this.types[type]);
    }
}
