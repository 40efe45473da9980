import { Ins } from '#core';
import { keyTable, RowOf } from '#game';

/** An offer that the server makes for a time, paid with items. */
export class s_surprise_gift3_item extends RowOf({
    id: 0,
    limit_type: 0,
    limit_param: 0,
    package_id: 0,
    cost_item: 0,
    cost_num: 0,
    remain_time: 0,
    interval_time: 0,
    /** The discount shown. */
    percent_show: 0,
}) {}

export class s_surprise_gift3 extends keyTable(s_surprise_gift3_item) {
    static get Ins(): s_surprise_gift3 {
        return Ins(s_surprise_gift3);
    }
}
