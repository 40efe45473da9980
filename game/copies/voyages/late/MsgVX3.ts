import { flag, i64, Observer, payments, reply, requests, requestsOnce, rest, u32, u8 } from '#core';
import { EVT_VOYAGE_DISPATCHED, EVT_VOYAGE_GIFT_TAKEN, MSG_TYPE } from '#game';
import { GodExploreMgr, type UserVoyageInfo, type VoyaInfo } from '#late';

const ask = requests(MSG_TYPE.VX3),
    once = requestsOnce(MSG_TYPE.VX3),
    pay = payments(MSG_TYPE.VX3);

// Voyages. The answer to a refused request is empty.

export const UserVoyageInfoReq = ask(175);
export const reply175 = reply([rest], r => GodExploreMgr.Ins.parseUserVoyageInfo(r));

export const QueryUserVoyageInfoListReq = ask(176);
export const reply176 = reply([rest], r => GodExploreMgr.Ins.parseUserVoyageInfoList(r));

/** New tasks in place of those on offer. @param payment 0 free, 1 with refresh items, 2 with premium money */
export const UserVoyageInfoRefreshReq = pay<[payment: number]>(177, u8);
/** The player's record, then the list. */
export const reply177 = reply([rest], r => {
    if (!r.left) return;
    GodExploreMgr.Ins.parseUserVoyageInfo(r);
    GodExploreMgr.Ins.parseUserVoyageInfoList(r);
});

/** Sends a card on the task of a slot. */
export const UserVoyageReceiveReq = pay<[slot: number, card: number]>(178, u8, i64);
/** The slot, then the task that runs there now. */
export const reply178 = reply([u8, rest], (slot, r) => {
    if (!r.left) return;
    GodExploreMgr.Ins.updVoyaInfoByPos(slot);
    GodExploreMgr.Ins.updVoyaListByTaskId(r);
    Observer.dispatchEvent(EVT_VOYAGE_DISPATCHED);
});

export const UserVoyageCompleteTaskReq = once<[task: number]>(179, u32).from((task: VoyaInfo) => [task.nTaskId]);
/** The task's id, the offer that takes its place, and the player's record. */
export const reply179 = reply([rest], r => {
    if (!r.left) return;
    GodExploreMgr.Ins.updGotVoyaList(r);
    GodExploreMgr.Ins.updVoyaListByTaskId(r);
    GodExploreMgr.Ins.parseUserVoyageInfo(r);
});

/** Ends a voyage. @param isFreeOrItem false pays with premium money */
export const UserVoyageSpeedReq = pay<[isFreeOrItem: boolean, task: number]>(180, flag, u32).from(
    (isFreeOrItem: boolean, task: VoyaInfo) => [isFreeOrItem, task.nTaskId],
);
export const reply180 = reply([rest], r => void (r.left && GodExploreMgr.Ins.updVoyaListByTaskId(r)));

export const UserVoyageLevelUpReq = once<[level: number]>(181, u8).from((info: UserVoyageInfo) => [info.nExpLev]);
export const reply181 = reply([rest], r => void (r.left && GodExploreMgr.Ins.parseUserVoyageInfo(r)));

export const GetVoyagePrivilegeAwardReq = once(182);
export const reply182 = reply([rest], r => {
    if (!r.left) return;
    GodExploreMgr.Ins.parseUserVoyageInfo(r);
    Observer.dispatchEvent(EVT_VOYAGE_GIFT_TAKEN);
});
