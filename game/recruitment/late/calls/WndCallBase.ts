import type { Label } from '#engine';
import { Observer } from '#core';
import {
    clockText,
    EVT_SHOP_GOODS,
    GM_DISCOUNT_RATE,
    GodMerMgr,
    isCalled,
    ITEM,
    MainCommon,
    s_card,
    SHOP,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    VQShopMgr,
    WndBase,
    type s_card_item,
    type s_shop_item,
} from '#game';
import type { CallListSkin } from '#types';
import { TEXT } from '#texts';

export const DISCOUNT_TICK_MS = 500;

export const cardOfGood = (good: s_shop_item): s_card_item => s_card.Ins.QueryByActItem(good.idItemType)!;

/** What missing cost items cost now, as a share of their price. */
export const callPriceFactor = (): number => (GodMerMgr.Ins.HasDiscount() ? GM_DISCOUNT_RATE : 1);

/** What is cheaper, and for how long; empty without a discount. */
export function discountText(): string {
    const left = GodMerMgr.Ins.GetDiscountLeft();
    return left ? ui.text(TEXT.summonDiscountTimeLeft, 10 * GM_DISCOUNT_RATE, clockText(left)) : '';
}

export const missingFor = (good: s_shop_item): number => good.unCellPrice - VQComAttrMgr.Ins.QueryAmount(good.usCellType);

type CallParts = Pick<CallListSkin, 'bt_get' | 'cost_item_img' | 'cost_item_num' | 'own_cost_item_desc'> & { time: Label };

/** A window that shows one good of a call shop with its cost, counts down the discount, and buys. */
export abstract class WndCallBase<S extends CallParts> extends WndBase<S> {
    protected shopType: number = SHOP.mateCalls;
    protected selectId = 0;

    protected abstract showGood(skin: S, good: s_shop_item): void;

    protected get shopArr(): s_shop_item[] {
        return VQShopMgr.Ins.GetShopArr(this.shopType);
    }

    protected get curItem(): s_shop_item | undefined {
        return this.shopArr[this.selectId];
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.AddClickCTEvt(this.curSkin?.bt_get, this.call, this);
    }

    override OnInit(): void {
        super.OnInit();
        VQShopMgr.Ins.fill(this.shopType);
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
        for (const item of [ITEM.callItem, ITEM.godKingSpar, ITEM.godBeastCostItem]) this.listen(VQAttrObserver, item, this.OnUpdateUI);
        this.every(DISCOUNT_TICK_MS, this.showDiscount);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, curItem: good } = this;
        if (!skin || !good) return;
        ui.SetImgEx(skin.cost_item_img, good.usCellType);
        ui.SetTextByFlag(skin.cost_item_num, ui.text(TEXT.costs, good.unCellPrice), missingFor(good) <= 0);
        ui.SetStr(skin.own_cost_item_desc, TEXT.summonItemsHeld, VQComAttrMgr.Ins.QueryAmount(good.usCellType));
        this.showGood(skin, good);
        this.showDiscount();
    }

    protected select(index: number): void {
        this.selectId = index;
        this.OnUpdateUI();
    }

    protected showDiscount(): void {
        ui.SetTextFlow(this.curSkin?.time, discountText());
    }

    protected onCostShort(good: s_shop_item): void {
        MainCommon.ItemUnEnoughTips(good.usCellType, good.unCellPrice);
    }

    private call(): void {
        const good = this.curItem;
        if (!good) return;
        if (isCalled(good)) ui.refuse(TEXT.godAlreadySummoned);
        else if (missingFor(good) > 0) this.onCostShort(good);
        else VQShopMgr.Ins.sendOrder(good, 1);
    }
}
