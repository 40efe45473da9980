import { Ins } from '#core';
import { cellsFrom, RowOf, TableOf } from '#game';

export class s_shop_buy_num_item extends RowOf({ goodId: 0, vip0: 0 }) {
    /** The limit at a VIP level, 0 for none of its own. */
    buyNum(vip: number): number {
        return cellsFrom(this, 'vip0')[vip] ?? 0;
    }
}

/** How often a good may be bought, by VIP level. */
export class s_shop_buy_num extends TableOf(s_shop_buy_num_item) {
    static get Ins(): s_shop_buy_num {
        return Ins(s_shop_buy_num);
    }

    Query(goodId: number, vip: number): number {
        return this.at(goodId)?.buyNum(vip) ?? 0;
    }

    CanBuyNum(good: { goodID: number; canbyeNum: number }, vip: number): number {
        return this.Query(good.goodID, vip) || good.canbyeNum;
    }
}
