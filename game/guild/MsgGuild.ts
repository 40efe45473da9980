import { requests } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.Guild);

/** Asks for the player's guild and place in it. */
export const CreateQueryMyInfo = ask(1);
