import { requests, u32 } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX2);

/** Gives one item to the guild for something else. */
export const CreateExchangeReq = ask<[item: number]>(194, u32);
