import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    BaseItemRenderer,
    BsnsSerInfoMgr,
    DEPTH,
    EVT_ACTIVITY_INFO,
    EVT_SERVER_DAY,
    EVT_SHOP_GOODS,
    Flag,
    FLAG,
    LIGHT_PET_DAY_TIP_MOREL_CARD,
    LIGHT_PET_DOT,
    LightPetAwakeFlag,
    isLightPetOnSale,
    LightPetDayGiftMgr,
    MainCommon,
    OpenSubWnd,
    partN,
    rowLayout,
    s_card,
    s_gift,
    s_item_type,
    s_rmbpackage_lev,
    s_shop,
    SHOP,
    showGood,
    ui,
    VQAttrObserver,
    VQCardInfoMgr,
    VQShopMgr,
    VQUserCardInfoMgr,
    WND,
    WndBase,
    type BsnsSerInfoItem,
    type CardInfo,
    type s_shop_item,
} from '#game';
import { packageContents, showActivationPower, showBeast, showPetCell, wakeBeast } from '#late';
import type { CardSkin, LightPetAwakeSkin, LightPetGiftSkin, LightPetShopFrameSkin, LightPetShopSkin, LightPetShopTblSkin } from '#types';
import { TEXT } from '#texts';

/** Cost parts of the awakening and of a row of the shop. */
const COSTS = 2;

/** The light pets in their shop's order. */
export function lightPets(): { typeId: number; goodId: number }[] {
    return (s_shop.Ins.Query(SHOP.lightPets) ?? []).map(good => ({
        typeId: s_card.Ins.GetAcivateCard(good.idItemType),
        goodId: good.goodID,
    }));
}

/** The items that the goods of a shop cost. */
const currenciesOf = (shopType: number) =>
    new Set(s_shop.Ins.Query(shopType)?.flatMap(good => good.costInfo.flatMap(cost => cost.costItem || [])));
const isAwakeLit = (index: number) => LightPetAwakeFlag.Ins.getAwakeFlag(index);

/** The light pets, each awakened by one purchase. */
export class WndLightPetAwake extends WndBase<LightPetAwakeSkin> {
    static get Ins(): WndLightPetAwake {
        return Ins(WndLightPetAwake);
    }
    static wnd = { id: WND.lightPetAwakening, skin: 'LightPetAwakeSkin', zVal: DEPTH.petActivity, need_black: true };

