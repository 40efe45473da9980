import { flag, i64, MsgRecord, str, u16, u32, u8 } from '#core';
import { _MAX_NAMESIZE } from '#game';

/** The holder of an altar. */
export class VieBattlePosInfo extends MsgRecord({
    u8Pos: u8,
    idUser: i64,
    u8HpPercent: u8,
    u16UserLev: u16,
    u16TransferLev: u16,
    i64BattlePower: i64,
    u32Lookface: u32,
    szName: str(_MAX_NAMESIZE),
}) {}

/** A fight for an altar: attacker, defender, how it ended, and when. */
export class VieBattlePKLog extends MsgRecord({ szName1: str(_MAX_NAMESIZE), szName2: str(_MAX_NAMESIZE), u8Status: u8, i64Time: i64 }) {}

/** What the last fight has cost the holder. */
export class VieBattleBlood extends MsgRecord({ u8RemainHpPercent: u8, u8DamageHpPercent: u8, bPKWin: flag }) {}
