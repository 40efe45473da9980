import { deeds, i64 } from '#core';
import { MSG_TYPE } from '#game';

/** The player doesn't want this tutor. */
export const DeclineTutorReq = deeds(MSG_TYPE.QOLM)<[tutor: number]>(211, i64);
