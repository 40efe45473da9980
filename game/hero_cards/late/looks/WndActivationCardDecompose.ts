import { Ins, Observer, UIMgr } from '#core';
import {
    ARTIFACT_SHOP_TAB,
    BaseItemRenderer,
    CARD_KIND,
    DEPTH,
    EVT_ITEMS,
    MainCommon,
    maxSoulLevel,
    MsgQOLM,
    s_card,
    SENDAI_OPN_LEV,
    s_item_type,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
    WndBase,
    type s_card_item,
} from '#game';
import type { CardSplitSkin, CardSplitTblSkin } from '#types';
import { TEXT } from '#texts';

/** How the request names this way of splitting. */
const SPLIT_CARDS = 5;

/** Splits the activation items that their cards no longer need. */
export class WndActivationCardDecompose extends WndBase<CardSplitSkin> {
    static get Ins(): WndActivationCardDecompose {
        return Ins(WndActivationCardDecompose);
    }
    static wnd = { id: WND.activationItemSplit, skin: 'CardSplitSkin', zVal: DEPTH.splitting, need_black: true };

    private heroType: number = CARD_KIND.godMercenary;

    openFor(cardType: number): void {
        const kind = s_card.Ins.getHeroType(cardType);
        if (!kind) return;
        this.openForHeroType(kind);
        UIMgr.Ins.OpenWindow(WND.activationItemSplit);
    }

    openForHeroType(mainType: number): void {
        this.heroType = mainType;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ActivationCardDecomposeTpl);
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.splitCardsRulesTitle, TEXT.splitCardsRules));
        this.AddEvt('shop', () => {
            this.SimpleClose();
            ui.openFor(WND.artifactShop, ARTIFACT_SHOP_TAB.chips);
        });
        this.AddEvt('bt_hbsd', () => {
            this.SimpleClose();
            ui.openFor(WND.godMercenaryShop);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEMS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const items = VQCardInfoMgr.Ins.getActivationCardDecompose(this.heroType);
        ui.SetListData(this.curSkin?.list, items);
        ui.ShowCtrl(this.curSkin?.tips, !items.length);
        ui.toggleAbleShow(this.curSkin?.bt_hbsd, MainCommon.CheckOpen(SENDAI_OPN_LEV), () => ui.openFor(WND.godMercenaryShop));
    }
}

function splitNote(type: s_card_item): string {
    const card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(type.id);
    if (!card) return ui.text(TEXT.inactiveCardNotSplit);
    if (card.soulLevel >= maxSoulLevel(card)) return ui.text(TEXT.starsFullSplitAll);
    const kept = VQCardInfoMgr.Ins.itemsForNextStar(card);
    return kept ? ui.text(TEXT.keepCardsForNextStar, kept) : ui.text(TEXT.starsNeedNoCards);
}

class ActivationCardDecomposeTpl extends BaseItemRenderer<CardSplitTblSkin, number> {
    static skin = 'CardSplitTblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('item', MainCommon.ShowItemTip);
        ui.AddClickCTEvt(this.parts.decompose, this.onDecompose, this);
    }

    override OnDataChg(): void {
        const { parts, data: item } = this,
            type = s_card.Ins.QueryByActItem(item);
        if (!type) return;
        ui.SetText(parts.tip, splitNote(type));
        MainCommon.SetItemById(parts.item, item);
        ui.SetText(parts.num, `x${VQComAttrMgr.Ins.QueryAmount(item)}`);
        ui.SetText(parts.itemname, s_item_type.Ins.QueryName(item));
        ui.toggleAbleShow(parts.decompose, VQCardInfoMgr.Ins.canDecompose(item));
    }

    private onDecompose(): void {
        const [stack] = VQComAttrMgr.Ins.GetItemTypeArr(this.data);
        if (stack && VQCardInfoMgr.Ins.canDecompose(this.data, true))
            MsgQOLM.DecomposeItemsReq(SPLIT_CARDS, [{ id: stack.ID, num: 1 }]).send();
    }
}
