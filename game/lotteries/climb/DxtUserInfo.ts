import { i64, MsgRecord, rec, str, u32, u8 } from '#core';
import { _MAX_NAMESIZE, ToptenzUserTraCard } from '#game';

/** Another player on a floor of the climb. */
export class DxtUserInfo extends MsgRecord({
    idUser: i64,
    szName: str(_MAX_NAMESIZE),
    u32Lookface: u32,
    u32Gsid: u32,
    trainCard: rec(ToptenzUserTraCard),
}) {}

/** `status` is one of `CLIMB_BOSS`. */
export class ClimbBoss extends MsgRecord({ id: u8, status: u8 }) {}
