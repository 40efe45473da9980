import { Ins, Observer, UIMgr } from '#core';
import {
    ACTIVITY,
    BsnsSerInfoMgr,
    DEPTH,
    EVT_RECRUITED,
    GetSealCost,
    GetSealPcakageId,
    GOD_SOUL_ONE_COST,
    GodMerMgr,
    ITEM,
    MainCommon,
    MsgML,
    OnebaoshiPrice,
    premiumDrawPrice,
    ui,
    WND,
    WndBase,
} from '#game';

import type { BuyOutrightSkin } from '#types';
import { TEXT } from '#texts';

/** Names a price in premium money, and takes no other. A lowered price stands beside the old one. */
export abstract class WndOutrightBase extends WndBase<BuyOutrightSkin> {
    private shownPrice = 0;

    protected abstract get price(): number;
    protected abstract buy(): void;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.curSkin?.item1.goos_icon, MainCommon.ShowItemTip);
        this.AddClickCTEvt('btnbuy', () => {
            if (!this.followPrice() && MainCommon.requireItems(ITEM.premiumMoney, this.price)) this.buy();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.every(1000, this.followPrice);
    }

    protected showPrice(skin: BuyOutrightSkin, item: number, count: number, listPrice: number): void {
        const price = (this.shownPrice = this.price);
        MainCommon.SetItemNameById(skin.item1, item, count);
        ui.SetText(skin.old_price, listPrice);
        ui.SetText(skin.price, price);
        for (const part of [skin.da_zhe, skin.old]) ui.ShowCtrl(part, price < listPrice);
    }

    /** Returns whether the price has changed since it was shown. */
    private followPrice(): boolean {
        const hasChanged = this.price !== this.shownPrice;
        if (hasChanged) this.OnUpdateUI();
        return hasChanged;
    }
}

/** Buys recruit draws or packages of gems with premium money. */
export class WndGMRecruitBuyTips extends WndOutrightBase {
    static get Ins(): WndGMRecruitBuyTips {
        return Ins(WndGMRecruitBuyTips);
    }
    static wnd = { id: WND.recruitPurchase, skin: 'BuyOutrightSkin', zVal: DEPTH.recruitPopUp, need_black: true, noEntrance: true };

    private count = 1;
    private order = 1;
    private itemType: number = ITEM.recruitTicket;

    OpenFor(count: number, order: number, itemType: number): void {
        this.count = count;
        this.order = order;
        this.itemType = itemType;
        UIMgr.Ins.OpenWindow(WND.recruitPurchase);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RECRUITED, this.SimpleClose);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        this.showPrice(skin, this.itemType, this.count, this.count * (this.isDraws ? GOD_SOUL_ONE_COST : OnebaoshiPrice));
        ui.ShowCtrl(skin.desc, this.isDiscounted);
        ui.SetStr(skin.desc, TEXT.recruitDiscountHint);
    }

    private get isDraws(): boolean {
        return this.itemType === ITEM.recruitTicket;
    }

    private get isDiscounted(): boolean {
        return this.isDraws && BsnsSerInfoMgr.Ins.IsValid(ACTIVITY.recruitDiscount);
    }

    protected get price(): number {
        return this.isDraws ? premiumDrawPrice(this.count, this.isDiscounted) : GetSealCost(this.count) || OnebaoshiPrice * this.count;
    }

    protected buy(): void {
        if (this.isDraws) GodMerMgr.Ins.recruit(this.order, this.count, 1);
        else MsgML.createByGoodItem(GetSealPcakageId(this.count), 1).send();
    }
}
