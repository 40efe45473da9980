import { i32, i64, many, Observer, payments, rec, reply, requests, u32, u8 } from '#core';
import { AllPKMgr, EventInfo, EVT_BATTLE_REFUSED, EVT_PK_INFO, EVT_PK_LOG, EVT_PK_TARGETS, EVT_RANK, MSG_TYPE } from '#game';
import { PKTarget, RankDataInfo, RankDataMgr } from '#late';

const ask = requests(MSG_TYPE.Card2),
    pay = payments(MSG_TYPE.Card2);

// Rank lists

/** A slice of a rank list, whose places count from 0, with the player's own place (from 1, 0 for none) and value, and the length of the whole. */
export const reply215 = reply([u32, i32, i64, i32, i32, many(u8, rec(RankDataInfo))], (rankType, ownPlace, ownValue, map, total, infos) => {
    const mgr = RankDataMgr.Ins;
    mgr.LockRankForMsg(rankType);
    mgr.CreateRank(rankType, ownPlace, ownValue, map, total);
    for (const info of infos) mgr.GetRankByMsgLock()?.AddRankData(info);
    mgr.UnLockRankForMsg();
    Observer.dispatchEvent(EVT_RANK);
});

// Fights for places, by `RANK_TYPE`

export const CreateMyPKRankPos = ask<[pkType: number]>(31, i32);
/** @param place from 1, 0 for none */
export const reply31 = reply([i32, i32], (pkType, place) => {
    const data = AllPKMgr.Ins.GetData(pkType);
    data.SetCurRank(place);
    data.ExpireLists();
    Observer.dispatchEvent(EVT_PK_INFO);
});

export const CreateQueryPKTarget = ask<[pkType: number]>(197, i32);
export const reply197 = reply([i32, many(u8, rec(PKTarget))], (pkType, targets) => {
    const data = AllPKMgr.Ins.GetData(pkType);
    data.ClearTargetInfo();
    for (const { player, n32Position, isRobot } of targets) Object.assign(data.GetTargetInfoForMsg(), player, { n32Position, isRobot });
    data.SortTarget();
    Observer.dispatchEvent(EVT_PK_TARGETS);
});

/** The latest fights. */
export const CreatePKEventReq = ask<[pkType: number]>(208, i32);
export const reply208 = reply([i32, many(u8, rec(EventInfo))], (pkType, events) => {
    const data = AllPKMgr.Ins.GetData(pkType);
    data.ClearEventInfo();
    for (const event of events) data.AddEventInfo(event);
    data.OnEventInfoUpdateEnd();
    Observer.dispatchEvent(EVT_PK_LOG);
});

/** Buys new fights for today. */
export const CreateResetPKCountReq = pay<[pkType: number]>(211, i32);
/** @param error 0 for none */
export const reply211 = reply([i32, i32, u8, u8], (pkType, error, resets, fights) => {
    if (error) return void Observer.dispatchEvent(EVT_BATTLE_REFUSED, error);
    const data = AllPKMgr.Ins.GetData(pkType);
    data.SetResetTiems(resets);
    data.SetFightTimes(fights);
});
