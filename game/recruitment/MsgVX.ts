import { requests, u8 } from '#core';
import { MSG_TYPE } from '#game';

const ask = requests(MSG_TYPE.VX);

/** Asks for the formation of god mercenaries of a formation type. */
export const AskGmPvpFormation = ask<[formation: number]>(1, u8);
