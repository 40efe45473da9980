/*
 * Tells which timed chests the player holds, and the gift and opening time of each kind. The list
 * of kinds is gathered from the table once, while the amounts held are asked for at each call.
 */
import { Ins } from '#core';
import { KeyTable, RowOf, VQComAttrMgr } from '#game';

export class s_open_treasure_box_item extends RowOf({ item_type: 0, gift_id: 0, open_time: 0 }) {}

/** Chests that take time to open. */
export class s_open_treasure_box extends KeyTable(s_open_treasure_box_item) {
    static get Ins(): s_open_treasure_box {
        return Ins(s_open_treasure_box);
    }

    private readonly arr = this.valuesIn('item_type');

    /** The kinds of chest that the player holds. */
    GetBagArr(): number[] {
        // Sorts a copy, because sort works in place and ItemArr hands out the same array.
        return [...this.arr].sort((a, b) => a - b).filter(type => VQComAttrMgr.Ins.QueryAmount(type) >= 1);
    }

    GetGiftId(itemType: number): number {
        return this.Query(itemType)?.gift_id ?? 0;
    }

    GetCostTime(itemType: number): number {
        return this.Query(itemType)?.open_time ?? 0;
    }

    get ItemArr(): number[] {
        return this.arr;
    }
}
