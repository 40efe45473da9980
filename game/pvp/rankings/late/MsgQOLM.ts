import { i64, rec, reply, requests } from '#core';
import { MSG_TYPE } from '#game';
import { OtherPlayerInfo, RankPlayerMgr } from '#late';

const ask = requests(MSG_TYPE.QOLM);

/** All that is shown of another player. */
export const QueryOtherUserInfoReq = ask<[userId: number]>(186, i64);
export const reply186 = reply([rec(OtherPlayerInfo)], player => RankPlayerMgr.Ins.take(player));
