import { TouchEvent } from '#engine';
import { BaseItemRenderer, MainCommon, type s_gift_item } from '#game';
import type { ItemSkin } from '#types';

/** Row of a list: one item of a gift. */
export class GiftItemTbl extends BaseItemRenderer<ItemSkin, s_gift_item> {
    static skin = 'ItemSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, MainCommon.ShowItemTip, this, TouchEvent.END);
    }

    override OnDataChg(): void {
        if (this.data) MainCommon.SetItemById(this.parts, this.data.itemtype, this.data.item_data, { effect: true });
    }
}
