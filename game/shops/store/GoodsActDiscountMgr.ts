import { Ins, Observer } from '#core';
import {
    BsnsSerInfoMgr,
    EVT_ACTIVITY_LIST,
    EVT_SERVER_DAY,
    EVT_SHOP_GOODS,
    s_goods_discount,
    s_goods_discount_item,
    valuesOf,
    VQShopMgr,
} from '#game';

/** Goods that a running activity makes cheaper. */
export class GoodsActDiscountMgr {
    static get Ins(): GoodsActDiscountMgr {
        return Ins(GoodsActDiscountMgr);
    }

    Init(): void {
        Observer.addEventListener(EVT_SERVER_DAY, this.onDayPass, this);
        Observer.addEventListener(EVT_ACTIVITY_LIST, this.onActivities, this);
    }

    /** The activity that discounts a good; 0 for none. */
    getCurDisAct(goodId: number): number {
        return s_goods_discount.Ins.query(goodId)?.act_type ?? 0;
    }

    isGoodsDiscount(goodId: number): boolean {
        const activity = this.getCurDisAct(goodId);
        return !!activity && BsnsSerInfoMgr.Ins.IsValid(activity);
    }

    /** The price that a running activity sets for a good. */
    saleOf(goodId: number): s_goods_discount_item | undefined {
        return this.isGoodsDiscount(goodId) ? s_goods_discount.Ins.query(goodId) : undefined;
    }

    isSuitDiscount(suitId: number): boolean {
        return !!s_goods_discount.Ins.getGoodses(suitId)?.some(row => this.isGoodsDiscount(new s_goods_discount_item(row).goods_id));
    }

    isShopDiscount(type: number): boolean {
        return VQShopMgr.Ins.GetShopArr(type).some(good => this.isGoodsDiscount(good.goodID));
    }

    onDayPass(): void {
        this.refreshActs();
        this.refreshShops();
    }

    /** A sale may have begun or ended, so windows that show its goods update their prices. */
    private onActivities(): void {
        for (const type of this.distinct('shop_type')) Observer.dispatchEvent(EVT_SHOP_GOODS, type);
    }

    refreshActs(): void {
        for (const activity of this.distinct('act_type')) BsnsSerInfoMgr.Ins.CheckInit(activity);
    }

    refreshShops(): void {
        for (const type of this.distinct('shop_type')) this.refreshShop(type);
    }

    refreshShop(type: number): void {
        VQShopMgr.Ins.askForGoods(type);
    }

    private distinct(column: 'act_type' | 'shop_type'): Set<number> {
        return new Set(valuesOf(s_goods_discount.Ins.dicData).map(row => new s_goods_discount_item(row)[column]));
    }
}
