import { flag, i64, Observer, payments, reply, requests, rest, u32, u8 } from '#core';
import { CardPointMgr, EVT_PET_SHOW_CHANGED, MSG_TYPE, ui } from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.QOLM),
    pay = payments(MSG_TYPE.QOLM);

/** Asks for a card's place in a rank list of scores. */
export const QueryToptenzPosByObjidReq = ask<[topType: number, card: number]>(45, u32, i64);

export const reply45 = reply([rest], r => CardPointMgr.Ins.parsePosInfo(r));

/** Asks for another player's card, as the rank lists show it. */
export const QueryCardSkillInfoReq = ask<[owner: number, card: number]>(46, i64, i64);

export const reply46 = reply([rest], r => {
    CardPointMgr.Ins.parseInfo(r);
    Observer.dispatchEvent(EVT_PET_SHOW_CHANGED);
});

/** One step in the pills of a kind; the count is that of its tier. */
export const TakeCardGrowingUpPillReq = pay<[mainType: number, count: number]>(57, u8, u32);
/** A pet or a look takes copies of its activation item. */
export const TakeActiveCardReq = pay<[card: number, count: number]>(58, i64, u32);

/** The records are sent before the answer. */
export const reply57 = reply([flag], ok => {
    if (!ok) ui.refuse(TEXT.lookConditionsNotMet);
});
export const reply58 = reply57;
