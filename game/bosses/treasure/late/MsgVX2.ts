import { flag, many, Observer, payments, rec, reply, requests, u8 } from '#core';
import { EVT_SHOP_FREE_REFRESHED, MSG_TYPE } from '#game';
import { AuspiciousBoxMgr, BoxCount } from '#late';

const ask = requests(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

export const AuspiciousBoxNum = ask(166);
export const reply166 = reply([many(u8, rec(BoxCount))], all =>
    AuspiciousBoxMgr.Ins.setItems(Object.fromEntries(all.map(it => [it.kind, it.count]))),
);

/** Moves the finds of the treasure map into the bag. */
export const GetTempBackpack = pay(167);

/** Buys all goods of a shop that are paid with premium money. */
export const ShopOneKeyBuy = pay<[shop: number]>(168, u8);
export const ShopRefreshWithRateReq = pay<[shop: number]>(169, u8);
export const reply169 = reply([flag], isDone => void (isDone && Observer.dispatchEvent(EVT_SHOP_FREE_REFRESHED)));
