import { Ins } from '#core';
import { keyTable, RowOf } from '#game';

/** An offer that the server makes for a time, paid with items; the fifth kind. */
export class s_surprise_gift5_item extends RowOf({
    id: 0,
    limit_type: 0,
    limit_val: 0,
    pkg: 0,
    cost_item: 0,
    cost_num: 0,
    remain_time: 0,
    interval_time: 0,
    show: '',
}) {}

export class s_surprise_gift5 extends keyTable(s_surprise_gift5_item) {
    static get Ins(): s_surprise_gift5 {
        return Ins(s_surprise_gift5);
    }
}
