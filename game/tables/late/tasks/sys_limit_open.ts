import { Ins } from '#core';
import { RowOf, SerTimeMgr, TableOf } from '#game';

/** A system that is open for some hours of a weekday. Times of day are numbers of the form HHMMSS. */
export class sys_limit_open_item extends RowOf({
    id: 0,
    /** Monday is 1, Sunday 7. */
    day: 0,
    /** From then on it is announced. */
    showTime: 0,
    opnTime: 0,
    endTime: 0,
    showName: '',
    go: 0,
    img: '',
}) {}

export class sys_limit_open extends TableOf(sys_limit_open_item) {
    static get Ins(): sys_limit_open {
        return Ins(sys_limit_open);
    }

    private readonly days = this.rowsBy('day');

    /** Today's rows. */
    get OpenArr(): sys_limit_open_item[] {
        return (this.days[SerTimeMgr.Ins.ServerDate.getDay() || 7] ?? []).map(row => this.fresh(row));
    }
}
