import { Message, Observer, i32, many, payments, push, rec, reply, requests, rest, u16, u32, u8 } from '#core';
import {
    BsnsSerFlag,
    EVT_GUILD_SHOP_NOT_REFRESHED,
    EVT_GUILD_SHOP_REFRESHED,
    EVT_SHOP_BOUGHT,
    EVT_SHOP_GOOD,
    EVT_SHOP_GOODS,
    EVT_SHOP_GOODS_END,
    EVT_SHOP_REFRESHED,
    EVT_SHOPS,
    GMCallFlag,
    IMsgShop,
    ITEM,
    MSG_TYPE,
    SHOP,
    ShopGetFlag,
    shopOfGood,
    ShopRefreshMgr,
    tipResult,
    ui,
    UIFlyWndMgr,
    VQShopMgr,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.Shop),
    pay = payments(MSG_TYPE.Shop);
const BOUGHT = rec(IMsgShop.ShopBuyRet);
const GOOD = rec(IMsgShop.GoodsListItem);

/** Shop types that vanish once something was bought there. */
const ONE_BUY_SHOPS = [4, 5, 8];
/** Shop types whose bought goods move to the end. */
const BOUGHT_LAST_SHOPS: readonly number[] = [SHOP.arena, 26];
/** Shop types with a red dot of their own kind. */
const ACTIVITY_SHOPS: readonly number[] = [SHOP.openingEvent, SHOP.mergedExchange, 193, 238];
const GOD_CALL_SHOPS: readonly number[] = [SHOP.mateCalls, SHOP.godCalls];

/** What an order counts on. Premium money makes up for missing gift money, so goods for gift money wait for each other. */
function meansFor(goodId: number): number {
    const good = VQShopMgr.Ins.GetShopByType(shopOfGood(goodId))?.GetShopItemEx(goodId);
    return good?.costsOf().some(it => it.costItem === ITEM.giftMoney) ? ITEM.giftMoney : goodId;
}

/** Shops: goods, purchases, counts and times. */
export class MsgShop extends Message {
    /** The server finds the shop by the good; the byte of the shop type is 255 unless the last argument gives it. */
    static CreateBuyItemReq = pay<[shopByte: number, good: number, count: number]>(1, u8, u32, u32)
        .each((_shopByte, good) => meansFor(good))
        .from((_shopType: number, good: number, count: number, shopByte: number = 255) => [shopByte, good, count]);
    static CreateShopReq = ask<[shopType: number]>(12, u8).answeredBy(16, 13, 14);
    static CreateRefreshShopReq = pay<[shopType: number, mode: number]>(18, i32, u8).from((shopType: number, mode: number = 2) => [
        shopType,
        mode,
    ]);
    /** How many of each good the player has bought. */
    static CreateShopPrgReq = ask<[shopType: number]>(21, u8).answeredBy(15);
    static AskShopReset = pay<[shopType: number]>(23, i32).answeredBy(20, 34);
    static AskGlobalShop = ask<[shopType: number]>(25, u8).answeredBy(27, 26);
    static AskRefreshGuildShop = pay(31);
    static AskShopReset2 = pay<[shopType: number]>(33, i32).answeredBy(20, 34);

    static reply2 = reply([BOUGHT], ({ bSuc, u8ShowType }) => {
        if (bSuc) {
            if (ONE_BUY_SHOPS.includes(u8ShowType)) VQShopMgr.Ins.DeleteShop(u8ShowType);
            Observer.dispatchEvent(EVT_SHOP_BOUGHT, u8ShowType);
        } else {
            ui.refuse(
                u8ShowType === SHOP.openingEvent || u8ShowType === SHOP.guildExchange ? TEXT.purchaseItemsMissing : TEXT.purchaseFailed,
            );
        }
    });

    /** A purchase has raised the player's count of a good. */
    static reply10 = push([u8, u32, i32, i32, i32], (type, _time, good, bought) => {
        // The lock stays: further goods of this shop may follow.
        VQShopMgr.Ins.LockShopForMsg(type);
        if (VQShopMgr.Ins.GetShopByType(type)) {
            setBought(type, good, bought);
            updateDots(type);
        }
        Observer.dispatchEvent(EVT_SHOP_GOODS, type);
    });

    /** The open shops; others are dropped, those that stay keep their goods. */
    static reply11 = push([many(u8, rec(IMsgShop.ShopTimes))], shops => {
        const gone = new Set(VQShopMgr.Ins.GetAllShops().keys());
        for (const s of shops) {
            VQShopMgr.Ins.CreateShop(s.type, s.start, s.end, s.refresh, s.resets);
            gone.delete(s.type);
        }
        for (const type of gone) VQShopMgr.Ins.DeleteShop(type);
        Observer.dispatchEvent(EVT_SHOPS, shops.at(-1)?.type);
    });

