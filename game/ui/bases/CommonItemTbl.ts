import { HorizontalLayout, type TouchEvent } from '#engine';
import { BaseItemRenderer, MainCommon } from '#game';
import type { ItemNameSkin, ItemSkin } from '#types';

/** An amount of an item, as gifts and awards list it. */
export interface AwardRecord {
    readonly itemtype: number;
    readonly item_data: number;
}

/** The layout of a list whose cells stand side by side. */
export const rowLayout = (gap = 8): HorizontalLayout => Object.assign(new HorizontalLayout(), { gap });

/** An item's cell in a list; a tap shows its tip. */
export class CommonItemTbl extends BaseItemRenderer<ItemSkin, AwardRecord> {
    static skin = 'ItemSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        MainCommon.SetItemById(this.parts, this.data.itemtype, this.data.item_data);
    }
}

/** The same with the item's name below. */
export class CommonItemNameTbl extends BaseItemRenderer<ItemNameSkin, AwardRecord> {
    static skin = 'Item_nameSkin';

    override OnCreateTbl(): void {
        this.AddEvt('goos_icon', (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        MainCommon.SetItemNameById(this.parts, this.data.itemtype, this.data.item_data);
    }
}
