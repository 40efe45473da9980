import { flag, i64, MsgRecord, str, u32 } from '#core';
import { _MAX_NAMESIZE } from '#game';

/** A red envelope that anybody on the server may grab. */
export class DropHbData extends MsgRecord({
    /** The envelope falls over the screen. */
    bIsShow: flag,
    hbid: u32,
    nType: u32,
    nParam1: u32,
    nParam2: u32,
    /** The name of the player whom the envelope is about. */
    username: str(_MAX_NAMESIZE),
    /** When it ends, in seconds of the server. */
    time: i64,
}) {}