    private _curIndex = 0;
    /** The shown pet can be awakened. */
    private isAsleep = false;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const move = (step: number) => this.updCurItem((this._curIndex + step + lightPets().length) % lightPets().length);
        this.AddEvt('btn_left', () => move(-1));
        this.AddEvt('btn_right', () => move(1));
        this.AddEvt('detail', () => {
            const card = this.getCurInfo();
            if (card) ui.openFor(WND.cardAttributes, card);
        });
        this.AddClickCTEvt('btn_buy', this.onBuy);
        this.AddEvt('shop_btn', () => UIMgr.Ins.OpenWindow(WND.lightPetShopFrame));
        this.AddEvt('day_gift_btn', () => UIMgr.Ins.OpenWindow(WND.lightPetDailyGift));
        for (let slot = 1; slot <= COSTS; slot++) this.AddEvtObj(partN(this.curSkin, 'use_type', slot), e => MainCommon.ShowItemTip(e));
        ui.InitList(this.curSkin?.list, [], LightPetAwakeIconTbl, rowLayout(8));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_SHOP_GOODS, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
        for (const item of currenciesOf(SHOP.lightPets)) this.listen(VQAttrObserver, item, this.OnUpdateUI);
        this.listenFlag(FLAG.lightPetAwake, () => this.OnUpdateUI());
        VQShopMgr.Ins.fill(SHOP.lightPets);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, _curIndex: index, good } = this,
            pets = lightPets(),
            typeId = pets[index]?.typeId;
        if (!skin || !typeId) return;
        ui.SetListData(
            skin.list,
            pets.map((pet, i): LightPetRow => ({ typeId: pet.typeId, index: i, isShown: i === index })),
        );
        ui.ShowCtrl(skin.btn_left_flag, isAwakeLit(index - 1));
        ui.ShowCtrl(skin.btn_right_flag, isAwakeLit(index + 1));
        ui.ShowCtrl(skin.day_gift_btn.flag, !!Flag.Get(FLAG.lightPetAwake, LIGHT_PET_DOT.dayGift));
        showBeast(skin.pet, typeId);
        showActivationPower(skin.pet, typeId);
        ui.ShowCtrl(skin.pet.lock, !VQCardInfoMgr.Ins.isActivated(typeId));
        const costs = good?.getValidBuyCost() ?? [],
            isOnSale = !!good && isLightPetOnSale(good);
        if (this.isAsleep && !isOnSale) wakeBeast(skin.pet);
        this.isAsleep = isOnSale;
        for (let slot = 1; slot <= COSTS; slot++) {
            const cost = isOnSale && costs[slot - 1];
            ui.showInLayout(partN(skin, 'price_', slot), !!cost);
            if (!cost) continue;
            MainCommon.SetItemById(partN(skin, 'use_type', slot), cost.costItem, cost.costNum);
            ui.SetTextByQua(partN(skin, 'name', slot), s_item_type.Ins.QueryName(cost.costItem), s_item_type.Ins.QueryQua(cost.costItem));
            MainCommon.SetItemNum(partN(skin, 'number', slot), cost.costItem, cost.costNum);
        }
        const isInBag = !VQCardInfoMgr.Ins.isActivated(typeId) && VQUserCardInfoMgr.Ins.isAtHand(typeId),
            contract = s_item_type.Ins.QueryName(s_card.Ins.QueryActiveItem(typeId));
        ui.SetText(skin.jin_du, isInBag ? ui.text(TEXT.contractInBag, contract) : '');
        ui.SetEnable(skin.btn_buy, isOnSale);
        ui.toggleAbleShow(skin.btn_buy, !isOnSale || good.checkBuyCost(), () => good?.checkBuyCost(1, true));
        ui.SetBtnText(skin.btn_buy, ui.text(isOnSale ? TEXT.awakenPet : TEXT.petAwakened));
        ui.ShowCtrl(skin.btn_buy_flag, isOnSale && good.checkBuyCost());
    }

    getCurInfo(): CardInfo | null {
        return s_card.Ins.GetCardInfo(lightPets()[this._curIndex]?.typeId ?? 0);
    }

    updCurItem(index: number, force = false): void {
        if (index === this._curIndex && !force) return;
        this._curIndex = index;
        this.isAsleep = false;
        UIEffect.DelSeqAni(this.curSkin?.pet.feet);
        this.OnUpdateUI();
    }

    private get good(): s_shop_item | undefined {
        const id = lightPets()[this._curIndex]?.goodId;
        return VQShopMgr.Ins.GetShopArr(SHOP.lightPets).find(it => it.goodID === id);
    }

    private onBuy(): void {
        if (this.good?.checkBuyCost(1, true)) VQShopMgr.Ins.SendBuy(this.good);
    }
}

interface LightPetRow {
    typeId: number;
    index: number;
    isShown: boolean;
}

class LightPetAwakeIconTbl extends BaseItemRenderer<CardSkin, LightPetRow> {
    static skin = 'CardSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => WndLightPetAwake.Ins.updCurItem(this.data.index));
    }

    override OnDataChg(): void {
        showPetCell(this.parts, this.data.typeId, this.data.isShown);
        ui.ShowCtrl(this.parts.flag, isAwakeLit(this.data.index));
    }
}

