import { reply, requests, u16 } from '#core';
import { AMDynInfoMgr, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML);

/** Has the server work out anew how much the bag holds. */
export const createUpdBagMaxA = ask<[]>(60);

/** The pushes up to `reply64` belong to one operation, which this method names (`GAIN`). */
export const reply63 = reply([u16], method => AMDynInfoMgr.Ins.LockGroup(method));
export const reply64 = reply([], () => AMDynInfoMgr.Ins.UNLockGroup());
