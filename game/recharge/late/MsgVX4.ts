import { flag, many, payments, push, rec, reply, requestsOnce, u32, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { CardOffer, LookOffer, PackageOffer, SurpriseGiftMgr } from '#late';

const once = requestsOnce(MSG_TYPE.VX4),
    pay = payments(MSG_TYPE.VX4);

const answerOf = (line: number) => reply([flag], isDone => SurpriseGiftMgr.Ins.answer(line, isDone));

// Offers that come by surprise: line 6, 7 and 8

/** The player's offers of line 6: at login, and when one was paid or claimed. */
export const reply1 = push([many(u8, rec(PackageOffer))], offers => SurpriseGiftMgr.Ins.setOffers(6, offers));
/** The player gets a new offer of line 6, which is announced to him. */
export const reply2 = push([rec(PackageOffer)], offer => SurpriseGiftMgr.Ins.setOffers(6, [offer], true));
export const AskSurpriseGift6Award = once<[gift: number]>(3, u32);
export const reply4 = answerOf(6);

/** The player's offer of line 7: at login, when it is new, and when it was paid or claimed. */
export const reply15 = push([rec(LookOffer)], offer => SurpriseGiftMgr.Ins.setOffers(7, [offer]));
export const AskSurpriseGift7GetReq = once<[gift: number]>(16, u32);
export const reply17 = answerOf(7);

/** The player's offer of line 8 for a kind of card: at login, when it is new, and when it was bought. */
export const reply93 = push([rec(CardOffer)], offer => SurpriseGiftMgr.Ins.setOffers(8, [offer]));
export const AskSurpriseGift8Buy = pay<[gift: number]>(94, u32);
export const reply95 = answerOf(8);
