import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

/** A privilege level of the exploration. */
export class s_voyage_privilege_item extends RowOf({
    lev: 0,
    open_day: 0,
    user_lev: 0,
    pre_lev: 0,
    /** Minutes. */
    first_refresh_min: 0,
    second_refresh_min: 0,
    third_refresh_min: 0,
    gift: 0,
    /** The recharge package that buys it. */
    rmb_lev: 0,
    desc: '',
}) {}

export class s_voyage_privilege extends KeyTable(s_voyage_privilege_item) {
    static get Ins(): s_voyage_privilege {
        return Ins(s_voyage_privilege);
    }
}
