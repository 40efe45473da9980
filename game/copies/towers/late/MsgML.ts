import { flag, Observer, reply, requests, u8 } from '#core';
import { EVT_COPY_SWEPT, MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.ML);

/** Sweeps a tower once. */
export const CreateOneKeySweepReq = ask<[activityType: number]>(192, u8);
export const reply192 = reply([flag], () => Observer.dispatchEvent(EVT_COPY_SWEPT));
