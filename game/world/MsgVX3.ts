import { flag, requests } from '#core';
import { MSG_TYPE } from '#game';

/** Whether the platform tells the player that the chest is full. */
export const AskChangeNotifyState = requests(MSG_TYPE.VX3)<[isSubscribed: boolean]>(16, flag);
