/*
 * Holds activity prices for goods and groups the rows by suit. An item repacks its price as a cost
 * record and derives its shop from the goods id.
 */
import { Ins } from '#core';
import { keyTable, RowOf, type IMsgShop, type Row } from '#game';

/** Another price that an activity gives to goods. */
export class s_goods_discount_item extends RowOf({
    goods_id: 0,
    act_type: 0,
    cost_type: 0,
    cost_num: 0,
    /** Goods that are discounted together, 0 for none. */
    suit_id: 0,
    title: '',
}) {
    get cost(): IMsgShop.GoodCostInfo {
        return { costItem: this.cost_type, costNum: this.cost_num };
    }

    get shop_type(): number {
        // Goods 12034 belong to shop type 12.
        return Math.floor(this.goods_id / 1000);
    }
}

export class s_goods_discount extends keyTable(s_goods_discount_item) {
    static get Ins(): s_goods_discount {
        return Ins(s_goods_discount);
    }

    private readonly suitDic = this.rowsBy('suit_id');

    getGoodses(suitId: number): Row[] | undefined {
        // Suit 0 marks goods without a suit, so it must not return them as if they were one.
        return suitId ? this.suitDic[suitId] : undefined;
    }
}
