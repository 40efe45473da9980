import { flag, many, MsgRecord, Observer, payments, push, rec, reply, requests, u16, u32 } from '#core';
import { AMDynInfoMgr, AwardItemInfo, EVT_EQUIP_SOLD, EVT_SPLIT_DONE, LotteryItemMgr, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML),
    pay = payments(MSG_TYPE.ML);

/** Has the server work out anew how much the bag holds. */
export const createUpdBagMaxA = ask<[]>(60);

export const Creat_BUY_EQUIP = pay<[purchases: number]>(61, u16);

class d_equip_sell_item extends MsgRecord({ itemType: u32, itemNum: u32 }) {}

export const CreateSellItemReq = pay<[items: d_equip_sell_item[]]>(62, many(u16, rec(d_equip_sell_item))).from(
    (count: number, items: readonly { itemType: number; itemNum: number }[]) => [items.slice(0, count).map(it => d_equip_sell_item.of(it))],
);
export const reply62 = reply([flag], soldEquipment => {
    if (soldEquipment) Observer.dispatchEvent(EVT_EQUIP_SOLD);
});

/** The pushes up to `reply64` belong to one operation, which this method names (`GAIN`). */
export const reply63 = push([u16], method => AMDynInfoMgr.Ins.LockGroup(method));
/** Ends this operation: now the player sees its gains. */
export const reply64 = push([], () => AMDynInfoMgr.Ins.UNLockGroup());

/** A card of the open group was owned already, and turned into what its record names. */
export const reply67 = push([rec(AwardItemInfo)], entry => LotteryItemMgr.Ins.setObj(entry));

/** Buys items at the quick-buy price of their row. */
export const createByGoodItem = pay<[itemType: number, count: number]>(65, u32, u32);

/** Splits one spare piece of each type. */
export const Create_Smelt = pay<[types: number[]]>(66, many(u16, u32)).from((count: number, types: Record<number, number>) => [
    Object.values(types).slice(0, count),
]);
export const reply66 = reply([], () => Observer.dispatchEvent(EVT_SPLIT_DONE));
