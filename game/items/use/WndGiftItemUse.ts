import { Ins, Observer, UIMgr } from '#core';
import { DEPTH, EVT_ITEM_USED, MainCommon, MsgCard2, s_gift, s_item_type, s_item_use_cost, ui, WND, WndBase } from '#game';
import type { GiftItemUseSkin } from '#types';
import { TEXT } from '#texts';

/** Shows what a package holds and what opening it costs, and opens one. */
export class WndGiftItemUse extends WndBase<GiftItemUseSkin> {
    static get Ins(): WndGiftItemUse {
        return Ins(WndGiftItemUse);
    }
    static wnd = { id: WND.paidGiftUse, skin: 'Gift_item_useSkin', zVal: DEPTH.tip + 2, need_black: true };

    private itemType = 0;

    openFor(type: number): boolean {
        this.itemType = type;
        UIMgr.Ins.OpenWindow(WND.paidGiftUse);
        return true;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('btnbuy', this.onBuy);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEM_USED, this.SimpleClose);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            row = s_item_use_cost.Ins.Query(this.itemType);
        if (!skin || !row) return;
        skin.frame.title = s_item_type.Ins.QueryName(this.itemType);
        ui.showInLayout(skin.prices, !row.isFree);
        ui.showInLayout(skin.former, row.originalPrice > row.costItemNumber);
        ui.SetText(skin.old_price, row.originalPrice);
        ui.SetText(skin.price, row.costItemNumber);
        for (const icon of [skin.cost_item_img1, skin.cost_item_img2]) MainCommon.SetItemImage(icon, row.costItemType);
        const gift = s_gift.Ins.QueryImm(row.pkgID),
            isDrawn = gift.some(it => it.item_group);
        ui.showInLayout(skin.gains, !isDrawn);
        ui.showInLayout(skin.draws, isDrawn);
        MainCommon.ShowGiftAuto(gift, skin, 'item');
    }

    private onBuy(): void {
        const row = s_item_use_cost.Ins.Query(this.itemType);
        if (!row) return;
        if (!row.meetLevelCondition) return void ui.refuse(TEXT.itemNeedsLevel, row.needLevel);
        if (row.isFree || MainCommon.requireItems(row.costItemType, row.costItemNumber))
            MsgCard2.CreateUSEITEM_REQ(this.itemType, 1).send();
    }
}
