import { MsgRecord, i32, str, u32, u8 } from '#core';
import { GUILD_NAME_LEN, _MAX_NAMESIZE } from '#game';

const NAME = str(_MAX_NAMESIZE),
    GUILD_NAME = str(GUILD_NAME_LEN);

/** A fight for a mine, as it is announced to the guild. */
export class MineChatLog extends MsgRecord({
    idMine: u32,
    szUser1Name: NAME,
    szUser1GuildName: GUILD_NAME,
    szUser2Name: NAME,
    szUser2GuildName: GUILD_NAME,
    u8User1IsAtker: u8,
    u8AtkType: u8,
    i32ItemNum: i32,
    u8User1Win: u8,
}) {}
