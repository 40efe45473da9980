import { flag, i32, i8, payments, reply, requests, u32, u8 } from '#core';
import { MSG_TYPE, showTaskResult } from '#game';

const ask = requests(MSG_TYPE.VX2),
    pay = payments(MSG_TYPE.VX2);

/** Starts the treasure task anew: 1 pays with a ticket, 0 with premium money. */
export const CreateResetTask = pay<[withTicket: number]>(128, u8);
export const reply128 = reply([i8], result => void showTaskResult(result));

/** Reports progress that only the client can see, such as a hint that was read. */
export const AskSetAchieveVal = ask<[type: number, value: number]>(129, i32, u32);
export const reply129 = reply([flag, u32], (isSet, value) => console.log(`Set achieve manually: ${+isSet} ${value}`));
