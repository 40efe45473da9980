import { payments, u32 } from '#core';
import { MSG_TYPE } from '#game';

const pay = payments(MSG_TYPE.VX2);

/** Gives one item to the guild for something else. */
export const CreateExchangeReq = pay<[item: number]>(194, u32);
