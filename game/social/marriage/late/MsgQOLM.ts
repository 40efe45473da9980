import { deeds, i64, Observer, payments, push, rec, reply, requests, requestsOnce, u8 } from '#core';
import { EVT_MARRIAGE_AGREED, EVT_MATE_EXP_RECEIVED, EVT_MATE_EXP_SENT, EVT_WEDDING_PACKAGE, MSG_TYPE } from '#game';
import { MarriageApplyMgr, MarriageInfo, MarriageMgr } from '#late';

const ask = requests(MSG_TYPE.QOLM),
    deed = deeds(MSG_TYPE.QOLM),
    once = requestsOnce(MSG_TYPE.QOLM),
    pay = payments(MSG_TYPE.QOLM);

export const SendMarrigeApplyReq = once<[player: number]>(199, i64);
/** Something was refused, and the code says why; or, with 0, a proposal waits for its answer. */
export const reply199 = push([u8, i64], (code, player) => MarriageMgr.Ins.showErrCode(code, player));

/** Somebody proposes to the player. */
export const reply200 = push([i64], player => MarriageApplyMgr.Ins.updApplys(player));

export const AgreeMarrigeReq = deed<[player: number]>(201, i64);
export const reply201 = reply([], () => Observer.dispatchEvent(EVT_MARRIAGE_AGREED));

/** The player wants to hear no more of a proposal. */
export const IgnoreMarrigeReq = deed<[player: number]>(210, i64);

export const DivorceReq = deed(202);
/** The player's marriage, at login and after each change. */
export const reply202 = push([rec(MarriageInfo)], info => MarriageMgr.Ins.parseInfo(info));

/** The type of the package. The new record comes before the answer. */
export const BuyMarriagePackageReq = pay<[type: number]>(203, u8);
export const reply203 = reply([], () => Observer.dispatchEvent(EVT_WEDDING_PACKAGE));

/** Without a transfer left one is bought. */
export const TransferMateExpReq = pay(204);
export const reply204 = reply([], () => Observer.dispatchEvent(EVT_MATE_EXP_SENT));

export const RecvMateExpReq = pay(205);
export const reply205 = reply([], () => Observer.dispatchEvent(EVT_MATE_EXP_RECEIVED));

/** Looks for a spouse in the chat. */
export const FindMateBrdReq = ask(206);
