import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_week_activity_item extends RowOf({
    id: 0,
    /** The activity's button. */
    btnImg: '',
    txtDesc: '',
    /** Rank type of the list that goes with a reward activity; the lowered price of a welfare activity. */
    extVal: 0,
    /** Seconds before the end of its last day at which the activity ends. */
    subTime: 0,
}) {}

/** Activities that run on days of the week. */
export class s_week_activity extends KeyTable(s_week_activity_item) {
    static get Ins(): s_week_activity {
        return Ins(s_week_activity);
    }
}
