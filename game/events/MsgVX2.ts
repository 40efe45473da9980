import { requests } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX2);

export const TimeLimitActListReq = ask(1);
