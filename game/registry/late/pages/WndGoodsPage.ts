import { Observer, UIMgr } from '#core';
import { EVT_SERVER_DAY, EVT_SHOP_GOODS, EVT_SHOPS, VQAttrObserver, VQShopMgr, type BaseItemRenderer, type s_shop_item } from '#game';
import { EventGoodTbl, ExchangeTbl, WndEventPage } from '#late';
import type { EventPageSkin } from '#types';

/**
 * The page of a shop that belongs to an event. A subclass names the `shop`, or takes it at its opening, and overrides what differs:
 * `currencies`, `goods`, `isExchange` (a row for each good, with all it takes) or `rowClass`.
 */
export abstract class WndGoodsPage<S = EventPageSkin> extends WndEventPage<S> {
    protected shopType = 0;
    /** Goods have a row each; else they stand in pairs. */
    protected readonly isExchange: boolean = false;

    protected get rowClass(): new () => BaseItemRenderer<any, s_shop_item> {
        return this.isExchange ? ExchangeTbl : EventGoodTbl;
    }

    openFor(shopType = this.shopType): void {
        this.shopType = shopType;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    protected override leftTime(): number | undefined {
        return VQShopMgr.Ins.getLeftTime(this.shopType);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_SHOP_GOODS, EVT_SHOPS]) this.listen(Observer, event, this.OnUpdateUI);
        this.followed.clear();
        this.ask();
        this.listen(Observer, EVT_SERVER_DAY, this.ask);
    }

    private ask(): void {
        VQShopMgr.Ins.refresh(this.shopType);
    }

    /** Items whose amounts decide what can be bought. */
    private readonly followed = new Set<number>();

    private followCosts(): void {
        for (const { costItem } of VQShopMgr.Ins.GetShopArr(this.shopType).flatMap(good => good.costsOf())) {
            if (this.followed.has(costItem)) continue;
            this.followed.add(costItem);
            this.listen(VQAttrObserver, costItem, this.OnUpdateUI);
        }
    }

    protected get goods(): s_shop_item[] {
        return [...VQShopMgr.Ins.GetShopArr(this.shopType)].sort(VQShopMgr.Ins.sortShop);
    }

    protected showList(): void {
        this.followCosts();
        this.fill(this.goods, this.rowClass);
    }
}
