// The supplies of the guild's hunt.
import { many, Observer, push, rec, reply, requests, u32, u8 } from '#core';
import { EVT_HUNT_SHOP_LOG, MSG_TYPE } from '#game';
import { EliteShopBuyLog, HuntSupplyMgr } from '#late';

const ask = requests(MSG_TYPE.Guild);

/** Asks who of the guild has bought some goods. */
export const EliteShopBuyLogListReq = ask<[goods: number]>(242, u32);
export const reply242 = reply([many(u8, rec(EliteShopBuyLog))], log => {
    HuntSupplyMgr.Ins.EliteShopBuyLogList(log);
    Observer.dispatchEvent(EVT_HUNT_SHOP_LOG);
});

/** A member has just bought them: the whole guild hears it. */
export const reply243 = push([rec(EliteShopBuyLog)], bought => {
    HuntSupplyMgr.Ins.EliteShopBuyLog(bought);
    Observer.dispatchEvent(EVT_HUNT_SHOP_LOG);
});
