import { Ins } from '#core';
import { KeyTable, RowOf, type Row } from '#game';

/** A step of a week activity: the progress it takes and its gift. */
export class s_week_activity_order_item extends RowOf({ id: 0, typeId: 0, order: 0, needValue: 0, giftId: 0 }) {}

export class s_week_activity_order extends KeyTable(s_week_activity_order_item) {
    static get Ins(): s_week_activity_order {
        return Ins(s_week_activity_order);
    }

    private readonly obj = this.rowsBy('typeId');
    /** Activity, order. */
    private readonly obj1 = this.rowBy('typeId', 'order');

    /** The table's own list: a caller who sorts it sorts it for all. */
    queryItemByType(type: number): Row[] {
        return this.obj[type] ?? [];
    }

    queryItemByOrder(type: number, order: number): s_week_activity_order_item | undefined {
        return this.view(this.obj1[type]?.[order]);
    }
}
