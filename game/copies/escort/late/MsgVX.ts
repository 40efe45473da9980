import { payments, requests } from '#core';
import { MSG_TYPE } from '#game';
import { escortReply } from '#late';

const ask = requests(MSG_TYPE.VX),
    pay = payments(MSG_TYPE.VX);

// The escort

/** The cart leaves a stop behind. */
export const JumpDatrDot = ask(180);
export const reply180 = escortReply();
export const GetDatrAward = pay(181);
export const reply181 = escortReply();
