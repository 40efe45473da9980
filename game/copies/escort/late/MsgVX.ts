import { payments, requests } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX),
    pay = payments(MSG_TYPE.VX);

// The escort, whose record follows

/** The cart leaves a stop behind. */
export const JumpDatrDot = ask(180);
export const GetDatrAward = pay(181);
