/*
 * Draws the offered piece and the one worn in the same position as two panels, with markers for
 * the better and worse attributes, and a button that buys one. The good is stored before the
 * window opens, and each redraw looks up the worn piece again. New goods data therefore refreshes
 * the whole comparison. The window closes when an order goes out or a purchase is announced.
 */
import { Ins, Observer, TapMeaning, UIMgr } from '#core';
import {
    DEPTH,
    EquipMgr,
    EVT_SHOP_BOUGHT,
    EVT_SHOP_GOODS,
    GetEffectVal,
    GetEqpPosDesc,
    MainCommon,
    qualityColorOnPaper,
    showPrices,
    s_effect,
    s_equip,
    showTipCard,
    ui,
    VQShopMgr,
    WND,
    WndBase,
    type s_equip_item,
    type s_shop_item,
} from '#game';
import type { CompareSideSkin, TipsCompareSkin } from '#types';
import { TEXT } from '#texts';

/** Sets a shop's piece of equipment beside the one that is worn, and buys it. */
export class WndCompareTips extends WndBase<TipsCompareSkin> {
    static get Ins(): WndCompareTips {
        return Ins(WndCompareTips);
    }
    static wnd = { id: WND.equipmentCompare, skin: 'Tips_compareSkin', zVal: DEPTH.tip + 2, need_black: true };

    private good?: s_shop_item;

    /** Takes the arguments of the quantity window, but always buys one. */
    OpenFor(good: s_shop_item | null | undefined, _most = 1, _shopType = 0, _step = 10): void {
        // Without a good the window stays shut and the one stored before is kept.
        if (!good) return;
        this.good = good;
        UIMgr.Ins.OpenWindow(WND.equipmentCompare);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('buy', this.onBuy);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_SHOP_BOUGHT, this.SimpleClose);
        this.listen(Observer, EVT_SHOP_GOODS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, good } = this;
        if (!skin || !good) return;
        showPrices({ icon: skin.cost_item, cost: skin.cost_item_num }, good);
        TapMeaning.Ins.setSubject(skin.buy, good.firstCostOf().costNum);
        const offer = s_equip.Ins.Query(good.idItemType);
        // A good with no equipment row has its price shown but nothing to compare.
        if (!offer) return;
        const worn = EquipMgr.Ins.GetPosInfoByIndex(offer.pos_id)?.eqpSInfo;
        // An offer of 120 against 100 worn leads by 20, and 90 against 100 by -10. With nothing
        // worn, both leads are set to 1 so that each attribute counts as a gain.
        showSide(skin.unarmed, offer, worn ? [offer.attr1_num - worn.attr1_num, offer.attr2_num - worn.attr2_num] : [1, 1]);
        ui.ShowCtrl(skin.eed_G, !!worn);
        ui.ShowCtrl(skin.nothing_worn, !worn);
        // Zero leads hide the markers here, so the difference shows only on the offer's side.
        if (worn) showSide(skin.eed_G, worn, [0, 0]);
    }

    private onBuy(): void {
        const good = this.good!;
        if (!good.checkBuyCost(1, true)) return;
        // The window stays open if no order was sent.
        if (VQShopMgr.Ins.sendOrder(good, 1)) this.SimpleClose();
    }
}

/** @param leads by how much each of the two main attributes beats the other side's */
function showSide(side: CompareSideSkin, row: s_equip_item, leads: [number, number]): void {
    showTipCard(side.bg2, row.quality);
    MainCommon.SetItemByIdEff(side.icon, row.id);
    ui.SetAllTextAttr(side.equip_name, row.name, qualityColorOnPaper(row.quality));
    ui.SetText(side.equip_pos, GetEqpPosDesc(row.pos_id));
    ui.SetStr(side.equip_lev, TEXT.equipmentLevel, row.lev_req);
    const lines = [
        [side.att1, side.red1, row.attr1, row.attr1_num],
        [side.att2, side.red2, row.attr2, row.attr2_num],
    ] as const;
    lines.forEach(([label, marker, type, value], i) => {
        const name = s_effect.Ins.QueryDesc(type);
        // An attribute slot without a name leaves its label blank, and the next line hides its
        // marker too.
        ui.SetText(label, name && ui.text(TEXT.attributeAndValue, name, GetEffectVal(type, value)));
        ui.ShowCtrl(marker, !!name && !!leads[i]);
        // A lead of 0 also picks the second picture, but the marker is hidden then.
        ui.SetImg(marker, leads[i] > 0 ? 'vxbg1062_2_png' : 'vxbg1062_1_png');
    });
}
