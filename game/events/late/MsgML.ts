import { i32, many, MsgRecord, push, rec, requests, u16, u32 } from '#core';
import { BsnsSerInfoMgr, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML);

/** Progress that all players of a server share in an activity. */
export class GroupProgress extends MsgRecord({ type: u32, value: i32 }) {}

export const createReqQueryGroup = ask(234);
export const reply234 = push([many(u16, rec(GroupProgress))], all => {
    for (const { type, value } of all) BsnsSerInfoMgr.Ins.updGroup(type, value);
});
