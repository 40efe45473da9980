import { flag, i64, reply, requests, u8 } from '#core';
import { MSG_TYPE, PetShowOffMgr, SerTimeMgr, tipResult } from '#game';

const ask = requests(MSG_TYPE.ML2);

/** Shows a card off in the chat. */
export const ShowPetCardSkillReq = ask<[card: number, kind: number]>(45, i64, u8);

export const reply45 = reply([flag], ok => {
    if (ok) PetShowOffMgr.Ins.SetLastShowOffTS(SerTimeMgr.Ins.NowRelSec);
    tipResult(ok, 77110005, 77110006);
});
