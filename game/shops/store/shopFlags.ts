import { Ins } from '#core';
import {
    BsnsSerInfoMgr,
    ATTR,
    CONVERT,
    EVT_ACTIVITY_MAPS,
    EVT_SERVER_TICK,
    EVT_SERVER_WAR,
    EVT_SHOP_BOUGHT,
    EVT_SHOP_GOODS,
    EVT_SHOPS,
    FLAG,
    FlagBase,
    FREE_KIND,
    GOAL,
    IS_KFZ_OPENED,
    isConversionFree,
    MainCommon,
    OPEN_LEV_SERVER_WAR,
    s_achieve,
    s_sys_open_limit,
    SHOP,
    shopResetsLeft,
    SYSTEM,
    VQFreeBuyMgr,
    VQShopMgr,
    WND,
    type FlagTriggers,
} from '#game';

/** The artifact shop has something for free. It also knows which shops were opened in this page. */
export class ShopFlag extends FlagBase {
    static get Ins(): ShopFlag {
        return Ins(ShopFlag);
    }

    override flagID = FLAG.shop;

    private readonly clickCache = new Set<number>();

    protected override forgetRole(): void {
        this.clickCache.clear();
    }

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ATTR.vipLevel, ATTR.soulCoinExchanges], events: [EVT_SHOPS], achievements: [GOAL.artifactPrivilege] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!s_sys_open_limit.Ins.checkOpen(SYSTEM.artifactShop)) return;
        this.Set(shopResetsLeft(SHOP.artifacts) > 0 || isConversionFree(CONVERT.soulCoins), SHOP.artifacts);
    }

    GetClickCache(shopType: number): boolean {
        return this.clickCache.has(shopType);
    }

    setClickFlag(shopType: number): void {
        if (this.GetClickCache(shopType)) return;
        this.clickCache.add(shopType);
        this.Notify();
    }
}

/** A good of the guild's exchange can be taken; the key is its shop type. */
export class ShopGetFlag extends FlagBase {
    static get Ins(): ShopGetFlag {
        return Ins(ShopGetFlag);
    }

    override flagID = FLAG.shopGet;

    protected override triggers(): FlagTriggers {
        return { achievements: [110061, 110062, 110063] };
    }

    override UpdateOp(): void {
        const shops = VQShopMgr.Ins,
            goods = shops.GetShopArr(SHOP.guildExchange);
        this.Set(
            goods.some(good => !good.isSoldOut && !shops.CheckCost(good) && !s_achieve.Ins.isDoneGuidePurchase(good.idItemType)),
            SHOP.guildExchange,
        );
    }

    /** The shop's goods have come or changed. */
    NotifyByType(shopType: number): void {
        this.watch({ attrs: VQShopMgr.Ins.getCostItems(shopType) });
        this.Notify();
    }
}

/** The server war's shop has a good that can be bought. */
export class SWShopFlag extends FlagBase {
    static get Ins(): SWShopFlag {
        return Ins(SWShopFlag);
    }

    override flagID = FLAG.swShop;

    private flag = true;

    protected override forgetRole(): void {
        this.flag = true;
    }

    /** Whether the goods of the fights' shop are still new. */
    set Flag(isNew: boolean) {
        this.flag = isNew;
        this.Notify();
    }

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_SERVER_WAR, EVT_SHOP_GOODS, EVT_SHOP_BOUGHT] };
    }

    override UpdateOp(): void {
        const shops = VQShopMgr.Ins,
            isOpen = MainCommon.CheckOpen(OPEN_LEV_SERVER_WAR, BsnsSerInfoMgr.Ins.firstWarDay),
            canBuy = isOpen && shops.HasCanBuyItem(SHOP.serverWarStars);
        this.watch({ attrs: VQShopMgr.Ins.getCostItems(SHOP.serverWarStars) });
        shops.SetFlag(SHOP.serverWarStars, canBuy);
        shops.SetFlag(SHOP.serverWarFights, isOpen && this.flag);
        this.Set(IS_KFZ_OPENED && canBuy);
    }
}

/** A good of the equipment copy's shop can be bought. */
export class EquipCopyFlag extends FlagBase {
    static get Ins(): EquipCopyFlag {
        return Ins(EquipCopyFlag);
    }

    override flagID = FLAG.equipCopy;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_SHOP_GOODS, EVT_SHOP_BOUGHT, EVT_SHOPS, EVT_ACTIVITY_MAPS] };
    }

    override UpdateOp(): void {
        this.watch({ attrs: VQShopMgr.Ins.getCostItems(SHOP.equipmentCopy) });
        this.Set(VQShopMgr.Ins.HasCanBuyItemWithMulti(SHOP.equipmentCopy));
    }
}

/** By `FREE_KIND`: a package on show is free, or its refund is due. */
export class FreeBuyFlag extends FlagBase {
    static get Ins(): FreeBuyFlag {
        return Ins(FreeBuyFlag);
    }

    override flagID = FLAG.freeBuy;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ATTR.vipLevel], events: [EVT_SERVER_TICK] };
    }

    override UpdateOp(): void {
        const packages = VQFreeBuyMgr.Ins,
            waits = (kind: number) => packages.getShowItems(kind).some(id => packages.ZeroCanBuy(id) || packages.CanGet(id));
        this.Set(packages.ShowZero && waits(FREE_KIND.afterTime), FREE_KIND.afterTime);
        this.Set(packages.ShowNREZero && waits(FREE_KIND.atLevel), FREE_KIND.atLevel);
    }
}

/** By window: it has not been opened in this page. */
export class OneClickFlag extends FlagBase {
    static get Ins(): OneClickFlag {
        return Ins(OneClickFlag);
    }

    override flagID = FLAG.oneClick;

    private readonly unseen = new Map<number, boolean>([[WND.giftMoneyExchange, true]]);

    protected override forgetRole(): void {
        for (const wnd of this.unseen.keys()) this.unseen.set(wnd, true);
    }

    override UpdateOp(): void {
        for (const [wnd, isLit] of this.unseen) this.Set(isLit, wnd);
    }

    SetFlag(wnd: number, isLit = false): void {
        this.unseen.set(wnd, isLit);
        this.Notify();
    }
}
