import { flag, i32, many, payments, push, rec, reply, requests, requestsOnce, u32, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { ItemOffer, LaterOffer, StepOffer, SurpriseGiftMgr, CycleLightInfo, VQCycleLightMgr } from '#late';

const ask = requests(MSG_TYPE.VX3),
    once = requestsOnce(MSG_TYPE.VX3),
    pay = payments(MSG_TYPE.VX3);

/** A claim or purchase was answered. */
const answerOf = (line: number) => reply([flag], isDone => SurpriseGiftMgr.Ins.answer(line, isDone));

// The offers as they stand; new ones come under `MsgML2`.

export const AskSurpriseGift2GetReq = once(234);
export const reply234 = answerOf(2);
/** The player's offer of line 2: at login, and when it was paid or claimed. */
export const reply235 = push([rec(StepOffer)], offer => SurpriseGiftMgr.Ins.setOffers(2, [offer]));

export const AskSurpriseGift4GetReq = once(236);
export const reply236 = answerOf(4);
/** The player's offer of line 4: at login, and when it was paid or claimed. */
export const reply237 = push([rec(StepOffer)], offer => SurpriseGiftMgr.Ins.setOffers(4, [offer]));

export const AskSurpriseGift3BuyReq = pay<[gift: number]>(238, u32);
export const reply238 = answerOf(3);
/** The player's offer of line 3: at login, and when it was bought. */
export const reply239 = push([rec(ItemOffer)], offer => SurpriseGiftMgr.Ins.setOffers(3, [offer]));

export const AskSurpriseGift5BuyReq = pay<[gift: number]>(240, u32);
export const reply240 = answerOf(5);
/** The player's offers of line 5: at login, and when one was bought. With the seconds until a newcomer sees the first one. */
export const reply241 = push([i32, many(u8, rec(LaterOffer))], (delay, offers) => SurpriseGiftMgr.Ins.setAll(5, offers, delay));

/** The seven lamps: today's award, or that of the whole round. The record answers. */
export const AskCycleLightAward = ask<[wholeRound: number]>(242, u8);
/** The player's lamps: at login, with a new day, and when he has lit one or claimed an award. */
export const reply243 = push([rec(CycleLightInfo)], info => VQCycleLightMgr.Ins.setActData(info));
