import { flag, payments, push, rec, reply, requestsOnce, u32 } from '#core';
import { MSG_TYPE } from '#game';
import { d_swl_award_info, d_swl_lev_info, d_swl_task_type, SwlMgr } from '#late';

const once = requestsOnce(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

/** The gifts of all levels reached. */
export const AskSwlQuickAward = once(236);
export const reply236 = reply([flag], isOk => SwlMgr.Ins.setGetAwardRet(isOk));
export const AskSwlBuyExp = pay<[count: number]>(237, u32);
export const reply237 = reply([flag], isOk => SwlMgr.Ins.setBuyExpRet(isOk));

/** How far the player's season pass has come: at login and after each change. */
export const reply238 = push([rec(d_swl_lev_info)], info => SwlMgr.Ins.setLevInfo(info));
/** The awards that the player has taken from it: at login and after each change. */
export const reply239 = push([rec(d_swl_award_info)], info => SwlMgr.Ins.setAwardInfo(info));
/** The goals that bring the pass its experience: at login, and when others take their place. */
export const reply240 = push([rec(d_swl_task_type)], types => SwlMgr.Ins.setTaskType(types));
