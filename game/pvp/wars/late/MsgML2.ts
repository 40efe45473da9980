import { deeds, flag, i64, payments, push, rec, reply, requests, row, u16, u8 } from '#core';
import { MSG_TYPE, SER_WAR_TGT_NUM } from '#game';
import { ServerWarDataMgr, ServerWarInfo, WeekKFBattleMgr, WeekKFBattleRankMgr } from '#late';

const ask = requests(MSG_TYPE.ML2),
    deed = deeds(MSG_TYPE.ML2),
    pay = payments(MSG_TYPE.ML2);

// The war between servers

export const QuerySWInfo = ask(196);
export const reply196 = reply([rec(ServerWarInfo)], info => ServerWarDataMgr.Ins.UpdataInfo(info));

export const QuerySWTargetInfo = ask(197);
export const reply197 = reply([u8, row(SER_WAR_TGT_NUM, i64)], (result, targets) => ServerWarDataMgr.Ins.ParseTargetInfo(result, targets));

/** Leaves a checkpoint behind without stars. */
export const QuerySWGiveUp = deed<[phase: number]>(198, u8).answeredBy(196);
/** Takes the next gift. */
export const QueryGetSWGift = ask(199).answeredBy(196);

// The weekly war

/** Beats the guard. */
export const SweepWeekCSPKReq = pay(200).answeredBy(201);
/** Fights left today, and how many were bought. */
export const reply201 = push([u8, u16], (left, bought) => WeekKFBattleMgr.Ins.ParseCSPKWeekCount(left, bought));
/** What a fight has done to the player's place. @param place the new one from 0, if it has changed */
export const reply202 = push([flag, u16, u16], (hasWon, change, place) => WeekKFBattleRankMgr.Ins.ParseWeekKFBRet(hasWon, change, place));
