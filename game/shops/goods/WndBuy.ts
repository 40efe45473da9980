import type { TouchEvent } from '#engine';
import { Ins, Observer, TapMeaning, UIMgr } from '#core';
import {
    ACT_TYPE,
    askToPay,
    ATTR,
    CARD_KIND,
    DEPTH,
    EVT_SHOP_GLOBAL_COUNTS,
    EVT_SHOP_GOODS,
    ITEM,
    MainCommon,
    mostToBuy,
    s_card,
    s_item_type,
    SHOP,
    showPrices,
    spareCountOf,
    titleWithLevel,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    VQComAttrMgr,
    VQShopMgr,
    WND,
    WndBase,
    type s_shop_item,
} from '#game';
import type { BuyQuantitySkin } from '#types';
import { TEXT } from '#texts';

const MOST_IN_ORDER = 9999;

/** What so many purchases give and cost. */
const offerOf = (good: s_shop_item, count: number) => JSON.stringify([good.itemObj, count, good.costsOf(count)]);

/** Asks how many of a good to buy. */
export class WndBuy extends WndBase<BuyQuantitySkin> {
    static get Ins(): WndBuy {
        return Ins(WndBuy);
    }
    static wnd = { id: WND.buyQuantity, skin: 'BuyQuantitySkin', zVal: DEPTH.purchase, need_black: true };

    private shopItem?: s_shop_item;
    /** 0 for no limit. */
    private canBuyNum = MOST_IN_ORDER;
    private shopType = 0;
    private perDTVal = 10;
    private buyNum = 1;
    /** The offer as the window shows it. */
    private offer = '';

    /** @param canBuyNum the most that may be chosen, 0 for any number @param step of the large buttons */
    OpenWindow(good: s_shop_item | null | undefined, canBuyNum: number, shopType: number, step = 10): void {
        if (!good) return;
        this.shopItem = good;
        this.canBuyNum = canBuyNum;
        this.shopType = shopType;
        this.perDTVal = step;
        UIMgr.Ins.OpenWindow(WND.buyQuantity);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('sub', () => this.decrease(1));
        this.AddEvt('sub10', () => this.decrease(this.perDTVal));
        this.AddEvt('add', () => this.increase(1));
        this.AddEvt('add10', () => this.increase(this.perDTVal));
        this.AddClickCTEvt('buy', this.onBuy);
        this.AddEvt('item', (e: TouchEvent) => MainCommon.ShowItemTip(e));
        this.AddEvt('preview', this.onPreview);
    }

