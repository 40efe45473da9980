import { payments, u32 } from '#core';
import { MSG_TYPE } from '#game';

const pay = payments(MSG_TYPE.ML2);

/** Turns tickets into attempts at the year's boss. */
export const BuyYearNum = pay<[attempts: number]>(233, u32);
