import { requests, text, u16 } from '#core';
import { MSG_TYPE } from '#game';

/** Stores the address of the player's picture on the platform, for others to see. */
export const QuerySetSDKLookface = requests(MSG_TYPE.QOLM)<[address: string]>(152, text(u16));
