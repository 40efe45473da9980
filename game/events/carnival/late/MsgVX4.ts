import { i32, payments, reply, requests, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { SwjlMgr } from '#late';

const ask = requests(MSG_TYPE.VX4),
    pay = payments(MSG_TYPE.VX4);

export const AskMergeSwjlGetFlagReq = ask(24);
export const reply25 = reply([i32], flag => SwjlMgr.Ins.parseMergeSwjlGetFlagRet(flag));
/** The next login gift of the carnival. */
export const AskMsgvx4MergeSwjlBuyLoginReq = pay(26);
export const reply27 = reply([u8], result => SwjlMgr.Ins.parseMergeSwjlBuyLoginRet(result));
