import { payments, u8 } from '#core';
import { MSG_TYPE } from '#game';

const pay = payments(MSG_TYPE.ML);

/** Completes a guild task for premium money. */
export const CreateOneKeyTask = pay<[type: number, chapter: number]>(212, u8, u8);
