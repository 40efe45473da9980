import { flag, many, payments, push, rec, reply, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { HolyBeastLotteryInfo, HolyBeastLotteryMgr } from '#late';

const pay = payments(MSG_TYPE.VX);

/** The prizes that wait, at the login. */
export const reply240 = push([many(u8, rec(HolyBeastLotteryInfo))], all => HolyBeastLotteryMgr.Ins.SetInfo(all));
/** Draws, or draws anew. */
export const AskHolyBeastLotteryPlay = pay<[pool: number]>(241, u8);
export const reply241 = reply([rec(HolyBeastLotteryInfo)], info => HolyBeastLotteryMgr.Ins.UpdInfo(info));
export const AskHolyBeastLotteryAward = pay<[pool: number]>(242, u8);
export const reply242 = reply([flag], isPaid => isPaid && HolyBeastLotteryMgr.Ins.SetAwardSuccess());
