import { flag, i32, many, payments, rec, reply, requests, u32, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { ItemOffer, LaterOffer, StepOffer, SurpriseGiftMgr, CycleLightInfo, VQCycleLightMgr } from '#late';

const ask = requests(MSG_TYPE.VX3),
    pay = payments(MSG_TYPE.VX3);

/** A claim or purchase was answered. */
const answerOf = (line: number) => reply([flag], isDone => SurpriseGiftMgr.Ins.answer(line, isDone));
/** The present offer of a line, new or as it stands. */
const stepOf = (line: number) => reply([flag, rec(StepOffer)], (isNew, offer) => SurpriseGiftMgr.Ins.setOffers(line, [offer], isNew));

export const AskSurpriseGift2GetReq = ask(234);
export const reply234 = answerOf(2);
export const reply235 = stepOf(2);

export const AskSurpriseGift4GetReq = ask(236);
export const reply236 = answerOf(4);
export const reply237 = stepOf(4);

export const AskSurpriseGift3BuyReq = pay<[gift: number]>(238, u32);
export const reply238 = answerOf(3);
export const reply239 = reply([flag, rec(ItemOffer)], (isNew, offer) => SurpriseGiftMgr.Ins.setOffers(3, [offer], isNew));

export const AskSurpriseGift5BuyReq = pay<[gift: number]>(240, u32);
export const reply240 = answerOf(5);
/** With the seconds until a newcomer sees the first one. */
export const reply241 = reply([flag, i32, many(u8, rec(LaterOffer))], (isNew, delay, offers) =>
    SurpriseGiftMgr.Ins.setOffers(5, offers, isNew, delay),
);

/** The seven lamps: today's award, or that of the whole round. The record answers. */
export const AskCycleLightAward = ask<[wholeRound: number]>(242, u8);
export const reply243 = reply([rec(CycleLightInfo)], info => VQCycleLightMgr.Ins.setActData(info));
