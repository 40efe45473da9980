import { flag, i64, payments, reply, requests, rest, u32, u8 } from '#core';
import { CardPointMgr, MSG_TYPE, UIFlyWndMgr } from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.QOLM),
    pay = payments(MSG_TYPE.QOLM);

/** Asks for a card's place in a rank list of scores. */
export const QueryToptenzPosByObjidReq = ask<[topType: number, card: number]>(45, u32, i64);

export const reply45 = reply([rest], r => CardPointMgr.Ins.parsePosInfo(r));

/** One step in the pills of a kind; the count is that of its tier. */
export const TakeCardGrowingUpPillReq = pay<[mainType: number, count: number]>(57, u8, u32);
/** A pet or a look takes copies of its activation item. */
export const TakeActiveCardReq = pay<[card: number, count: number]>(58, i64, u32);

/** The records are sent before the answer. */
export const reply57 = reply([flag], ok => {
    if (!ok) UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.lookConditionsNotMet);
});
export const reply58 = reply57;
