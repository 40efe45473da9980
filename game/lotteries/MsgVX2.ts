import { rec, reply, requests, u16 } from '#core';
import { MSG_TYPE, VQJadePavilionMgr, VQLotteryBox4 } from '#game';

const ask = requests(MSG_TYPE.VX2);

export const AskJadePavilion = ask<[activityType: number]>(244, u16);
/** Buys the offer; the record comes anew. */
export const AskGetJadePavilion = ask<[activityType: number]>(245, u16);

export const reply244 = reply([rec(VQLotteryBox4)], record => VQJadePavilionMgr.Ins.SetActData(record));
