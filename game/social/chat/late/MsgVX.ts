import { requests } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX);

/** Pays for the next line in the chat of all servers. */
export const AskCSBuy = ask(212);
