import { i32, many, rec, reply, requests, u32, u8 } from '#core';
import { MSG_TYPE, ToptenzLookInfo, ToptenzLookMgr } from '#game';

const ask = requests(MSG_TYPE.ML2);

/** Claims the experience of the world level. */
export const GetWorldExp = ask(16);

/** Places count from 0, the last one included. */
export const QueryTrainCardLookReq = ask<[rankType: number, first: number, last: number, cardKinds: number[]]>(
    17,
    u32,
    i32,
    i32,
    many(u8, u8),
);
export const reply17 = reply([u32, i32, many(u8, rec(ToptenzLookInfo))], (rankType, first, looks) =>
    ToptenzLookMgr.Ins.put(rankType, first, looks),
);
