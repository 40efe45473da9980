import { flag, i64, many, Observer, payments, push, rec, reply, requests, u8 } from '#core';
import {
    DrawResult,
    EVT_PET_PARK_DRAWN,
    GeneralLotteryItem,
    GeneralLotteryLog,
    GeneralLotteryMgr,
    LotteryItemMgr,
    MSG_TYPE,
    ui,
} from '#game';
import { TEXT } from '#texts';

const ask = requests(MSG_TYPE.VX),
    pay = payments(MSG_TYPE.VX);

export const AskGeneralLottery = pay<[lottery: number, draws: number, withPremiumMoney: boolean]>(123, u8, u8, flag);
export const AskGeneralLotteryLog = ask<[lottery: number]>(124, u8).answeredBy(127, 124);

export const reply123 = reply([flag, rec(DrawResult)], (ok, result) => {
    Observer.dispatchEvent(EVT_PET_PARK_DRAWN);
    if (ok) LotteryItemMgr.Ins.SetInfo(result);
    else ui.refuse(TEXT.petSearchFailed);
});

/** The log begins anew; its wins follow in one or more packets. */
export const reply124 = reply([u8], lottery => GeneralLotteryMgr.Ins.ClearLog(lottery));
export const reply127 = reply([many(u8, rec(GeneralLotteryLog))], wins => GeneralLotteryMgr.Ins.SetLog(wins));

/** The player's draws in all general lotteries: at login, and with a new day. */
export const reply125 = push([many(u8, rec(GeneralLotteryItem))], items => GeneralLotteryMgr.Ins.SetInfo(items));
/** The player has drawn: one value of a general lottery has changed. */
export const reply126 = push([u8, u8, i64], (lottery, field, value) => GeneralLotteryMgr.Ins.UpdInfo(lottery, field, value));
