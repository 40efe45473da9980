import { Ins, Observer } from '#core';
import {
    askToPay,
    ATTR,
    EVT_RELOGIN,
    EVT_SHOP_GLOBAL_COUNTS,
    GM_PK_OPEN_LEV,
    GoodsActDiscountMgr,
    hasBagRoom,
    ITEM,
    MainCommon,
    MsgShop,
    ownAttr,
    s_card,
    s_item_type,
    s_shop,
    SerTimeMgr,
    SHOP,
    shopLockValue,
    shopOfGood,
    VQCardInfoMgr,
    VQComAttrMgr,
    VQShop,
    type s_shop_item,
    secondOfDay,
    ui,
} from '#game';
import { TEXT } from '#texts';

const BY_LEVEL: readonly number[] = [SHOP.honour, SHOP.pets, SHOP.goldenEggs];
/** The lock value of these shops is a place in a ranking: the smaller the better, and 0 for none. */
const BY_PLACE: readonly number[] = [SHOP.arena, SHOP.rankPlace];
const STATE = { available: 1, locked: 0, soldOut: -1 };

function activatesOwnedCard(good: s_shop_item): boolean {
    const card = s_card.Ins.QueryByActItem(good.idItemType);
    return !!card && !!VQCardInfoMgr.Ins.Active(card.mainType, card.id);
}

/** A god is called once, and not by a player who has him already. */
export const isCalled = (good: s_shop_item): boolean =>
    good.isSoldOut || activatesOwnedCard(good) || VQComAttrMgr.Ins.HasItem(good.idItemType);

/** All open shops, with the rules of what can be bought there. */
export class VQShopMgr {
    static get Ins(): VQShopMgr {
        return Ins(VQShopMgr);
    }

