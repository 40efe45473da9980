import { Message, requests, str, text, u32, u8 } from '#core';
import { MSG_TYPE, _MAX_NAMESIZE } from '#game';

const ask = requests(MSG_TYPE.Newbie);

/** Asks for a new player's role; with an empty name and job 0 the server chooses both. */
export class MsgNewbie extends Message {
    static create = ask<[name: string, job: number, extra: string, petType: number]>(1, str(_MAX_NAMESIZE), u8, text(u8), u32);
}
