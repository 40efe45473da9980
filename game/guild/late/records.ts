import { flag, i32, i64, MsgRecord, str, u16, u32, u8 } from '#core';
import { GUILD_NAME_LEN, _MAX_NAMESIZE } from '#game';

/** A guild of the list. */
export class GuildInfo extends MsgRecord({
    idGuild: i64,
    guildName: str(GUILD_NAME_LEN),
    lev: u8,
    leaderName: str(_MAX_NAMESIZE),
    memberNum: u16,
    /** Its place among the guilds, from 1. */
    pos: u16,
    battlePower: i64,
    /** The player's application to it waits. */
    bIsSendJoin: flag,
    /** One of `JOIN_CONDITION`, and its value. */
    joinLimitType: u8,
    joinLimitParam: u32,
}) {}

export class GuildMemberInfo extends MsgRecord({
    idMember: i64,
    userName: str(_MAX_NAMESIZE),
    job: u8,
    jobQuality: u8,
    userLev: u16,
    vipLev: u8,
    lookface: u32,
    battlePower: i64,
    /** Place in the arena, from 0; negative for none. */
    pvpPos: i32,
    /** Contribution, in all and today. */
    totalPoint: u32,
    todayPoint: u32,
    totalDevote: u32,
    bIsOnline: flag,
    /** YYMMDDhhmm. */
    loginTimeStamp: u32,
    huntPoint: u32,
    /** The member may take a box of the guild contend. */
    u8PkBoxState: u8,
}) {}

/** Somebody who wants to join. */
export class GuildJoinInfo extends MsgRecord({
    idTarget: i64,
    userName: str(_MAX_NAMESIZE),
    lev: u16,
    vipLev: u8,
    lookFace: u32,
    jobQuality: u8,
    battlePower: i64,
    /** Place in the arena, from 0; negative for none. */
    PKPos: i32,
}) {}

export class GuildLogInfo extends MsgRecord({
    timestamp: u32,
    /** One of `GUILD_LOG`. */
    action: u8,
    operatorName: str(_MAX_NAMESIZE),
    targetName: str(_MAX_NAMESIZE),
    param: u32,
}) {}

export class JoinConditionInfo extends MsgRecord({ JoinConditionType: u8, JoinConditionValue: u32 }) {}

/** A change of the guild, or of the player as its member. */
export class GuildAttrRecord extends MsgRecord({ u8AttrType: u8, i64Val: i64 }) {}
