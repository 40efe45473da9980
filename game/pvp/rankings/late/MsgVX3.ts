import { flag, i32, i64, many, Observer, push, rec, reply, requests, u32, u8 } from '#core';
import { EVT_RANK, MSG_TYPE, recs } from '#game';
import { RankDataInfo, RankDataMgr, TopUserInfo, ToptenzPushMgr, ToptenzUserName } from '#late';

/** How many names of yesterday's ranking are told. */
const YESTERDAY_PLACES = 20;

const ask = requests(MSG_TYPE.VX3);

/** The list of a ranking's last finished period. */
export const QueryLastToptenzResultReq = ask<[rankType: number]>(190, u32);
export const reply190 = reply(
    [u32, i32, i64, i32, flag, many(u8, rec(RankDataInfo))],
    (rankType, ownPlace, ownValue, total, tookPart, infos) => {
        const mgr = RankDataMgr.Ins;
        mgr.CreateLastRank(rankType, ownPlace, ownValue, total, tookPart);
        for (const info of infos) mgr.getLastRankByType(rankType)!.AddRankData(info);
        Observer.dispatchEvent(EVT_RANK);
    },
);

/** Players at the top. */
export const reply191 = push([many(u8, rec(TopUserInfo))], users => ToptenzPushMgr.Ins.addUsers(users));
/** How a ranking stood at the day's close. */
export const reply192 = push([u32, i32, u32, recs(YESTERDAY_PLACES, ToptenzUserName)], (rankType, ownPosition, date, places) =>
    ToptenzPushMgr.Ins.setResult({ rankType, names: places.map(it => it.szName), ownPosition, date }),
);
