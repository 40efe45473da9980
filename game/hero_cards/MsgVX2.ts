import { flag, i64, many, Observer, payments, push, rec, reply, requests, rest, u32, u8 } from '#core';
import {
    CardRelativeNewInfo,
    MerFetterMgr,
    EVT_CARD_EXTRA_STAR,
    EVT_CARD_REBORN,
    EVT_CARD_REBIRTH_FAILED,
    MSG_TYPE,
    ui,
    VQCardInfoMgr,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

/** Raises a card's star level. */
export const SJStarUpReq = pay<[mainType: number, card: number]>(45, u8, i64).each((_mainType, card) => card);
export const CardRebirthReq = pay<[card: number, keepLevel: number]>(46, i64, u8).from((card: number, keepLevel: number = 0) => [
    card,
    keepLevel,
]);
export const AskCardScoreDetail = ask<[card: number]>(47, i64);

export const reply45 = reply([flag], ok => {
    if (ok) Observer.dispatchEvent(EVT_CARD_EXTRA_STAR);
    else ui.refuse(TEXT.raiseStarsConditionsNotMet);
});

export const reply46 = reply([flag], ok => {
    if (!ok) ui.refuse(TEXT.rebirthConditionsNotMet);
    Observer.dispatchEvent(ok ? EVT_CARD_REBORN : EVT_CARD_REBIRTH_FAILED);
});

export const reply47 = reply([rest], r => VQCardInfoMgr.Ins.onCardScoreDetailRet(r));

/** Activates a fetter, or raises it by a level. It is free, but a second tap must not ask for the next level as well. */
export const CardRelativeNewUpGradeReq = pay<[relation: number]>(59, u32);

/** The fetters that the player has activated, at login. */
export const reply50 = push([many(u8, rec(CardRelativeNewInfo))], all => MerFetterMgr.Ins.parseCardRelativeInfo(all));
/** The player has activated or raised a fetter. */
export const reply51 = push([rec(CardRelativeNewInfo)], one => MerFetterMgr.Ins.updateCardRelativeInfo(one));
export const reply59 = reply([flag], ok => MerFetterMgr.Ins.onActiveOrUpRet(ok));