/** The daily gift, which is paid with real money and then claimed. */
export class WndLightPetDayGift extends WndBase<LightPetGiftSkin> {
    static get Ins(): WndLightPetDayGift {
        return Ins(WndLightPetDayGift);
    }
    static wnd = { id: WND.lightPetDailyGift, skin: 'LightPetGiftSkin', zVal: DEPTH.petActivityDetail, need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('buy_btn', this.onBuy);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACTIVITY_INFO, this.OnUpdateUI);
        this.listen(Observer, EVT_SERVER_DAY, this.fetch);
        this.fetch();
        LightPetAwakeFlag.Ins.setVisited();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const gifts = LightPetDayGiftMgr.Ins;
        gifts.SetAtype();
        const { curSkin: skin, step } = this,
            giftId = gifts.ActInfo?.giftId ?? 0,
            left = gifts.getRemainNum();
        if (!skin) return;
        ui.ShowCtrl(skin.buy_g, left > 0);
        ui.ShowCtrl(skin.got, !!step && !left);
        if (!step) return;
        const price = s_rmbpackage_lev.Ins.Query(step.maxPrg1)?.rmb_by_yuan ?? 0,
            isOnSale = !step.canGet && !step.hasGet;
        MainCommon.ShowGift(packageContents(isOnSale ? step.maxPrg1 : 0, s_gift.Ins.QueryImm(giftId)), 0, 'item', skin, false, true);
        showBeast(skin.pet, s_card.Ins.GetAcivateCard(LIGHT_PET_DAY_TIP_MOREL_CARD[giftId] ?? 0));
        ui.SetStr(skin.buy_num, TEXT.lightPetPurchaseLimit, gifts.getMaxBuyNum() - left, gifts.getMaxBuyNum());
        ui.SetBtnText(skin.buy_btn, step.canGet ? ui.text(TEXT.claimLightPetGift) : ui.text(TEXT.buyForDollars, price));
        ui.ShowCtrl(skin.buy_flag, BsnsSerInfoMgr.Ins.IsCanGet(gifts.actType));
    }

    private get step(): BsnsSerInfoItem | undefined {
        return BsnsSerInfoMgr.Ins.GetFirstGetItem(LightPetDayGiftMgr.Ins.actType);
    }

    private fetch(): void {
        for (const type of LightPetDayGiftMgr.Ins.getCurActs()) BsnsSerInfoMgr.Ins.CheckInit(type);
    }

    private onBuy(): void {
        const { step } = this;
        if (step?.canGet) LightPetDayGiftMgr.Ins.getReward(step);
        else if (step) LightPetDayGiftMgr.Ins.addRmb(step.maxPrg1);
    }
}

export class WndLightPetShopFrame extends WndBase<LightPetShopFrameSkin> {
    static get Ins(): WndLightPetShopFrame {
        return Ins(WndLightPetShopFrame);
    }
    static wnd = { id: WND.lightPetShopFrame, skin: 'LightPetShopFrameSkin', zVal: DEPTH.petActivityDetail, need_black: true };

    override OnInit(): void {
        super.OnInit();
        OpenSubWnd(WND.lightPetShop, this.curSkin);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.closeAllSubWnds();
    }
}

/** Exchanges items for what the light pets cost. */
export class WndLightPetShop extends WndBase<LightPetShopSkin> {
    static get Ins(): WndLightPetShop {
        return Ins(WndLightPetShop);
    }
    static wnd = { id: WND.lightPetShop, skin: 'LightPetShopSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.reward_list, [], WndLightPetShopTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_SHOP_GOODS, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
        for (const item of currenciesOf(SHOP.lightPetExchange)) this.listen(VQAttrObserver, item, this.OnUpdateUI);
        VQShopMgr.Ins.refresh(SHOP.lightPetExchange);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.reward_list, VQShopMgr.Ins.GetShopArr(SHOP.lightPetExchange).toSorted(VQShopMgr.Ins.sortShop));
    }
}

class WndLightPetShopTbl extends BaseItemRenderer<LightPetShopTblSkin, s_shop_item> {
    static skin = 'LightPetShopTblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.onekey, () => this.data.checkBuyCost(1, true) && VQShopMgr.Ins.SendBuy(this.data));
        this.AddEvt('item', e => MainCommon.ShowItemTip(e));
    }

    override OnDataChg(): void {
        const { parts, data: good } = this,
            costs = good.getValidBuyCost().map(cost => ({ itemtype: cost.costItem, item_data: cost.costNum }));
        showGood({ item: parts.item, item_name: parts.item_name, limit: parts.limit }, good);
        MainCommon.ShowGift(costs, 0, 'cost', parts);
        ui.SetEnable(parts.onekey, !good.isSoldOut);
        ui.SetBtnText(parts.onekey, ui.text(good.isSoldOut ? TEXT.exchangedOut : TEXT.exchange));
        ui.ShowCtrl(parts.onekey_flag, !good.isSoldOut && good.checkBuyCost());
    }
}
