import { Ins } from '#core';
import { keyTable, RowOf } from '#game';

/** An offer for a card kind; the server takes the price. */
export class s_surprise_gift8_item extends RowOf({
    id: 0,
    cardType: 0,
    cardStar: 0,
    order: 0,
    costItemType: 0,
    costItemNum: 0,
    package_id: 0,
    remain_time: 0,
    interval_time: 0,
}) {}

export class s_surprise_gift8 extends keyTable(s_surprise_gift8_item) {
    static get Ins(): s_surprise_gift8 {
        return Ins(s_surprise_gift8);
    }
}
