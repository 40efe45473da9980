import { IMsgShop, MsgShop, shopOfGood } from '#game';
import { on } from '../../game/answers';
import { atLogin, atNewDay } from '../../game/hooks';
import { buy, clearCounts, sendCounts, sendGoods, sendShops, shopRules, shopsOf } from '../../game/shops';

atLogin(sendShops);

atNewDay(c => {
    shopsOf(c).resets = {};
    for (const type of new Set(Object.keys(shopsOf(c).bought).map(id => shopOfGood(Number(id))))) {
        if (shopRules.get(type)?.keepsCounts) continue;
        clearCounts(c, type);
        sendCounts(c, type, true);
    }
    sendShops(c);
});

on(MsgShop.CreateShopReq, sendGoods);
on(MsgShop.CreateShopPrgReq, (c, type) => sendCounts(c, type));
on(MsgShop.CreateBuyItemReq, (c, tag, good, count) => {
    const result = IMsgShop.ShopBuyRet.of({ u8Result: Number(buy(c, good, count, tag)), u8ShowType: shopOfGood(good) });
    c.send(MsgShop, 2, result);
});
