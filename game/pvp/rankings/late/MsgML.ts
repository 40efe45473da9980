import { many, Observer, push, requests, u32, u8 } from '#core';
import { EVT_RANK_OVERVIEW, MSG_TYPE } from '#game';
import { RankTotalMgr } from '#late';

const ask = requests(MSG_TYPE.ML);

/** Worships the best of a ranking. `ATTR.worshipped` tells what came of it. */
export const CreateToptenzWorshipReq = ask<[rankType: number]>(204, u32);
export const CreateOneKeyWorshipReq = ask(205);

/** Which rankings the overview offers. */
export const reply206 = push([many(u8, u32)], rankTypes => {
    for (const type of rankTypes) RankTotalMgr.Ins.InitDataByToptype(type);
    Observer.dispatchEvent(EVT_RANK_OVERVIEW);
});