    /** Begins the goods of a shop: when asked for, and when others are on sale. */
    static reply13 = push([u8], type => {
        VQShopMgr.Ins.LockShopForMsg(type);
        VQShopMgr.Ins.GetShopByMsgLock()?.ClearData();
    });

    /** One of these goods. */
    static reply14 = push([GOOD], good => {
        VQShopMgr.Ins.GetShopByMsgLock()?.AddShopItemEx(good);
        Observer.dispatchEvent(EVT_SHOP_GOOD);
    });

    /** The player's purchases in a shop: when asked for, and when something else than an order has changed them, such as a new day. */
    static reply15 = push([u32, u8, many(u32, rec(IMsgShop.GoodCount))], (_time, type, goods) => {
        if (VQShopMgr.Ins.GetShopByType(type)) for (const g of goods) setBought(type, g.good, g.bought);
        updateDots(type);
        Observer.dispatchEvent(EVT_SHOP_GOODS, type);
    });

    /** Ends the goods of a shop. */
    static reply16 = push([], () => {
        const type = VQShopMgr.Ins.GetShopTypeByMsgLock();
        VQShopMgr.Ins.UnLockShopForMsg();
        Observer.dispatchEvent(EVT_SHOP_GOODS, type);
        Observer.dispatchEvent(EVT_SHOP_GOODS_END);
        updateDots(type);
    });

    static reply19 = reply([i32, u8], (type, result) => {
        tipResult(!!result, TEXT.refreshed, TEXT.refreshFailed);
        if (!result) return;
        VQShopMgr.Ins.refresh(type);
        Observer.dispatchEvent(EVT_SHOP_REFRESHED, result);
    });

    /** The player has reset a shop, or refreshed its goods. */
    static reply20 = push([rec(IMsgShop.ShopTimes)], s => {
        VQShopMgr.Ins.RefreShop(s.type, s.start, s.end, s.refresh, s.resets);
        Observer.dispatchEvent(EVT_SHOPS, s.type);
    });

    /** The global shop is refreshed at two times of the day, as HHMM. */
    static reply26 = push([u8, u16, u16], (type, first, second) => VQShopMgr.Ins.SetGlobalTime(type, first, second));

    /** How the stock of the global shop stands: when asked for, and after each refilling. */
    static reply27 = push([many(u8, rec(IMsgShop.GlobalCount))], goods => {
        for (const g of goods) VQShopMgr.Ins.UpdGlobalBuy(g.good, g.bought, g.maximum);
    });

    /** Somebody has bought in the global shop: everybody hears it. */
    static reply29 = push([u32, u16], (good, bought) => VQShopMgr.Ins.UpdGlobalBuyEx(good, bought));

    /** The same for several goods. */
    static reply30 = push([many(u8, rec(IMsgShop.GlobalBought))], goods => {
        for (const g of goods) VQShopMgr.Ins.UpdGlobalBuyEx(g.good, g.bought);
    });

    static reply32 = reply([u8], result => {
        if (result) VQShopMgr.Ins.refresh(SHOP.guildGoods);
        Observer.dispatchEvent(result ? EVT_GUILD_SHOP_REFRESHED : EVT_GUILD_SHOP_NOT_REFRESHED);
        UIFlyWndMgr.Ins.openSuccessTipWindow2(result ? TEXT.guildShopRefreshed : TEXT.guildShopRefreshFailed);
    });

    static reply34 = reply([u8], result => {
        if (!result) ui.refuse(TEXT.resetFailed);
    });

    /** The free and paid refreshes of all shops that count them: at login, and when they have changed. */
    static reply35 = push([rest], r => ShopRefreshMgr.Ins.SetInfo(r));
    /** Those of one shop have changed. */
    static reply36 = push([rest], r => ShopRefreshMgr.Ins.UpdInfo(r));
}

const activityFlag = (type: number) =>
    ACTIVITY_SHOPS.includes(type) ? BsnsSerFlag.Ins : GOD_CALL_SHOPS.includes(type) ? GMCallFlag.Ins : null;

function updateDots(type: number): void {
    const flag = activityFlag(type);
    flag?.CheckExt(type);
    // Goods that stand in a table come without a list.
    flag?.InitItemEvt(type);
    if (type === SHOP.guildExchange) ShopGetFlag.Ins.NotifyByType(type);
}

function setBought(type: number, good: number, bought: number): void {
    const shop = VQShopMgr.Ins.GetShopByType(type);
    shop?.UpdataOneGoodBuyNum(good, bought);
    if (BOUGHT_LAST_SHOPS.includes(type)) shop?.ReplaceShopItemToEnd(good);
}
