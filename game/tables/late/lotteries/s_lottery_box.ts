import { Ins } from '#core';
import { KeyTable, RowOf } from '#game';

export class s_lottery_box_item extends RowOf({
    /** Place of the box, from 1. */
    order: 0,
    show_package_id: 0,
}) {}

/** Prizes of the lottery box. */
export class s_lottery_box extends KeyTable(s_lottery_box_item) {
    static get Ins(): s_lottery_box {
        return Ins(s_lottery_box);
    }
}
