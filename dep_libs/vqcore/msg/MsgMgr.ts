import { type InBuffer } from '#core';

export type PreProcessMsg = (packet: InBuffer, length: number) => void;

/** Holds the game's road for received packets. */
export class MsgMgr {
    static PreProcessMsg?: PreProcessMsg;
}
