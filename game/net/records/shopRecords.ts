import { MsgRecord, i32, rec, row, str, times, u16, u32, u8, type InBuffer, type OutBuffer } from '#core';

/** Kinds of items that a good may cost together. */
export const S_SHOP2_COST_ITEMTYPE_MAX = 3;

export class GoodsListReq extends MsgRecord({ u8ShopType: u8 }) {}
export class GoodsListStart extends MsgRecord({ u8ShopType: u8 }) {}
export class ShopBuy extends MsgRecord({ u8ShopType: u8, u32Goods: u32, u32Count: u32 }) {}

/** Times as YYMMDDhhmm numbers. */
export class ShopTimes extends MsgRecord({ type: u8, start: u32, end: u32, refresh: u32, resets: u8 }) {}
export class GoodCount extends MsgRecord({ good: i32, bought: i32 }) {}
export class GlobalCount extends MsgRecord({ good: u32, bought: u16, maximum: u16 }) {}
export class GlobalBought extends MsgRecord({ good: u32, bought: u16 }) {}

export class ShopBuyRet extends MsgRecord({ u8Result: u8, u8ShowType: u8 }) {
    get bSuc(): boolean {
        return this.u8Result === 1;
    }
}

/** One item that a good gives. */
export class GoodItemInfo extends MsgRecord({ idItemType: u32, u32ItemNum: u32 }) {}

export interface GoodCostInfo {
    costItem: number;
    costNum: number;
}

const ITEM = rec(GoodItemInfo);

/** One good of a shop. */
export class GoodsListItem extends MsgRecord({
    nGoodsID: i32,
    costItems: row(S_SHOP2_COST_ITEMTYPE_MAX, u32),
    costNums: row(S_SHOP2_COST_ITEMTYPE_MAX, u32),
    u32OldPrice: u32,
    szTitle: str(32),
    itemCount: u32,
    MaxNum: i32,
    saleLev: u32,
    vipLev: u8,
    // Four bytes, whatever its name says.
    u8Unlock: u32,
}) {
    lstItemInfo: GoodItemInfo[] = [];

    get costItemInfo(): GoodCostInfo[] {
        return this.costItems.map((costItem, i) => ({ costItem, costNum: this.costNums[i] }));
    }
    get u32PriceType(): number {
        return this.costItems[0];
    }
    get u32Price(): number {
        return this.costNums[0];
    }

    /** The items come last, their number before them in the middle. */
    override parse(r: InBuffer): boolean {
        super.parse(r);
        this.lstItemInfo = [];
        times(this.itemCount, r, () => this.lstItemInfo.push(ITEM.read(r)));
        return true;
    }

    override serialize(w: OutBuffer): boolean {
        this.itemCount = this.lstItemInfo.length;
        super.serialize(w);
        for (const item of this.lstItemInfo) item.serialize(w);
        return true;
    }
}
