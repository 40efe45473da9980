import { Ins, UIMgr } from '#core';
import { DEPTH, ITEM, MainCommon, MsgShop, ui, VQComAttrMgr, WND, WndBase, type s_item_type_item } from '#game';
import { showOutrightPrice } from '#late';
import type { BuyOutrightSkin } from '#types';

/** Offers to pay what a call's cost lacks in premium money. */
export class WndGodCallTips extends WndBase<BuyOutrightSkin> {
    static get Ins(): WndGodCallTips {
        return Ins(WndGodCallTips);
    }
    static wnd = { id: WND.callCostShort, skin: 'BuyOutrightSkin', zVal: DEPTH.recruitPopUp, need_black: true };

    private item!: s_item_type_item;
    private needNum = 0;
    private shopType = 0;
    private goodId = 0;
    private discount = 1;

    OpenFor(item: s_item_type_item, needNum: number, shopType: number, goodId: number, discount = 1): void {
        Object.assign(this, { item, needNum, shopType, goodId, discount });
        UIMgr.Ins.OpenWindow(WND.callCostShort);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btnbuy', () => {
            if (!MainCommon.CheckItemNum(ITEM.premiumMoney, this.price, true)) return;
            MsgShop.CreateBuyItemReq(this.shopType, this.goodId, 1).send();
            this.SimpleClose();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin || !this.item) return;
        showOutrightPrice(skin, this.item.id, this.needNum, this.listPrice, this.price);
        ui.ShowCtrl(skin.desc, this.discount < 1);
        ui.SetStr(skin.desc, 77120008, this.missing);
    }

    private get missing(): number {
        return Math.max(0, this.needNum - VQComAttrMgr.Ins.QueryAmount(this.item.id));
    }

    private get listPrice(): number {
        return this.missing * this.item.emoney_price;
    }

    private get price(): number {
        return Math.round(this.listPrice * this.discount);
    }
}
