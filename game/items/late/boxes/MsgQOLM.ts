import { payments, u32, u8 } from '#core';
import { MSG_TYPE } from '#game';

const pay = payments(MSG_TYPE.QOLM);

/** Puts a box into the slot that is free. The slot's new content comes with each answer. */
export const PlaceTimedBoxReq = pay<[itemType: number]>(64, u32).answeredBy(62);
/** Opens the box of a slot. Time that is left costs premium money. */
export const OpenTimedBoxReq = pay<[slot: number]>(65, u8).answeredBy(62);
