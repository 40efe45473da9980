import { many, push, rec, requests, u8 } from '#core';
import { MSG_TYPE } from '#game';
import { MainLineMapActItem, MainLineMapActMgr } from '#late';

const ask = requests(MSG_TYPE.VX3);

/** @param kind 0 the free gift, 1 the one that the package opens */
export const AskGetTaskReward = ask<[taskType: number, kind: number]>(245, u8, u8);
/** Progress on ladders; it comes by itself whenever something changes. */
export const reply245 = push([many(u8, rec(MainLineMapActItem))], items => MainLineMapActMgr.Ins.parseMapActData(items));
