import { i32, i64, MsgRecord, str, u32, u8 } from '#core';
import { _MAX_NAMESIZE, recs } from '#game';

export const MAX_EXP_TEAM_NUM = 3;

/** A member of an experience team; without an id the seat is empty. */
export class ExpTeamPlayInfo extends MsgRecord({
    nPos: u8,
    nQuality: u8,
    u32LookFace: u32,
    i64BattlePower: i64,
    idUser: i64,
    szName: str(_MAX_NAMESIZE),
}) {}

/** A ranked team. Places count from 0; the value is the best map that it has cleared. */
export class ExpTeamToptenzInfo extends MsgRecord({
    n32Position: i32,
    idTeam: i64,
    i64Val: i64,
    playerInfo: recs(MAX_EXP_TEAM_NUM, ExpTeamPlayInfo),
}) {}

export class ExpTeamTopHeader extends MsgRecord({ i32Type: i32, n32ToptenzRecNum: i32, u8Num: u8, nUserPos: i32, nPosValve: i64 }) {}
