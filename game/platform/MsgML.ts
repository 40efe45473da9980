import { requests, u8 } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML);

/** Tells of something done on the channel's platform, for its achievement: 1 daily share, 2 followed the account, 3 certified ... */
export const CreateShareReq = ask<[kind: number]>(4, u8);
