import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_guild_contend_item extends RowOf({
    id: 0,
    name: '',
    /** Map of the guardian. */
    mapId: 0,
    /** The fort's score. */
    sroce: 0,
    /** Map of the contend's ladder that a member has to be past. */
    frontId: 0,
}) {}

/** Forts that guilds contend for. */
export class s_guild_contend extends KeyTable(s_guild_contend_item) {
    static get Ins(): s_guild_contend {
        return Ins(s_guild_contend);
    }

    private readonly rows = this.allRows();

    get all(): s_guild_contend_item[] {
        return this.rows.map(row => this.fresh(row));
    }
}
