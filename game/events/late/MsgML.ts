import { i32, many, MsgRecord, push, rec, reply, requests, u16, u32 } from '#core';
import { BsnsSerInfoMgr, MSG_TYPE } from '#game';
import { ActivityMgr, PhaseItem } from '#late';

const ask = requests(MSG_TYPE.ML);

/** Progress that all players of a server share in an activity. */
export class GroupProgress extends MsgRecord({ type: u32, value: i32 }) {}

export const createReqQueryGroup = ask(234).answeredBy(234, 235);
/** How far all players together are in activities: everybody hears it, at login and after each change. */
export const reply234 = push([many(u16, rec(GroupProgress))], all => {
    for (const { type, value } of all) BsnsSerInfoMgr.Ins.updGroup(type, value);
});
/** How far the player could have come by recharging each day. */
export const reply235 = reply([rec(PhaseItem)], phase => ActivityMgr.Ins.SetMaxPhaseRet(phase));
