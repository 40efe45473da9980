import { Ins } from '#core';
import { VQDataMgrBase } from '#game';

/** One item of a gift. */
export class s_gift_item {
    itemtype = 0;
    item_data = 0;
    item_group = 0;
}

/** What gifts contain. */
export class s_gift extends VQDataMgrBase {
    static get Ins(): s_gift { return Ins(s_gift); }

    QueryImm(_giftId: number): s_gift_item[] { return []; }
}
