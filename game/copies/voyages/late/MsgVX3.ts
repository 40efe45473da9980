import { flag, i64, Observer, payments, push, reply, requests, rest, u32, u8 } from '#core';
import { EVT_VOYAGE_DISPATCHED, EVT_VOYAGE_GIFT_TAKEN, MSG_TYPE } from '#game';
import { GodExploreMgr, type UserVoyageInfo, type VoyaInfo } from '#late';

const ask = requests(MSG_TYPE.VX3),
    pay = payments(MSG_TYPE.VX3);

// Voyages. Whatever changes them is followed by the record (175) or the list (176).

export const UserVoyageInfoReq = ask(175);
export const reply175 = push([rest], r => GodExploreMgr.Ins.parseUserVoyageInfo(r));

export const QueryUserVoyageInfoListReq = ask(176);
export const reply176 = push([rest], r => GodExploreMgr.Ins.parseUserVoyageInfoList(r));

/** New tasks in place of those on offer. @param payment 0 free, 1 with refresh items, 2 with premium money */
export const UserVoyageInfoRefreshReq = pay<[payment: number]>(177, u8);

/** Sends a card on the task of a slot. */
export const UserVoyageReceiveReq = pay<[slot: number, card: number]>(178, u8, i64);
export const reply178 = reply([], () => Observer.dispatchEvent(EVT_VOYAGE_DISPATCHED));

export const UserVoyageCompleteTaskReq = ask<[task: number]>(179, u32).from((task: VoyaInfo) => [task.nTaskId]);

/** Ends a voyage. @param isFreeOrItem false pays with premium money */
export const UserVoyageSpeedReq = pay<[isFreeOrItem: boolean, task: number]>(180, flag, u32).from(
    (isFreeOrItem: boolean, task: VoyaInfo) => [isFreeOrItem, task.nTaskId],
);

export const UserVoyageLevelUpReq = ask<[level: number]>(181, u8).from((info: UserVoyageInfo) => [info.nExpLev]);

export const GetVoyagePrivilegeAwardReq = ask(182);
export const reply182 = reply([], () => Observer.dispatchEvent(EVT_VOYAGE_GIFT_TAKEN));
