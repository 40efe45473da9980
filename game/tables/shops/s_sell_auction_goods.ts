/*
 * Lists the items that can be auctioned and works out which of them the player holds. Parsing
 * turns rows into items in `arr`, and the lookups scan that list in table order. GetCanOn combines
 * it with the player's store.
 */
import { Ins } from '#core';
import { DATA_SET, IsBabyItem, RowOf, TableOf, VQComAttrMgr, type Row } from '#game';

const BAG = 1;

/** An item that may be put up for auction. */
export class s_sell_auction_goods_item extends RowOf({ id: 0, itemType: 0, initPrice: 0, maxPrice: 0, sort_type: 0 }) {}

export class s_sell_auction_goods extends TableOf(s_sell_auction_goods_item) {
    static get Ins(): s_sell_auction_goods {
        return Ins(s_sell_auction_goods);
    }

    private readonly arr: s_sell_auction_goods_item[] = [];

    override parseItem(row: Row): void {
        this.arr.push(this.fresh(row));
    }

    GetAll(): s_sell_auction_goods_item[] {
        return this.arr;
    }

    QueryByType(itemType: number): s_sell_auction_goods_item | undefined {
        return this.arr.find(it => it.itemType === itemType);
    }

    /** One entry for each unit that the player could put up now; of baby pets only those still undetermined. */
    GetCanOn(category = 0): s_sell_auction_goods_item[] {
        const store = VQComAttrMgr.Ins;
        return this.arr.flatMap(it => {
            // False unless the store has such a baby item; then the ordinary count below applies.
            // For babies the category is not checked.
            const baby = IsBabyItem(it.itemType) && store.GetItemByType(it.itemType);
            const count = baby
                ? store.QueryTypeSet(BAG, it.itemType).filter(pet => pet.IsUnsureBaby()).length
                : !category || category === it.sort_type
                  ? store.QueryAmount(it.itemType, 0, DATA_SET.items)
                  : 0;
            // A count of 3 repeats the same object three times, so a change to one entry shows in
            // all.
            return Array<typeof it>(count).fill(it);
        });
    }

    SortPriceDesc(a: s_sell_auction_goods_item | undefined, b: s_sell_auction_goods_item | undefined): number {
        // Higher starting prices come first and equal ones go by rising id; a missing entry
        // compares as equal.
        return a && b ? b.initPrice - a.initPrice || a.id - b.id : 0;
    }
}
