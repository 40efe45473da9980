import { requests, str } from '#core';
import { MSG_TYPE, _SDK_UID_MAX_SIZE } from '#game';

const ask = requests(MSG_TYPE.QOLM);

/** Binds the player to the one who invited him. */
export const SetInvitee = ask<[inviter: string]>(3, str(_SDK_UID_MAX_SIZE));
