import { requests, u32 } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML2);

/** Turns tickets into attempts at the year's boss. */
export const BuyYearNum = ask<[attempts: number]>(233, u32);
