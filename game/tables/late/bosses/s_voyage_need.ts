import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_voyage_need_item extends RowOf({
    id: 0,
    name: '',
    /** The task's grade, and its marks: 0 to 3. */
    quality: 0,
    quality_show: 0,
    gift_id: 0,
    /** Lowest quality of the cards that may go. */
    sj_quality: 0,
    /** Seconds. */
    run_time: 0,
    /** Ask before new offers take the place of the task. */
    remind: false,
}) {}

/** Tasks of the exploration. */
export class s_voyage_need extends KeyTable(s_voyage_need_item) {
    static get Ins(): s_voyage_need {
        return Ins(s_voyage_need);
    }
}
