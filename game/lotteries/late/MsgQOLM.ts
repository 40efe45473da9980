import { many, push, rec, reply, requests, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { GrandWinner, GroupLotteryInfo, QmdbMgr, UserGroupLotteryData } from '#late';

const ask = requests(MSG_TYPE.QOLM);

// The group lottery

/** How many take part in the round: everybody hears it, at login and after each change. */
export const reply240 = push([many(u8, rec(GroupLotteryInfo))], infos => QmdbMgr.Ins.parseInfoList(infos));
/** The player's own part in the round: at login and after each change. */
export const reply241 = push([many(u8, rec(UserGroupLotteryData))], data => QmdbMgr.Ins.parseDataList(data));
export const ParticipateGroupLotteryReq = ask<[type: number]>(243, u8);
export const RecvGroupLotteryPhaseGiftReq = ask<[stage: number]>(244, u8);
/** The winners of the last rounds: an answer for each. */
export const QueryGLGrandUserReq = ask<[type: number]>(245, u8);
export const reply245 = reply([rec(GrandWinner)], winner => QmdbMgr.Ins.addGrandUser(winner));
