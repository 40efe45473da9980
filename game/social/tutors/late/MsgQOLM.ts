import { i64, requests } from '#core';
import { MSG_TYPE } from '#game';

/** The player doesn't want this tutor. */
export const DeclineTutorReq = requests(MSG_TYPE.QOLM)<[tutor: number]>(211, i64);
