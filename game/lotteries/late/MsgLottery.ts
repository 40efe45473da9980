import { i32, many, Observer, payments, push, rec, reply, u8 } from '#core';
import { EVT_WEEK_LUCK, EVT_WEEK_LUCK_GOT, EVT_WEEK_LUCK_RESET, MSG_TYPE, ui } from '#game';
import { WeekLuckInfo, WeekLuckMgr } from '#late';
import { TEXT } from '#texts';

const pay = payments(MSG_TYPE.Lottery);

// The cards of the week's luck

export const GetWeekLuckReq = pay<[place: number]>(7, u8);
export const reply8 = reply([u8, u8], (result, place) => {
    if (result === 1) Observer.dispatchEvent(EVT_WEEK_LUCK_GOT, place);
    else ui.refuse(TEXT.cardAwardFailed);
});

/** The player's cards: at login, and after each draw, claim and reset. */
export const reply10 = push([many(u8, rec(WeekLuckInfo))], cards => WeekLuckMgr.Ins.ParseLuckInfos(cards));
/** Ends the cards: now the window shows them. */
export const reply11 = push([], () => Observer.dispatchEvent(EVT_WEEK_LUCK));

export const BuyWeekLuckReq = pay<[count: number, lotteryType: number]>(12, u8, i32);
export const reply13 = reply([i32, u8], (_type, result) => {
    if (result !== 1) ui.refuse(TEXT.cardDrawFailed);
});

export const ResetWeekLuckReq = pay<[lotteryType: number]>(14, i32);
export const reply15 = reply([u8, i32], result => {
    if (result === 1) Observer.dispatchEvent(EVT_WEEK_LUCK_RESET);
    else ui.refuse(TEXT.cardResetFailed);
});
