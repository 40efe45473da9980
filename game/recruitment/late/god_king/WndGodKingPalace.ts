import { getTimer, Tween, type Group } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    CfgOpFunc,
    DEPTH,
    EVT_ITEMS,
    EVT_SHOP_GOODS,
    Flag,
    FLAG,
    GAIN,
    getGMELEDesc,
    GOD_KING_PALACE_ANI_CGF,
    GOD_KING_PALACE_OPEN_FLOOR,
    JUMP,
    MainCommon,
    MsgVX2,
    partN,
    s_card,
    s_gift,
    s_item_type,
    s_map,
    SendaiMgr,
    SHOP,
    SoulPackage,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQShopMgr,
    WND,
    WndBase,
    type s_card_item,
    type s_shop_item,
} from '#game';
import { showLargeBody } from '#late';
import type { GodKingPalaceSkin } from '#types';
import { TEXT } from '#texts';

const ELEMENTS = [101, 102, 103, 104, 105, 106, 107, 108];
/** This id + the element. */
const RULE_TEXTS = TEXT.sunKingSoulsHint - ELEMENTS[0];
const DEFAULT_SOULS_NEEDED = 30;
/** Goods locked by this activity name the map after the one that they ask for. */
const LOCK_BY_CHAPTER = 88;
const TICK_MS = 500;

/** The god kings of each element that has any on a carousel, and the good that brings their souls. */
export class WndGodKingPalace extends WndBase<GodKingPalaceSkin> {
    static get Ins(): WndGodKingPalace {
        return Ins(WndGodKingPalace);
    }
    static wnd = { id: WND.godKingPalace, skin: 'GodKingPalaceSkin', zVal: DEPTH.godKing, need_black: true };

    private tab = ELEMENTS[0];
    /** Of the two slots that take turns, the one that is at the centre or on its way there; and its card's place in the tab. */
    private slot = 0;
    private index = 0;
    /** When the carousel moves on by itself; never once the player has taken over. */
    private nextSlideAt = Infinity;

    openFor(): void {
        if (SendaiMgr.Ins.GetCurFloor(ACT_TYPE.godTrial) > GOD_KING_PALACE_OPEN_FLOOR) UIMgr.Ins.OpenWindow(WND.godKingPalace);
        else ui.refuse(TEXT.kingPalaceNeedsTrialFloor, GOD_KING_PALACE_OPEN_FLOOR);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const byHand = (act: () => void) => () => {
            act();
            this.nextSlideAt = Infinity;
        };
        for (const element of ELEMENTS) {
            const tab = partN(this.curSkin, 'bt', element);
            ui.SetBtnText(tab, getGMELEDesc(element, true));
            ui.showInLayout(tab?.parent, s_card.Ins.getCardItemByEle(element).length > 0);
        }
        this.AddRbtEvt('bt101', () => {
            this.tab = ui.GetSelectionVal(this.curSkin?.bt101);
            this.OnUpdateUI();
        });
        this.AddEvt(
            'btn_left',
            byHand(() => this.playAni(-1)),
        );
        this.AddEvt(
            'btn_right',
            byHand(() => this.playAni(1)),
        );
        this.AddEvt(
            'detail',
            byHand(() => ui.openFor(WND.cardPreview, this.cards[this.index].id)),
        );
        this.AddEvt('rule', () => ui.openFor(WND.rules, RULE_TEXTS + this.tab, RULE_TEXTS + this.tab));
        this.AddEvt('look', () => CfgOpFunc(this.good?.unlockRob === LOCK_BY_CHAPTER ? JUMP.expedition : JUMP.trialHub));
        this.AddEvt('bth_jh', () => this.good && MsgVX2.UseSoulOpenPackageReq(this.good.idItemType).send());
        this.AddClickCTEvt('btn_buy', () => this.good?.checkBuyCost(1, true) && VQShopMgr.Ins.SendBuy(this.good, GAIN.awardWindow));
        for (const cell of ['item1', 'item2'] as const) this.AddEvt(cell, e => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        VQShopMgr.Ins.fill(SHOP.godKingPalace);
        for (const element of ELEMENTS)
            this.bindDot(partN(this.curSkin, 'flag', element), FLAG.godKingPalace, () => Flag.Get(FLAG.godKingPalace, element));
        this.listenFlag(FLAG.godKingPalace, this.updItem);
        this.listen(Observer, EVT_ITEMS, this.updItem);
        this.listen(Observer, EVT_SHOP_GOODS, this.updItem);
        this.every(TICK_MS, () => getTimer() > this.nextSlideAt && this.playAni(-1));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, cards } = this;
        if (!skin) return;
        ui.SetSelectionVal(skin.bt101, this.tab);
        ui.ShowCtrl(skin.carousel, cards.length > 0);
        this.slot = this.index = 0;
        this.nextSlideAt = cards.length ? getTimer() + GOD_KING_PALACE_ANI_CGF.CD / 2 : Infinity;
        this.place(skin.slot0, 0);
        this.place(skin.slot1, GOD_KING_PALACE_ANI_CGF.offsetX);
        if (cards.length) this.setModel(skin, cards[0]);
        this.updItem();
    }

