import { i32, many, payments, rec, reply, requests, u32 } from '#core';
import { MSG_TYPE } from '#game';
import { ActivityMgr, CatLogItem, WndCat } from '#late';

const ask = requests(MSG_TYPE.ML2),
    pay = payments(MSG_TYPE.ML2);

export const AskCat = pay(230);
/** What the draw has paid back; 0 if it was refused. */
export const reply230 = reply([u32], paidBack => WndCat.Ins.showPrize(paidBack));
export const AskCatLog = ask(231);
export const reply231 = reply([many(i32, rec(CatLogItem))], log => ActivityMgr.Ins.SetCatLog(log));
