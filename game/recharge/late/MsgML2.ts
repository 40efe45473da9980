import { flag, i64, many, push, rec, reply, requests, u8, type Field } from '#core';
import { DrawnItem, MSG_TYPE } from '#game';
import { GiftDailyMgr, ItemOffer, LaterOffer, PackageOffer, StepOffer, SurpriseGiftMgr, WndRGotTen, type SurpriseOffer } from '#late';

const ask = requests(MSG_TYPE.ML2);

/** Today's gift of the pet card; the attribute that says it is taken answers. */
export const GetPetCardReward = ask(218);
/** Awards of the eight-day recharge: that of the whole period, or those of all days that were paid. */
export const Get8DayRechargeAwardReq = ask<[wholePeriod: boolean]>(219, flag);

/** Claims one of the three daily packages; what it held answers. */
export const QueryBuyDailyGiftGetReq = ask<[gift: number]>(220, u8);
export const reply220 = reply([u8, many(u8, rec(DrawnItem))], (_, items) => {
    WndRGotTen.Ins.SetIsPlayEffect(false);
    WndRGotTen.Ins.CheckOpen(items, true);
});
/** What was bought and claimed of them today. */
export const reply221 = push([i64], mask => GiftDailyMgr.Ins.SetMask(mask));

// Offers that come by surprise: line 1 to 5

const offerOf = (line: number, offer: Field<SurpriseOffer>) => push([offer], it => SurpriseGiftMgr.Ins.setOffers(line, [it], true));
/** The player gets a new offer of line 1, which is announced to him. */
export const reply222 = offerOf(1, rec(PackageOffer));
/** The player gets a new offer of line 2, which is announced to him. */
export const reply223 = offerOf(2, rec(StepOffer));
/** The player gets a new offer of line 3, which is announced to him. */
export const reply224 = offerOf(3, rec(ItemOffer));
/** The player gets a new offer of line 4, which is announced to him. */
export const reply225 = offerOf(4, rec(StepOffer));
/** The player gets a new offer of line 5, which is announced to him. */
export const reply226 = offerOf(5, rec(LaterOffer));
