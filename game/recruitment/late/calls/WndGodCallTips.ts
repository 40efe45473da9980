import { Ins, UIMgr } from '#core';
import { DEPTH, MsgShop, ui, VQComAttrMgr, WND, type s_item_type_item } from '#game';
import { callPriceFactor, WndOutrightBase } from '#late';
import { TEXT } from '#texts';

/** Offers to pay what a call's cost lacks in premium money. */
export class WndGodCallTips extends WndOutrightBase {
    static get Ins(): WndGodCallTips {
        return Ins(WndGodCallTips);
    }
    static wnd = { id: WND.callCostShort, skin: 'BuyOutrightSkin', zVal: DEPTH.recruitPopUp, need_black: true };

    private item!: s_item_type_item;
    private needNum = 0;
    private shopType = 0;
    private goodId = 0;

    OpenFor(item: s_item_type_item, needNum: number, shopType: number, goodId: number): void {
        this.item = item;
        this.needNum = needNum;
        this.shopType = shopType;
        this.goodId = goodId;
        UIMgr.Ins.OpenWindow(WND.callCostShort);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin || !this.item) return;
        this.showPrice(skin, this.item.id, this.needNum, this.listPrice);
        ui.SetStr(skin.desc, TEXT.summonItemsMissing, this.missing);
    }

    private get missing(): number {
        return Math.max(0, this.needNum - VQComAttrMgr.Ins.QueryAmount(this.item.id));
    }

    private get listPrice(): number {
        return this.missing * this.item.emoney_price;
    }

    protected get price(): number {
        return Math.round(this.listPrice * callPriceFactor());
    }

    protected buy(): void {
        if (MsgShop.CreateBuyItemReq(this.shopType, this.goodId, 1).send()) this.SimpleClose();
    }
}
