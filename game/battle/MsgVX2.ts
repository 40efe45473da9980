import { i32, payments } from '#core';
import { MSG_TYPE } from '#game';

const pay = payments(MSG_TYPE.VX2);

/** A server-war battle against one of the server's own teams. */
export const AskFightServerwarRobot = pay<[index: number]>(20, i32);
