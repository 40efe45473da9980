import { flag, Observer, payments, reply, u8 } from '#core';
import { EVT_COPY_SWEPT, MSG_TYPE } from '#game';

const pay = payments(MSG_TYPE.ML);

/** Sweeps a tower once. */
export const CreateOneKeySweepReq = pay<[activityType: number]>(192, u8);
export const reply192 = reply([flag], () => Observer.dispatchEvent(EVT_COPY_SWEPT));
