import { payments } from '#core';
import { MSG_TYPE } from '#game';

const pay = payments(MSG_TYPE.VX);

/** Pays for the next line in the chat of all servers. */
export const AskCSBuy = pay(212);
