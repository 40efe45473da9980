import { flag, i64, many, MsgRecord, Observer, payments, push, rec, reply, text, u16, u32, u8 } from '#core';
import { EVT_ITEMS_DECOMPOSED, MSG_TYPE, TBItem, TreasureBoxMgr, VQCreaterNameMgr } from '#game';

const pay = payments(MSG_TYPE.QOLM);

/** The server takes no more orders at once. */
export const ORDERS_PER_REQUEST = 50;

class Order extends MsgRecord({ id: i64, num: u32 }) {}

/** Smelts or splits at most 50 instances. Kind 1 is equipment, 2 equipment of pets, 5 activation cards. */
export const DecomposeItemsReq = pay<[kind: number, orders: Order[]]>(60, u8, many(u16, rec(Order))).from(
    (kind: number, orders: readonly { id: number; num: number }[]) => [kind, orders.map(({ id, num }) => Order.of({ id, num }))],
);
/** Smelts or splits any number of instances. */
export function decompose(kind: number, orders: readonly { id: number; num: number }[]): void {
    for (let at = 0; at < orders.length; at += ORDERS_PER_REQUEST)
        DecomposeItemsReq(kind, orders.slice(at, at + ORDERS_PER_REQUEST)).send();
}

export const reply60 = reply([flag], done => {
    if (done) Observer.dispatchEvent(EVT_ITEMS_DECOMPOSED);
});

/** The timed boxes in the player's slots, at login. */
export const reply61 = push([many(u8, rec(TBItem))], boxes => TreasureBoxMgr.Ins.SetInfo(boxes));
/** The player has filled or emptied a slot for timed boxes. */
export const reply62 = push([rec(TBItem)], box => TreasureBoxMgr.Ins.UpdInfo(box));

/** The name of the player who made an instance. */
export const reply63 = push([i64, text(u8)], (uid, name) => VQCreaterNameMgr.Ins.SetCName(uid, name));
