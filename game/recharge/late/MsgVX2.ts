import { flag, Observer, reply, requests, u8 } from '#core';
import { EVT_AWARD_WINDOW_CLOSED, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX2);

/** The gift of a free VIP level; they are taken in order. */
export const GetFreeLevelGift = ask<[level: number]>(201, u8);
export const reply201 = reply([flag], () => Observer.dispatchEvent(EVT_AWARD_WINDOW_CLOSED));
export const GetFreeDailyGift = ask<[level: number]>(202, u8);
