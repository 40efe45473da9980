import { i32, many, payments, push, rec, reply, requests, u16, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { DartAmouontInfo, DartDummyInfo, DartInfo, DartInfoMgr, DartLogInfo, RobDartInfo } from '#late';

const ask = requests(MSG_TYPE.QOLM),
    pay = payments(MSG_TYPE.QOLM);

// The escort. Whatever changes the cart or the counts is followed by their records (176, 177).

/** Draws the cart's quality anew. */
export const RefreshDart = pay(170).answeredBy(176);
export const StartShipDart = pay(171).answeredBy(176);
/** Ends the escort at once. */
export const OneKeyShipDartReq = pay(172).answeredBy(176);

/** Carts that may be robbed, from the first to the last one, counted from 0. */
export const QueryDartInfos = ask<[first: number, last: number]>(173, i32, i32);
export const reply173 = reply([u16, many(u8, rec(RobDartInfo))], (total, carts) => DartInfoMgr.Ins.parseRobInfos(total, carts));

export const QueryLogInfos = ask(174);
export const reply174 = reply([many(u8, rec(DartLogInfo))], log => DartInfoMgr.Ins.parseLogInfos(log));

/** Others on the road. */
export const DartDummyPlayerReq = ask(175);
export const reply175 = reply([many(u8, rec(DartDummyInfo))], carts => DartInfoMgr.Ins.parseDartDummyInfo(carts));

export const reply176 = push([rec(DartInfo)], info => DartInfoMgr.Ins.parseDartInfo(info));
export const reply177 = push([rec(DartAmouontInfo)], info => DartInfoMgr.Ins.parseAmountInfo(info));
