import { flag, payments, requests, requestsOnce, str, u8 } from '#core';
import { MSG_TYPE, _MAX_NAMESIZE } from '#game';

const ask = requests(MSG_TYPE.Guild),
    once = requestsOnce(MSG_TYPE.Guild),
    pay = payments(MSG_TYPE.Guild);

/** Asks for the player's guild and place in it. */
export const CreateQueryMyInfo = ask(1);

/** Gives the guild another name. @param paid with premium money, else for free */
export const CreateSetGuildName = pay<[name: string, paid: boolean]>(2, str(_MAX_NAMESIZE), flag);

/** Claims one of the three activity boxes. */
export const CreateGetActiveGiftReq = once<[box: number]>(160, u8);
