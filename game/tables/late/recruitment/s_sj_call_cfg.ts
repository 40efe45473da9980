import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_sj_call_cfg_item extends RowOf({
    id: 0,
    card_id: 0,
    /** Altar level that the card may be chosen from. */
    lev: 0,
}) {}

/** The god mercenaries that the altar calls. */
export class s_sj_call_cfg extends TableOf(s_sj_call_cfg_item) {
    static get Ins(): s_sj_call_cfg {
        return Ins(s_sj_call_cfg);
    }

    private readonly rows = this.allRows();

    QueryAll(): s_sj_call_cfg_item[] {
        return this.rows.map(row => this.view(row)!);
    }
}
