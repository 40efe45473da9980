import { many, MsgRecord, rec, u32, u8 } from '#core';

/** An item in the award window, with its count. */
export interface ShownItem {
    itemType: number;
    item_data: number;
}

/** One thing that a draw gave. With `extraType` and `extraNum` it stands for something else: the chips of a card drawn twice. */
export class AwardItemInfo extends MsgRecord({ itemType: u32, itemNum: u32, extraType: u32, extraNum: u32 }) {
    /** What was really given; nothing unless something else is shown in its place. */
    get RealObj(): ShownItem | undefined {
        return this.extraType && this.extraNum ? { itemType: this.itemType, item_data: this.itemNum } : undefined;
    }

    get ShowObj(): ShownItem {
        return this.RealObj ? { itemType: this.extraType, item_data: this.extraNum } : { itemType: this.itemType, item_data: this.itemNum };
    }
}

/** The body of a draw's reply. */
export class DrawResult extends MsgRecord({ kind: u8, entries: many(u8, rec(AwardItemInfo)) }) {}
