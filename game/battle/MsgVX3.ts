import { flag, i32, i64, payments, u16 } from '#core';
import { MSG_TYPE } from '#game';

const pay = payments(MSG_TYPE.VX3);

// Server-war battles of three teams; a series answers them.

/** Target 1 is one of the server's own teams. */
export const AskMsbPk = pay<[phase: number, index: number, target: number, skip: boolean]>(20, i32, i32, i64, flag);
export const AskWeekendMsbPk = pay<[own: number, ownPlace: number, target: number, place: number]>(21, i64, u16, i64, u16);
