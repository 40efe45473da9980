import { flag, many, Observer, payments, push, rec, reply, u32 } from '#core';
import { EVT_FREE_BUY_BOUGHT, EVT_FREE_BUY_COLLECTED, MSG_TYPE, VQFreeBuyMgr, ZeroItem, ZeroOpenTime } from '#game';

const pay = payments(MSG_TYPE.QOLM);

export const createFreeBuyReq = pay<[id: number]>(150, u32);
export const reply150 = reply([flag], done => Observer.dispatchEvent(EVT_FREE_BUY_BOUGHT, done));

/** Collects the refund. */
export const createFreeRecvReq = pay<[id: number]>(151, u32);
export const reply151 = reply([flag], done => Observer.dispatchEvent(EVT_FREE_BUY_COLLECTED, done));

/** When each package opens, at login. */
export const reply148 = push([many(u32, rec(ZeroOpenTime))], times => VQFreeBuyMgr.Ins.SetEndTime(times));
/** The packages that the player has bought: at login, and after each purchase and claim. */
export const reply149 = push([many(u32, rec(ZeroItem))], items => VQFreeBuyMgr.Ins.SetZeroItem(items));