    private get cards(): s_card_item[] {
        return s_card.Ins.getCardItemByEle(this.tab);
    }

    private get good(): s_shop_item | undefined {
        return VQShopMgr.Ins.GetShopArr(SHOP.godKingPalace).find(good => s_item_type.Ins.Query(good.idItemType)?.element_type === this.tab);
    }

    private place(slot: Group, x: number): void {
        Tween.removeAll(slot);
        slot.x = x;
        slot.alpha = x ? 0 : 1;
    }

    /** @param step 1 brings the next card from the left, -1 the previous one from the right */
    private playAni(step: 1 | -1): void {
        const { curSkin: skin, cards } = this,
            { offsetX, duration, CD } = GOD_KING_PALACE_ANI_CGF;
        if (!skin || !cards.length) return;
        const [leaving, coming] = this.slot ? [skin.slot1, skin.slot0] : [skin.slot0, skin.slot1],
            slide = (slot: Group, x: number) =>
                Tween.get(slot, { override: true }).to({ x, alpha: x ? 0 : 1 }, Math.abs(x - slot.x) * duration);
        this.slot = 1 - this.slot;
        this.index = (this.index + step + cards.length) % cards.length;
        this.setModel(skin, cards[this.index]);
        this.place(coming, -step * offsetX);
        slide(coming, 0);
        slide(leaving, step * offsetX);
        this.nextSlideAt = getTimer() + CD;
    }

    private setModel(skin: GodKingPalaceSkin, card: s_card_item): void {
        showLargeBody(this.slot ? skin.body1 : skin.body0, card.id);
        ui.SetText(skin.mName, card.name);
        ui.SetText(skin.desc, card.desc);
        ui.SetText(skin.text, card.position_desc);
        ui.ShowCtrl(skin.lock_img, !VQCardInfoMgr.Ins.isActivated(card.id));
        MainCommon.SetPointByQua(skin.pet_quality, card.quality, card.subType);
        MainCommon.setPositionImg(skin.position, card.id);
    }

    private updItem(): void {
        const { curSkin: skin, good, cards } = this;
        if (!skin) return;
        const activated = cards.filter(card => VQCardInfoMgr.Ins.isActivated(card.id));
        ui.SetStr(skin.txt, TEXT.kingGodsActivated, getGMELEDesc(this.tab, true), activated.length, cards.length);
        ui.ShowCtrl(skin.offer, !!good);
        ui.ShowCtrl(skin.no_offer, !good);
        if (!good) return;
        const isOpen = VQShopMgr.Ins.CanUnLock(good),
            canBuy = VQShopMgr.Ins.IsCanBuyItem(good),
            map =
                good.unlockRob === LOCK_BY_CHAPTER
                    ? s_map.Ins.QueryName(good.unlockInsTime + 1).split('-')[0]
                    : s_map.Ins.QueryName(good.unlockInsTime),
            [needed, gift] = SoulPackage[good.idItemType] ?? [DEFAULT_SOULS_NEEDED, 0],
            souls = VQComAttrMgr.Ins.QueryAmount(good.idItemType);
        ui.ShowCtrl(skin.pow1, !isOpen);
        ui.ShowCtrl(skin.buy_group, isOpen);
        ui.SetStr(skin.limit, TEXT.kingSoulsNeedMapPassed, map);
        ui.toggleAbleShow(skin.btn_buy, canBuy);
        ui.ShowCtrl(skin.flag, canBuy);
        MainCommon.SetItemById(skin.item1, good.usCellType, good.unCellPrice);
        MainCommon.SetRangeItemById(skin.item2, good.idItemType, 1, Math.max(1, ...good.itemObj.map(it => it.unItemAmount)), true);
        // Souls call one king, whichever the carousel shows.
        MainCommon.SetItemNameFull(skin.king, s_gift.Ins.QueryImm(gift)[0]?.itemtype ?? 0);
        MainCommon.showCost(skin.use_type, skin.num, good.idItemType, needed);
        ui.SetImg(skin.element_user, MainCommon.GetItemEleImg(this.tab));
        ui.ShowCtrl(skin.jh_g, souls >= needed);
        ui.SetEnable(skin.bth_jh, souls >= needed);
    }
}
