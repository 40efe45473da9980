import { flag, many, Observer, payments, push, rec, reply, requests, u32, u8 } from '#core';
import { EVT_LOTTERY_BOX_RESULT, LotteryInfo, MSG_TYPE, VQLotteryInfoMgr } from '#game';
import { LotteryBoxFlag, LuckyLotteryMgr, LuckyRecord, WndLotteryBox, WndLuckyLottery } from '#late';

const ask = requests(MSG_TYPE.ML),
    pay = payments(MSG_TYPE.ML);

/** Opens one box. */
export const CreateLotteryBoxReq = pay(240);
/** The place that was won, 0 for a refusal. */
export const reply240 = reply([u8], box => box && Observer.dispatchEvent(EVT_LOTTERY_BOX_RESULT, box));

/** Opens all that are left. */
export const CreateLotteryBoxGetAllReq = pay(241);
export const reply241 = reply([flag], ok => ok && Observer.dispatchEvent(EVT_LOTTERY_BOX_RESULT, undefined));

/** Shuts all boxes again. */
export const CreateLotteryBoxResetReq = pay(242);

/** The state of the boxes: at login, after each draw and reset, and with a new day. */
export const reply242 = push([rec(LotteryInfo)], ({ u8Times, u8ResetTimes, i64GiftFlag, u32Count }) => {
    VQLotteryInfoMgr.Ins.SetLotteryInfo(u8Times, u8ResetTimes, i64GiftFlag, u32Count);
    LotteryBoxFlag.Ins.Notify();
    // A draw is shown by its own run.
    if (!u8Times && WndLotteryBox.Ins.IsSkinShow()) WndLotteryBox.Ins.OnUpdateUI();
});

/** A turn of the daily draw. */
export const createLuckyLottery = pay(243);
/** The slot that was won, 0 for a refusal. While the window is closed, the gains are let go at once. */
export const reply243 = reply([u8], slot => {
    LuckyLotteryMgr.Ins.setResult(slot);
    if (!WndLuckyLottery.Ins.IsSkinShow()) LuckyLotteryMgr.Ins.flyLucky();
});
/** What others have won since a record. */
export const createLuckyList = ask<[key: number]>(244, u32);
export const reply244 = reply([many(u8, rec(LuckyRecord))], records => LuckyLotteryMgr.Ins.addRecords(records));
