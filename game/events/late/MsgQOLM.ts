import { i64, reply, requests, u32 } from '#core';
import { MSG_TYPE } from '#game';
import { ActRedoMgr } from '#late';

const ask = requests(MSG_TYPE.QOLM);

/** The highest phase that can be made up for. */
export const QueryRedoActReq = ask<[activity: number]>(228, u32);
export const reply228 = reply([u32, i64], (type, maxPhase) => ActRedoMgr.Ins.parseInfo(type, maxPhase));
