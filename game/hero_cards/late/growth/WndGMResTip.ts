import { Ins, Observer } from '#core';
import {
    CARD_ATTR,
    DEPTH,
    EVT_CARD_REBORN,
    GM_UP_COST_ITEM1,
    GM_UP_EXP1,
    MainCommon,
    MsgVX2,
    s_card,
    s_card_rebirth,
    s_card_soul_cost_new,
    s_rank_cost,
    showCardStage,
    ui,
    UIFlyWndMgr,
    VQAttrObserver,
    WND,
    WndConfirm,
    YES_NO,
    type CardInfo,
} from '#game';
import { WndCardPopup } from '#late';
import type { GodRebirthSkin } from '#types';
import { TEXT } from '#texts';

/** Rebirth of a god mercenary: what comes back, and the price. */
export class WndGMResTip extends WndCardPopup<GodRebirthSkin> {
    static get Ins(): WndGMResTip {
        return Ins(WndGMResTip);
    }
    static wnd = { id: WND.godMercenaryRebirth, skin: 'GodRebirthSkin', zVal: DEPTH.cardPage, need_black: true };

    /** The card's rank when the last rebirth was asked for. */
    ReLev = 0;

    OpenFor(card: CardInfo | null | undefined): void {
        this.open(card);
    }

    private get price() {
        return s_card_rebirth.Ins.QueryBycardType(this.cardInfo?.TypeID ?? 0);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('go', this.onReBirth);
        for (const name of ['item1', 'item2'] as const) this.AddEvt(name, MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_REBORN, this.onCardRebirthSuccess);
        this.listen(VQAttrObserver, this.price?.costType ?? 0, this.OnUpdateUI);
    }

    protected show(skin: GodRebirthSkin, card: CardInfo): void {
        const { price } = this,
            exp = card.GetAttr(CARD_ATTR.rankSteps) + (s_rank_cost.Ins.getReBirthCost(card.mainType, card.rank) ?? 0);
        showCardStage(skin.stand, card);
        MainCommon.SetItemById(skin.item1, GM_UP_COST_ITEM1);
        ui.SetText(skin.num1, Math.ceil(exp / GM_UP_EXP1));
        MainCommon.SetItemById(skin.item2, s_card.Ins.GetBreakCostType(card.TypeID));
        const pieces = s_card_soul_cost_new.Ins.getRebirthCost(card.TypeID, card.soulLevel);
        ui.SetText(skin.num2, pieces);
        ui.toggleAbleShow(skin.go, exp + pieces > 0, TEXT.rebirthGivesNothing);
        if (price) MainCommon.showCost(skin.cost_item, skin.neednum, price.costType, price.costNum);
    }

    private onReBirth(): void {
        const { price, cardInfo: card } = this;
        if (!card?.ID || !price || !MainCommon.requireItems(price.costType, price.costNum)) return;
        WndConfirm.Ins.openFor(ui.text(TEXT.askGodRebirth), YES_NO, this, () => {
            this.ReLev = card.rank;
            MsgVX2.CardRebirthReq(card.ID).send();
        });
    }

    private onCardRebirthSuccess(): void {
        if (this.ReLev === 1) UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.rebirthDone);
        this.SimpleClose();
    }
}
