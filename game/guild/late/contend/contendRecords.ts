import { flag, i32, i64, MsgRecord, rec, row, str, u16, u32, u8, type Field } from '#core';
import { GUILD_NAME_LEN, OtherGloryFormation, SKILL_MAIN_TYPES, SKIN_SKILL_CFG, SKIN_SKILL_NUM, _MAX_NAMESIZE } from '#game';

/** A player of the contend; id 0 is nobody. */
export class UserBaseInfo extends MsgRecord({
    idUser: i64,
    idGuild: i64,
    u16UserLev: u16,
    szName: str(_MAX_NAMESIZE),
    u8VipLev: u8,
    u8FreeVip: u8,
    u32Lookface: u32,
    i64BattlePower: i64,
    u8JobQuality: u8,
}) {}

/** One of the two guilds. */
export class GuildBattleInfo extends MsgRecord({ idGuild: i64, nBattlePower: i64, nScore: u32, szGuildName: str(GUILD_NAME_LEN) }) {}

const PAIR: Field<GuildBattleInfo[]> = {
    read: r => [0, 1].map(() => rec(GuildBattleInfo).read(r)),
    write: (w, pair) => [0, 1].forEach(i => rec(GuildBattleInfo).write(w, pair[i] ?? new GuildBattleInfo())),
};

/** Two guilds that contend with each other, and the winner's id; 0 until the end. */
export class GuildBattleGroup extends MsgRecord({ guilds: PAIR, idWiner: i64 }) {}

export class GuildBattleFortInfo extends MsgRecord({
    nFortId: i32,
    /** Since when it is held, in server seconds. */
    nBeginTime: i32,
    /** The holder. */
    user: rec(UserBaseInfo),
}) {}

/** A fight for a fort. */
export class GuildBattleLog extends MsgRecord({
    nFort: i32,
    /** 1: the attacker won. */
    u8Win: u8,
    nBattleReport: i64,
    nTime: i32,
    atker: rec(UserBaseInfo),
    defender: rec(UserBaseInfo),
}) {}

export class GuildPkBoxInfo extends MsgRecord({
    nPos: u8,
    /** What was in the box; 0 while it is closed. */
    nItemType: u32,
    nNum: u32,
    /** The player who took the box; 0 for nobody. */
    idUser: i64,
    /** Until when it can be taken, in server seconds. */
    nTime: i64,
    szName: str(_MAX_NAMESIZE),
}) {}

/** Another player's formation for the contend or for the mines. */
export class OtherPosInfo extends MsgRecord({
    idTarget: i64,
    formation: rec(OtherGloryFormation),
    /** In the order of `SKILL_MAIN_TYPES`. */
    skills: row(SKIN_SKILL_NUM, u32),
    isHiden: flag,
}) {
    get ftype(): number {
        return this.formation.ftype;
    }

    GetCardByPos(pos: number): number {
        return this.formation.cardTypeArr[pos - 1] ?? 0;
    }

    getSkillByCtrlIdx(control: number): number {
        return this.skills[SKILL_MAIN_TYPES.indexOf(SKIN_SKILL_CFG.main_types[control])] ?? 0;
    }
}
