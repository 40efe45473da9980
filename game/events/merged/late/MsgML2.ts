import { i32, Observer, payments, reply, u32, u8 } from '#core';
import { EVT_WHEEL_RESULT, MSG_TYPE } from '#game';

const pay = payments(MSG_TYPE.ML2);

/** @param wheel 100 after the first merge of servers, 101 after the second */
export const AskMixWheel = pay<[draws: number, wheel: number]>(232, u8, u32);
/** The item that a single draw has won, -1 for a refusal. */
export const reply232 = reply([i32], itemType => Observer.dispatchEvent(EVT_WHEEL_RESULT, itemType));
