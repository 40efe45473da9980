import { flag, many, Observer, payments, push, rec, reply, requests, requestsOnce, u32, u8 } from '#core';
import { EVT_AWARD_WINDOW_CLOSED, MSG_TYPE, EVT_LUCKY_BOX_PRIZE, EVT_MAP_PACKAGE_TAKEN } from '#game';
import { PackageOffer, SurpriseGiftMgr, GodGiftMgr, GodGiftInfo } from '#late';

const ask = requests(MSG_TYPE.VX2),
    once = requestsOnce(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

/** The gift of a free VIP level; they are taken in order. */
export const GetFreeLevelGift = ask<[level: number]>(201, u8);
export const reply201 = reply([flag], () => Observer.dispatchEvent(EVT_AWARD_WINDOW_CLOSED));
export const GetFreeDailyGift = ask<[level: number]>(202, u8);

/** Claims an offer of surprise line 1, which was paid. */
export const AskSurpriseGiftGetAward = once<[gift: number]>(210, u32);
export const reply210 = reply([flag], isDone => SurpriseGiftMgr.Ins.answer(1, isDone));
/** The player's offers of line 1: at login, and when one was paid or claimed. */
export const reply211 = push([many(u8, rec(PackageOffer))], offers => SurpriseGiftMgr.Ins.setOffers(1, offers));

/** Pays for a day that was missed in an activity; the step's id names it. */
export const SupplyReq = pay<[step: number]>(212, u32);

/** Opens lucky boxes; the row of the prize on show answers, 0 for none. */
export const AuspiciousBoxOpenReq = pay<[key: number, count: number]>(213, u32, u8);
export const reply213 = reply([u32], prize => Observer.dispatchEvent(EVT_LUCKY_BOX_PRIZE, prize));

/** The packages for floors of the god trial: raises one by a level, and takes it. The records answer the first. */
export const MapPhaseRechargeTaskUpPackageLevReq = pay<[mapType: number]>(214, u8);
/** The player's packages: at login, when a floor has brought one, and when he has raised or taken one. */
export const reply214 = push([many(u8, rec(GodGiftInfo))], packages => GodGiftMgr.Ins.setPackages(packages));
export const MapPhaseRechargeTaskGetPackageReq = once<[mapType: number]>(215, u8);
export const reply215 = reply([], () => Observer.dispatchEvent(EVT_MAP_PACKAGE_TAKEN));
