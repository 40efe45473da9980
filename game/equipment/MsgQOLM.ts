import { i64, many, requests, u8 } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.QOLM);

/** Puts pieces on the role. @stub equipment */
export const EquipPlayerReq = ask<[uids: number[]]>(92, many(u8, i64));
