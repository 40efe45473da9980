import { i64, reply, requests, rest, u32 } from '#core';
import { CardPointMgr, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.QOLM);

/** Asks for a card's place in a rank list of scores. */
export const QueryToptenzPosByObjidReq = ask<[topType: number, card: number]>(45, u32, i64);

export const reply45 = reply([rest], r => CardPointMgr.Ins.parsePosInfo(r));
