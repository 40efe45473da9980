import { i32, MsgRecord, u8 } from '#core';

/** What a throw has led to: a move of the piece, then events. */
export class PosInfo extends MsgRecord({
    /** 0 a move, 1 to 4 an event. */
    rs: u8,
    /** Face of the first die, or the event's parameter. */
    rp: i32,
    /** The square reached. */
    pos: u8,
    /** Face of the second die, 0 without one. */
    rp2: u8,
}) {}
