import { flag, i32, i64, i8, many, MsgRecord, rec, str, u32, u8 } from '#core';
import { _MAX_NAMESIZE } from '#game';

const COOP_NAME_SIZE = _MAX_NAMESIZE;

export const ROOM_STATE = { open: 0, fighting: 1 } as const;

/** A seat of the player's room; an empty one has no player id. */
export class CoopMemInfo extends MsgRecord({
    name: str(COOP_NAME_SIZE),
    lev: u32,
    power: u32,
    lookface: u32,
    /** The player's server. */
    gsID: u32,
    uid: i64,
    jobQuality: u8,
}) {
    /** The captain sits first. */
    isCaptain = false;

    get isOcp(): boolean {
        return this.uid !== 0;
    }
}

/** A room in the list of its map. */
export class CoopRoomInfo extends MsgRecord({
    id: i32,
    idMap: i64,
    captainName: str(COOP_NAME_SIZE),
    curNum: u8,
    seats: u8,
    /** One of `ROOM_STATE`. */
    state: u8,
}) {
    getMaxNum(): number {
        return this.seats;
    }
}

/** The room that the player sits in; id 0 when in none. */
export class CoopDetail extends MsgRecord({
    id: i32,
    seat1: rec(CoopMemInfo),
    seat2: rec(CoopMemInfo),
    seat3: rec(CoopMemInfo),
    idMap: i64,
    unused: i8,
    isCaptain: flag,
}) {}

/** A captain's call for players. */
export class CoopCall extends MsgRecord({
    id: i32,
    captainName: str(COOP_NAME_SIZE),
    idMap: i64,
    unused1: u8,
    unused2: u8,
    /** The players whom the captain of an elite copy calls: 0 everybody, 1 the guild, 2 the experience team. */
    kind: u8,
}) {}

export const ROOM_LIST = many(u8, rec(CoopRoomInfo));
