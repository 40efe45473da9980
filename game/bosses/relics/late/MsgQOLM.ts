import { requests } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.QOLM);

/** Clears all circles that are left of the run. */
export const CircleBossOneKeyReq = ask(164);
export const CircleBoss2OneKeyReq = ask(165);
