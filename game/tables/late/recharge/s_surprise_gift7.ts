import { Ins } from '#core';
import { keyTable, RowOf } from '#game';

/** An offer that the server makes for a time, paid with money and shown with a card. */
export class s_surprise_gift7_item extends RowOf({
    id: 0,
    limit_type: 0,
    order_num: 0,
    limit_val: 0,
    limit_val2: 0,
    package_id: 0,
    rmb_levid: 0,
    remain_time: 0,
    interval_time: 0,
    /** The card whose model is shown. */
    model: 0,
    title: '',
}) {}

export class s_surprise_gift7 extends keyTable(s_surprise_gift7_item) {
    static get Ins(): s_surprise_gift7 {
        return Ins(s_surprise_gift7);
    }
}