    override OnInit(): void {
        super.OnInit();
        this.buyNum = 1;
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.vipLevel, this.followShop);
        this.listen(Observer, EVT_SHOP_GOODS, e => e.data === this.shopItem?.shopType && this.followShop());
        this.listen(Observer, EVT_SHOP_GLOBAL_COUNTS, this.followShop);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            good = this.shopItem;
        if (!skin || !good) return;
        const item = s_item_type.Ins.Query(good.idItemType),
            isPortrait = good.idItemType === ITEM.card && s_card.Ins.getHeroType(good.unItemAmount) === CARD_KIND.face,
            isUnlocked = this.canBuy(good) && MainCommon.CheckOpen(good.saleLev);
        MainCommon.SetItemByIdEff(skin.item, good.idItemType, good.unItemAmount);
        ui.SetTextByQua(skin.goods_name, titleWithLevel(good), good.quality);
        ui.SetTextFlow(skin.desc, isPortrait ? ui.text(TEXT.portraitForSale) : !item || item.desc === '0' ? '' : item.desc);
        ui.ShowCtrl(skin.have_g, good.idItemType !== MainCommon.CARD_ITEM);
        ui.SetText(skin.have_num, MainCommon.MoneyFormate(spareCountOf(good.idItemType)));
        ui.ShowCtrl(skin.preview, s_card.Ins.IsSkinCard(good.idItemType));
        ui.SetBtnText(skin.sub10, `-${this.perDTVal}`);
        ui.SetBtnText(skin.add10, `+${this.perDTVal}`);
        ui.SetText(skin.most, this.canBuyNum ? ui.text(TEXT.mostToBuy, this.canBuyNum) : '');
        ui.SetBtnText(skin.buy, ui.text(isUnlocked ? TEXT.buy : TEXT.notUnlockedYet));
        ui.toggleAbleShow(skin.buy, isUnlocked);
        TapMeaning.Ins.setSubject(skin.buy, offerOf(good, 1));
        this.setCount(this.buyNum);
    }

    /** The good as its shop sells it now; it may be gone, or cost something else than is shown. */
    private get current(): s_shop_item | undefined {
        const good = this.shopItem;
        return good && VQShopMgr.Ins.GetShopByType(good.shopType)?.GetShopItemEx(good.goodID);
    }

    /** Midnight, resets, activities and other buyers change the goods of a shop, their prices and limits. */
    private followShop(): void {
        const good = this.current,
            shown = this.offer,
            isLeft = !!good?.left && !good.isSoldOutOnServer;
        if (isLeft) {
            this.shopItem = good;
            this.canBuyNum = mostToBuy(good);
            this.buyNum = Math.min(this.buyNum, this.limit);
            this.OnUpdateUI();
        } else this.SimpleClose();
        if (!isLeft || this.offer !== shown) ui.refuse(TEXT.offerChanged);
    }

    private setCount(count: number): void {
        const skin = this.curSkin;
        this.buyNum = count;
        if (!skin || !this.shopItem) return;
        this.offer = offerOf(this.shopItem, count);
        ui.SetText(skin.buy_num, count);
        for (const part of ['sub', 'sub10'] as const) ui.toggleAbleShow(skin[part], count > 1, TEXT.buyAtLeastOne);
        for (const part of ['add', 'add10'] as const) ui.toggleAbleShow(skin[part], count < this.limit, TEXT.purchaseLimitReached);
        showPrices(
            { icon: skin.icon, cost: skin.cost_num, second: skin.second, icon2: skin.icon2, cost2: skin.cost2 },
            this.shopItem,
            count,
        );
    }

    private get limit(): number {
        return this.canBuyNum || MOST_IN_ORDER;
    }

    /** In this shop the quantity can't grow beyond what the player can pay. */
    private get isBoundByPurse(): boolean {
        return this.shopType === SHOP.seniorTeam;
    }

    private canBuy(good: s_shop_item): boolean {
        if (this.shopType !== SHOP.equipmentCopy) return VQShopMgr.Ins.CanUnLock(good);
        return VQActivityMapMgr.Ins.CalcActDataBattleTimes(ACT_TYPE.equipmentCopy) >= good.u8Unlock;
    }

    private decrease(step: number): void {
        this.setCount(Math.max(1, this.buyNum - step));
    }

    private increase(step: number): void {
        let count = this.buyNum;
        while (count < this.buyNum + step && this.allows(count + 1)) count++;
        this.setCount(count);
    }

    /** Whether a quantity may be chosen; if the purse doesn't allow it, says so. */
    private allows(count: number): boolean {
        const good = this.shopItem;
        if (!good || count > this.limit) return false;
        const { costItem, costNum } = good.firstCostOf(count);
        if (!this.isBoundByPurse || costItem === ITEM.premiumMoney || costItem === ITEM.money) return true;
        const canPay = VQShopMgr.Ins.holdingFor(good, costItem) >= costNum;
        if (!canPay) MainCommon.ItemUnEnoughTips(costItem, costNum);
        return canPay;
    }

    private onBuy(): void {
        const good = this.shopItem,
            count = this.buyNum;
        if (!good) return;
        if (!this.canBuy(good)) return void ui.refuse(TEXT.notUnlockedYet);
        if (!MainCommon.requireLevel(good.saleLev, ui.text(TEXT.unlocksAtLevel, good.saleLev))) return;
        const { costItem: currency, costNum: total } = good.firstCostOf(count),
            own = VQComAttrMgr.Ins.QueryAmount(currency),
            holding = this.isBoundByPurse ? VQShopMgr.Ins.holdingFor(good, currency) : own,
            send = () => VQShopMgr.Ins.sendOrder(good, count) && this.SimpleClose();
        if (holding < total && s_item_type.Ins.Query(currency)) {
            MainCommon.ItemUnEnoughTips(currency, total);
            if (currency === ITEM.soulCoin) this.SimpleClose();
        } else if (currency === ITEM.giftMoney && own < total) {
            const { offer } = this,
                isOffered = () => !!this.current && offerOf(this.current, count) === offer,
                missing = () => total - Math.min(own, VQComAttrMgr.Ins.QueryAmount(currency));
            askToPay(() => (isOffered() ? ui.text(TEXT.askPayWithPremium, missing()) : ''), send);
        } else if (good.checkBuyCost(count, true)) send();
    }

    private onPreview(): void {
        const item = this.shopItem?.idItemType ?? 0;
        if (!s_card.Ins.isOpen(s_card.Ins.GetAcivateType(item), true)) return;
        MainCommon.JumpSkin(item);
        this.SimpleClose();
    }
}
