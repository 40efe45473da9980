import { Ins } from '#core';
import { keyTable, RowOf } from '#game';

/** An offer that the server makes for a time, paid with money. */
export class s_surprise_gift_item extends RowOf({
    id: 0,
    limit_type: 0,
    limit_param: 0,
    package_id: 0,
    /** The recharge package that buys it. */
    recharge_levid: 0,
    remain_time: 0,
    interval_time: 0,
    package_name: '',
    title: '',
    img: '',
}) {}

export class s_surprise_gift extends keyTable(s_surprise_gift_item) {
    static get Ins(): s_surprise_gift {
        return Ins(s_surprise_gift);
    }
}
