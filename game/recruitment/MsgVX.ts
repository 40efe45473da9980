import { flag, i64, Observer, payments, push, rec, reply, requests, u32, u8 } from '#core';
import {
    DrawResult,
    EVT_FORMATION_SAVED,
    EVT_RECRUITED,
    GMLotteryInfo,
    GodKingAltarMgr,
    GodMerMgr,
    LotteryItemMgr,
    GloryFormation,
    GMPkFormationMgr,
    MSG_TYPE,
    ui,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.VX),
    pay = payments(MSG_TYPE.VX);

/** Asks for the formation of god mercenaries of a formation type. */
export const AskGmPvpFormation = ask<[formation: number]>(1, u8);
/** Card 0 empties the position. */
export const SetGmPvpFormation = ask<[formation: number, position: number, card: number]>(73, u8, u8, i64);

/** One of the player's formations: when asked for, and when it was saved. */
export const reply1 = push([rec(GloryFormation)], formation => GMPkFormationMgr.Ins.SetInfo(formation));
export const reply73 = reply([rec(GloryFormation)], formation => {
    GMPkFormationMgr.Ins.SetInfo(formation);
    Observer.dispatchEvent(EVT_FORMATION_SAVED, 1);
});

/** Draws at an order of a lottery. A fourth field of 1 has the price taken in premium money. */
export const AskGMLottery = pay<[lottery: number, order: number, count: number, inPremium: number]>(75, u8, u8, u8, u8).from(
    (lottery: number, order: number, count: number, inPremium: number = 0) => [lottery, order, count, inPremium],
);

export const reply75 = reply([flag, rec(DrawResult)], (ok, result) => {
    if (ok) LotteryItemMgr.Ins.SetInfo(result);
    else ui.refuse(TEXT.recruitFailed);
    Observer.dispatchEvent(EVT_RECRUITED);
});
/** How far the player is in a lottery of god mercenaries: at login, with a new day, and after each draw. */
export const reply76 = push([rec(GMLotteryInfo)], info => GodMerMgr.Ins.UpdLottery(info));
/** The player's points toward extra draws, at the same times. */
export const reply77 = push([u32], points => GodMerMgr.Ins.setExtraPoints(points));
/** The end of the player's discount on calls, and the day of his login gifts: at login, and with a new day. */
export const reply78 = push([u32, u32], (discountEnd, loginDay) => GodMerMgr.Ins.setCallTimes(discountEnd, loginDay));
/** How often the player has called at the god king's altar, at the times of `reply76`. */
export const reply79 = push([u8], callsToday => GodKingAltarMgr.Ins.setDailyTimes(callsToday));
