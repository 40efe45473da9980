import { i32, requests } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX2);

/** A server-war battle against one of the server's own teams. */
export const AskFightServerwarRobot = ask<[index: number]>(20, i32);
