import { Message, requests, str, text, u32, u8 } from '#core';
import { MSG_TYPE, _MAX_NAMESIZE } from '#game';

const ask = requests(MSG_TYPE.Newbie);

/** Asks for a new player's role; with an empty name and job 0 the server chooses both. */
export class MsgNewbie extends Message {
    /** The free text names the sex of the role: "1" male, "2" female, empty for no choice. */
    static create = ask<[name: string, job: number, sex: string, petType: number]>(1, str(_MAX_NAMESIZE), u8, text(u8), u32);
}
