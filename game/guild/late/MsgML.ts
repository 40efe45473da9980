import { requests, u8 } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML);

/** Completes a guild task for premium money. */
export const CreateOneKeyTask = ask<[type: number, chapter: number]>(212, u8, u8);
