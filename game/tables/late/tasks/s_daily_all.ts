import { Ins } from '#core';
import { _SD_IS, KeyTable, RowOf } from '#game';

/** An activity of the day. */
export class s_daily_all_item extends RowOf({
    id: 0,
    actName: '',
    openDay: 0,
    group: 0,
    isLimit: _SD_IS(4, 1),
    openTime: 0,
    lastMinute: 0,
    svrDayLimit: 0,
    icon: '',
    timeDesc: '',
    actDesc: '',
    giftId: 0,
    goId: 0,
    times: 0,
}) {}

export class s_daily_all extends KeyTable(s_daily_all_item) {
    static get Ins(): s_daily_all {
        return Ins(s_daily_all);
    }
}
