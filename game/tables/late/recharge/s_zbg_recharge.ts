import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_zbg_recharge_item extends RowOf({
    id: 0,
    gift_id: 0,
    /** The recharge package that is counted. */
    rmb_lev: 0,
    /** Claims a day. */
    daily_cnt: 0,
}) {}

/** Awards for buying a recharge package. */
export class s_zbg_recharge extends KeyTable(s_zbg_recharge_item) {
    static get Ins(): s_zbg_recharge {
        return Ins(s_zbg_recharge);
    }
}
