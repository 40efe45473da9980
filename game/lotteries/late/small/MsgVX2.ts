import { many, payments, push, rec, requests, u16, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { BoxTimes, VQJadePavilionMgr, VQLotteryBox4 } from '#late';

const ask = requests(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

/** When the box activities run, at the login. */
export const reply252 = push([many(u8, rec(BoxTimes))], times => VQJadePavilionMgr.Ins.SetOpenData(times));
export const AskJadePavilion = ask<[activityType: number]>(244, u16);
/** Buys the offer, or takes what was recharged for; the record comes anew. */
export const AskGetJadePavilion = pay<[activityType: number]>(245, u16);

/** What the player has bought and taken of an offer: when asked for, and after a payment. */
export const reply244 = push([rec(VQLotteryBox4)], record => VQJadePavilionMgr.Ins.SetActData(record));
