import { flag, i32, i64, many, MsgRecord, Observer, payments, push, rec, reply, u32, u8 } from '#core';
import {
    EVT_DRAW_ACTIVITY,
    EVT_EGG_OPENED,
    EVT_EGG_STATE,
    EVT_EGGS_OPENED,
    EVT_WHEEL_POINTS,
    EVT_WHEEL_RESULT,
    MSG_TYPE,
    VQLotteryInfoMgr,
} from '#game';
import { VQRouletteRecordMgr } from '#late';

const pay = payments(MSG_TYPE.ML2);

/** The treasure wheel: free draws, all draws, and whether they count twice. */
export const reply247 = push([u8, u32, flag], (free, total, isDouble) => {
    const wheel = VQLotteryInfoMgr.Ins;
    wheel.FreeTime = free;
    wheel.Total = total;
    wheel.Double = isDouble;
});

/** The draw event that is open now, one of `DRAW_ACTIVITY`, with its start and end in seconds. */
export const reply240 = push([u8, u32, u32], (kind, start, end) => {
    VQLotteryInfoMgr.Ins.OpenLottery = kind;
    VQLotteryInfoMgr.Ins.SetEggTime(start, end);
    Observer.dispatchEvent(EVT_DRAW_ACTIVITY);
});

/** Bits of the broken eggs, and the player's points. */
export const reply241 = push([i64, u32], (broken, points) => {
    VQLotteryInfoMgr.Ins.SetEggInfo(broken, points);
    Observer.dispatchEvent(EVT_EGG_STATE);
});

/** How eggs are paid. */
export const EGG_PAYMENT = { hammers: 1, money: 2 } as const;

export const AskOpenEgg = pay<[egg: number, payment: number]>(242, u8, u8);
/** The egg's number, 0 for a refusal. */
export const reply242 = reply([u8], egg => egg && Observer.dispatchEvent(EVT_EGG_OPENED, egg));

export const AskOpenEggs = pay<[count: number, payment: number]>(243, u8, u8);
/** Bits of the eggs' places: 1 to 6, and 7 for the big egg. */
export const reply243 = reply([u8], places => places && Observer.dispatchEvent(EVT_EGGS_OPENED, places));

export const CreateLuckyWheelReq = pay<[draws: number]>(244, u8);
/** What the pointer stops on, -1 for a refusal. */
export const reply244 = reply([i32], itemType => Observer.dispatchEvent(EVT_WHEEL_RESULT, itemType));

export class WonItem extends MsgRecord({ itemType: i64, item_data: i32 }) {}

/** All that ten or fifty draws of the wheel have brought, in their order. */
export const reply245 = push([many(u8, rec(WonItem))], items => VQRouletteRecordMgr.Ins.showGotTen(items));

/** The points by which the player stands in the wheel's ranking. */
export const reply246 = push([i64], points => {
    VQRouletteRecordMgr.Ins.setPoint(points);
    Observer.dispatchEvent(EVT_WHEEL_POINTS);
});
