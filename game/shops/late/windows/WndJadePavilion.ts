import { HorizontalLayout, type TouchEvent } from '#engine';
import { Ins, Observer } from '#core';
import { ACTIVITY, BaseItemRenderer, checkBagRoom, clockText, EVT_JADE_OFFER, MainCommon, s_gift, ui, WND, WndBase } from '#game';
import { MsgVX2, SHOP_TICK_MS, VQJadePavilionMgr } from '#late';
import type { ItemNameSkin, JadePavilionSkin } from '#types';
import { TEXT } from '#texts';

function currentOffer() {
    const record = VQJadePavilionMgr.Ins.GetRecData(ACTIVITY.jadePavilion),
        offer = VQJadePavilionMgr.Ins.GetItemData(ACTIVITY.jadePavilion);
    return record && offer && { record, offer };
}

/** A page of the welfare hall: one gift at a reduced price, a few times. */
export class WndJadePavilion extends WndBase<JadePavilionSkin> {
    static get Ins(): WndJadePavilion {
        return Ins(WndJadePavilion);
    }
    static wnd = { id: WND.jadePavilion, skin: 'JadePavilionSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('buy', this.onBuy);
        ui.InitList(this.curSkin?.list, [], ItemTbl, Object.assign(new HorizontalLayout(), { gap: 10, horizontalAlign: 'center' }));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_JADE_OFFER, this.OnUpdateUI);
        this.every(SHOP_TICK_MS, this.showTime);
        MsgVX2.AskJadePavilion(ACTIVITY.jadePavilion).send();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            current = currentOffer();
        if (!skin || !current) return;
        const { record, offer } = current,
            left = Math.max(0, offer.effectiveTimes - record.awardTimes);
        ui.SetListData(skin.list, [...s_gift.Ins.QueryImm(offer.giftId)]);
        ui.SetImgEx(skin.icon, offer.itemId);
        ui.SetText(skin.cost_num, offer.o_price);
        ui.SetText(skin.dis_cost_num, offer.p_price);
        ui.SetText(skin.last_num, left);
        ui.ShowCtrl(skin.buy, left > 0);
        ui.ShowCtrl(skin.sellout, !left);
        this.showTime();
    }

    private showTime(): void {
        const left = VQJadePavilionMgr.Ins.LeftTime(ACTIVITY.jadePavilion);
        ui.ShowCtrl(this.curSkin?.time_g, left > 0);
        ui.SetText(this.curSkin?.last_time, clockText(left));
    }

    private onBuy(): void {
        const current = currentOffer();
        if (!current) return void ui.refuse(TEXT.noPackageForSale);
        const { record, offer } = current;
        if (record.playTimes >= offer.effectiveTimes) ui.refuse(TEXT.purchaseLimitReached);
        else if (MainCommon.requireItems(offer.itemId, offer.p_price) && checkBagRoom())
            MsgVX2.AskGetJadePavilion(ACTIVITY.jadePavilion).send();
    }
}

class ItemTbl extends BaseItemRenderer<ItemNameSkin, { itemtype: number; item_data: number }> {
    static skin = 'Item_nameSkin';

    override OnCreateTbl(): void {
        this.AddEvt('goos_icon', (e: TouchEvent) => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        MainCommon.SetItemNameById(this.parts, this.data.itemtype, this.data.item_data, { effect: true });
    }
}