    private readonly m_mapMyShop = new Map<number, VQShop>();
    /** The shop that the goods list in progress fills. */
    private m_eTypeMsgLock = 0;
    private isLogin = false;
    /** Shops whose goods wait for the end of the login and the tables. */
    private readonly m_vecToReq = new Set<number>();
    private readonly flagCachep = new Map<number, unknown>();
    /** The two refresh times of today, in seconds. */
    private readonly globalTime = new Map<number, number[]>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.ReLoginClearData, this);
    }

    OnLoginEnd(): void {
        this.isLogin = true;
        GoodsActDiscountMgr.Ins.Init();
        for (const type of this.m_vecToReq) {
            this.fill(type);
            if (this.IsGlobalShop(type)) MsgShop.AskGlobalShop(type).send();
        }
    }

    ReLoginClearData(): void {
        for (const type of [...this.m_mapMyShop.keys()]) this.DeleteShop(type);
        this.isLogin = false;
        this.m_vecToReq.clear();
        this.flagCachep.clear();
        this.globalTime.clear();
    }

    // What the server tells

    CreateShop(type: number, start = 0, end = 0, refresh = 0, resets = 0): void {
        if (!this.m_mapMyShop.has(type)) {
            const shop = new VQShop();
            shop.Create(type);
            this.m_mapMyShop.set(type, shop);
        }
        this.RefreShop(type, start, end, refresh, resets);
        if (this.isLogin) this.fill(type);
        else this.m_vecToReq.add(type);
        if (this.IsGlobalShop(type)) MsgShop.AskGlobalShop(type).send();
    }

    /** Gets the goods of a shop that has none. */
    fill(type: number): void {
        if (!this.GetShopByType(type)?.GetShopItemAmount()) this.refresh(type);
    }

    /** Asks for the counts of a shop whose goods stand in the table, which alone knows their chains; else for the goods, too. */
    refresh(type: number): void {
        const shop = this.GetShopByType(type),
            rows = s_shop.Ins.Query(type);
        for (const good of shop?.ShopArr ?? []) good.keepsPlace = false;
        if (!rows) this.askForGoods(type);
        else if (shop) {
            if (!shop.GetShopItemAmount()) shop.InitShopByData(rows);
            MsgShop.CreateShopPrgReq(type).send();
        }
    }

    /** A list of goods doesn't say how many of them the player has bought. */
    askForGoods(type: number): void {
        MsgShop.CreateShopReq(type).send();
        MsgShop.CreateShopPrgReq(type).send();
    }

    RefreShop(type: number, start = 0, end = 0, refresh = 0, resets = 0): void {
        const shop = this.GetShopByType(type);
        shop?.SetStartTime(start);
        shop?.SetEndTime(end);
        shop?.SetRefreshTime(refresh);
        shop?.SetResetNum(resets);
    }

    DeleteShop(type: number): void {
        this.GetShopByType(type)?.ClearData();
        this.m_mapMyShop.delete(type);
    }

    LockShopForMsg(type: number): void {
        this.m_eTypeMsgLock = type;
    }
    UnLockShopForMsg(): void {
        this.m_eTypeMsgLock = 0;
    }
    GetShopTypeByMsgLock(): number {
        return this.m_eTypeMsgLock;
    }
    GetShopByMsgLock(): VQShop | undefined {
        return this.GetShopByType(this.m_eTypeMsgLock);
    }

    // Shops and goods

    GetShopByType(type: number): VQShop | undefined {
        return this.m_mapMyShop.get(type);
    }

    GetAllShops(): Map<number, VQShop> {
        return this.m_mapMyShop;
    }

    /** The goods that the player is shown. Mostly the shop's own list: sort a copy. */
    GetShopArr(type: number): s_shop_item[] {
        const goods = this.GetShopByType(type)?.ShopArr ?? [];
        if (type === SHOP.activationCards) return goods.filter(good => !activatesOwnedCard(good));
        const level = ownAttr(ATTR.level);
        return BY_LEVEL.includes(type) ? goods.filter(good => good.saleLev <= level) : goods;
    }

    GetShopLevArr(type: number, level: number): s_shop_item[] {
        return this.GetShopArr(type).filter(good => good.saleLev === level);
    }

    /** The first good of a chain that is not bought out, or its last. */
    GetNextItem(type: number, index: number): s_shop_item | undefined {
        const [first, ...later] = this.GetShopArr(type).slice(index);
        return later.reduce((good, next) => (good.hasByeNum >= good.canbyeNum && next.goodID === good.nextGoodId ? next : good), first);
    }

    GetShopCostItem(type: number): number {
        return this.GetShopArr(type)[0]?.usCellType ?? 0;
    }

    /** What the goods that have come are paid with. */
    getCostItems(type: number): Set<number> {
        return new Set(this.GetShopArr(type).flatMap(good => good.getValidBuyCost().map(cost => cost.costItem)));
    }

    /** Seconds until a shop closes. */
    getLeftTime(type: number): number {
        return this.GetShopByType(type)?.GetLeftTime() ?? 0;
    }

    IsOpen(type: number): boolean {
        return this.m_mapMyShop.has(type) && this.checkOpenLev(type);
    }

    checkOpenLev(type: number): boolean {
        return MainCommon.CheckOpen(GM_PK_OPEN_LEV[type - SHOP.godPk1 + 1] ?? 0);
    }

    // What can be bought

    GetCurLockVal(type: number, activity = 0): number {
        return shopLockValue(type, activity);
    }

    CanUnLock(good: s_shop_item | null | undefined): boolean {
        if (!good?.u8Unlock) return true;
        const value = this.GetCurLockVal(good.shopType, good.unlockRob);
        if (BY_PLACE.includes(good.shopType)) return value > 0 && value <= good.u8Unlock;
        if (good.shopType === SHOP.godKingPalace) return value > good.unlockInsTime;
        // The floor has to be passed in this shop.
        return good.shopType === SHOP.kingGodWay ? value > good.u8Unlock : value >= good.u8Unlock;
    }

    /** The first currency that the player lacks at the base price; 0 for none. */
    CheckCost(good: s_shop_item | null | undefined): number {
        return good?.getValidBuyCost().find(cost => !MainCommon.CheckItemNumEx(cost.costItem, cost.costNum))?.costItem ?? 0;
    }

    IsCanBuyItem(good: s_shop_item): boolean {
        return !good.isSoldOut && this.CanUnLock(good) && !this.CheckCost(good);
    }

    /** Counts only goods with a limit, and only their first price. */
    HasCanBuyItem(type: number): boolean {
        return !!this.GetShopByType(type)?.ShopArr.some(
            good =>
                good.limit > 0 && !good.isSoldOut && this.CanUnLock(good) && MainCommon.CheckItemNumEx(good.usCellType, good.unCellPrice),
        );
    }

    HasCanBuyItemWithMulti(type: number): boolean {
        return this.GetShopArr(type).some(good => this.IsCanBuyItem(good));
    }

    /** Available goods, then locked ones by their lock, then those sold out. */
    readonly GOODS_SORT = (a?: s_shop_item, b?: s_shop_item): number => {
        if (!a || !b) return 0;
        const leads = (good: s_shop_item) =>
            Number(good.shopType === SHOP.activationCards && good.idItemType === ITEM.firstComposeMaterial);
        const stateOf = (good: s_shop_item) => (!this.CanUnLock(good) ? STATE.locked : good.left ? STATE.available : STATE.soldOut);
        const [stateA, stateB] = [stateOf(a), stateOf(b)];
        const bothLocked = stateA === STATE.locked && stateB === STATE.locked;
        return leads(b) - leads(a) || (bothLocked ? a.u8Unlock - b.u8Unlock : stateB - stateA || a.goodID - b.goodID);
    };

    /** Goods that are left come first; one without a limit counts as sold out here. */
    readonly sortShop = (a?: s_shop_item, b?: s_shop_item): number => {
        const isLast = (good: s_shop_item) => !good.canbyeNum || (!good.left && !good.keepsPlace);
        return a && b ? Number(isLast(a)) - Number(isLast(b)) || a.goodID - b.goodID : 0;
    };

    // Buying

    /** What the player can pay in a currency, by default a good's first; premium money makes up for gift money. */
    holdingFor(good: s_shop_item, currency = good.usCellType): number {
        const held = (type: number) => VQComAttrMgr.Ins.QueryAmount(type);
        return held(currency) + (currency === ITEM.giftMoney ? held(ITEM.premiumMoney) : 0);
    }

    /** Buys one piece, or says why not. */
    SendBuy(good: s_shop_item | null | undefined, tag?: number): void {
        if (!good) return;
        const { costItem, costNum } = good.firstCostOf(),
            own = VQComAttrMgr.Ins.QueryAmount(costItem),
            order = () => {
                if (this.sendOrder(good, 1, tag)) good.keepsPlace = true;
            },
            isOffered = () => {
                const now = this.GetShopByType(good.shopType)?.GetShopItemEx(good.goodID);
                return !!now && !now.isSoldOut && now.firstCostOf().costNum === costNum;
            },
            missing = () => costNum - Math.min(own, VQComAttrMgr.Ins.QueryAmount(costItem));
        if (good.isSoldOut) ui.refuse(TEXT.purchaseLimitReached);
        else if (this.holdingFor(good, costItem) < costNum && s_item_type.Ins.Query(costItem))
            MainCommon.ItemUnEnoughTips(costItem, costNum);
        else if (costItem === ITEM.giftMoney && own < costNum)
            askToPay(() => (isOffered() ? ui.text(TEXT.askPayWithPremium, missing()) : ''), order);
        else order();
    }

    /** Sends a purchase unless the bag has no room for it. Returns whether it was sent. */
    sendOrder(good: s_shop_item, count: number, tag?: number): boolean {
        const hasRoom = !s_item_type.Ins.Query(good.idItemType)?.isEquip || hasBagRoom();
        if (!hasRoom) {
            MainCommon.BagUnenoughTips();
            return false;
        }
        return MsgShop.CreateBuyItemReq(good.shopType, good.goodID, count, tag).send();
    }

    // The global shop

    IsGlobalShop(type: number): boolean {
        return type === SHOP.global;
    }

    UpdGlobalBuy(goodId: number, bought: number, maximum: number): void {
        const good = this.GetShopByType(shopOfGood(goodId))?.GetShopItemEx(goodId);
        if (good) good.globalMaxBuyNum = maximum;
        this.UpdGlobalBuyEx(goodId, bought);
    }

    UpdGlobalBuyEx(goodId: number, bought: number): void {
        const shop = this.GetShopByType(shopOfGood(goodId));
        shop?.UpdateGlobalBuyNum(goodId, bought);
        if (shop) Observer.dispatchEvent(EVT_SHOP_GLOBAL_COUNTS);
    }

    /** Takes two times of the server's day as HHMM, in either order; 0 is its end. */
    SetGlobalTime(type: number, first: number, second: number): void {
        const { NowRel, ServerDate } = SerTimeMgr.Ins;
        const dayBegin = Math.round((NowRel - ServerDate.sinceMidnight) / 1000);
        this.globalTime.set(
            type,
            [first || 2400, second || 2400].map(time => dayBegin + secondOfDay(time)).sort((a, b) => a - b),
        );
    }

    /** The next refresh of today in seconds; 0 when none is left. */
    GetRefrehTime(type: number): number {
        return this.globalTime.get(type)?.find(time => time > SerTimeMgr.Ins.NowRelSec) ?? 0;
    }

    // Values that red dots keep by shop

    SetFlag(type: number, value: unknown): void {
        this.flagCachep.set(type, value);
    }

    GetFlag(type: number): unknown {
        return this.flagCachep.get(type);
    }
}
