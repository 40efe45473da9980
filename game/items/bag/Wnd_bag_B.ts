import { Ins } from '#core';
import {
    ATTR,
    BAG_BUY_MAX,
    bagCellPrice,
    CELLS_PER_PURCHASE,
    CountStepper,
    ITEM,
    MainCommon,
    MsgML,
    ownAttr,
    ui,
    VQAttrObserver,
    WND,
    WndBase,
} from '#game';
import type { BagBSkin } from '#types';
import { TEXT } from '#texts';

/** Buys equipment cells for premium money. */
export class Wnd_bag_B extends WndBase<BagBSkin> {
    static get Ins(): Wnd_bag_B {
        return Ins(Wnd_bag_B);
    }
    static wnd = { id: WND.bagExpansion, skin: 'Bag_BSkin', need_black: true };

    private readonly purchases = new CountStepper({ most: () => BAG_BUY_MAX - this.bought, onChange: () => this.OnUpdateUI() });

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.purchases.attach({ sub1: this.curSkin?.sub, add1: this.curSkin?.add });
        this.AddEvt('buy', this.onBuy);
    }

    override OnInit(): void {
        super.OnInit();
        for (const attr of [ITEM.premiumMoney, ATTR.bagPurchases, ATTR.bagCapacity]) this.listen(VQAttrObserver, attr, this.OnUpdateUI);
        this.purchases.set(1);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            cells = CELLS_PER_PURCHASE * this.BuyTime,
            capacity = ownAttr(ATTR.bagCapacity);
        ui.SetText(skin?.buy_num, cells);
        ui.SetText(skin?.now, capacity);
        ui.SetText(skin?.after, capacity + cells);
        ui.SetImgEx(skin?.cost, ITEM.premiumMoney);
        ui.SetTextByFlag(skin?.cost_num, this.neednum, this.canPay);
        ui.toggleAbleShow(skin?.buy, this.bought < BAG_BUY_MAX, TEXT.bagFullyExtended);
    }

    private get BuyTime(): number {
        return this.purchases.count;
    }

    private get bought(): number {
        return ownAttr(ATTR.bagPurchases);
    }

    private get neednum(): number {
        return bagCellPrice(this.bought, this.BuyTime);
    }

    private get canPay(): boolean {
        return MainCommon.CheckItemNumEx(ITEM.premiumMoney, this.neednum);
    }

    private onBuy(): void {
        if (!this.canPay) return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, this.neednum);
        if (MsgML.Creat_BUY_EQUIP(this.BuyTime).send()) this.SimpleClose();
    }
}
