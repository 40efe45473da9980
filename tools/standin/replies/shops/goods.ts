import { GAIN, IMsgShop, ITEM, MsgShop, SENIOR_SHOP_TYPEID, shopOfGood } from '#game';
import { on } from '../../game/answers';
import { atLogin, atNewDay, forVeteran } from '../../game/hooks';
import { fillUp, grant } from '../../game/items';
import { isInSeason } from '../../game/seasons';
import { buy, clearCounts, sendCounts, sendGoods, sendShops, shopRules, shopsOf } from '../../game/shops';

const VETERAN_PURSE = 20000;
// prettier-ignore
const CURRENCIES = [
    ITEM.pkPoints, ITEM.petShopCurrency, ITEM.viePoints, ITEM.goldEquipCurrency, ITEM.lookSmeltCurrency, ITEM.gloryCurrency,
    ITEM.shop212Currency, ITEM.shop213Currency, ITEM.godMercenaryCurrency, ITEM.soulCoin, ITEM.petEquipEssence,
    ...Object.values(SENIOR_SHOP_TYPEID),
] as number[];

forVeteran(c => {
    fillUp(
        c,
        CURRENCIES.map(type => [type, VETERAN_PURSE]),
    );
    grant(c, [[ITEM.soulShopResetItem, 5]], GAIN.silent);
});

atLogin(sendShops);

atNewDay(c => {
    for (const type of new Set(Object.keys(shopsOf(c).bought).map(id => shopOfGood(Number(id))))) {
        const { keepsCounts, days } = shopRules.get(type) ?? {};
        if (keepsCounts && isInSeason(c, days)) continue;
        clearCounts(c, type);
        sendCounts(c, type, true);
    }
    sendShops(c);
    // What the client's table lacks may be drawn anew.
    for (const [type, { goods }] of shopRules) if (goods) sendGoods(c, type);
});

on(MsgShop.CreateShopReq, sendGoods);
on(MsgShop.CreateShopPrgReq, (c, type) => sendCounts(c, type));
on(MsgShop.CreateBuyItemReq, (c, tag, good, count) => {
    const result = IMsgShop.ShopBuyRet.of({ u8Result: Number(buy(c, good, count, tag)), u8ShowType: shopOfGood(good) });
    c.send(MsgShop, 2, result);
});
