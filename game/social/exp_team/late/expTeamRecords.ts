import { flag, i32, i64, many, MsgRecord, rec, str, u16, u32, u8, type Field } from '#core';
import { _MAX_NAMESIZE, EXP_TEAM_SEATS, GetJobRCFlagByLookID, ownAttr, ATTR, s_team, ui } from '#game';
import { TEXT } from '#texts';

/** A member as the server describes him. */
export class ExpTeamMemberInfo extends MsgRecord({
    uid: i64,
    name: str(_MAX_NAMESIZE),
    look_face: u32,
    job_quality: u8,
    is_leader: flag,
    lev: u16,
    /** His seat: 0 for the leader, 1 and 2 for the others. */
    index: u8,
}) {}

const MEMBER = rec(ExpTeamMemberInfo);

/** The player's own team; its members are the others. */
export class SelfExpTeamInfo extends MsgRecord({
    /** 0 without a team. */
    team_id: i64,
    is_leader: flag,
    index: u8,
    /** The skill that a full team can claim; 0 for none. */
    limit_skill: u32,
    members: many(u8, MEMBER),
}) {}

/** Always so many records; empty seats have the id 0. */
const SEATS: Field<ExpTeamMemberInfo[]> = {
    read: r => Array.from({ length: EXP_TEAM_SEATS }, () => MEMBER.read(r)).filter(it => it.uid),
    write(w, all) {
        for (let i = 0; i < EXP_TEAM_SEATS; i++) MEMBER.write(w, all[i] ?? new ExpTeamMemberInfo());
    },
};

/** A team that invites the player. */
export class ExpTeamInfo extends MsgRecord({ pos: u16, team_id: i64, members: SEATS }) {
    get isFull(): boolean {
        return this.members.length >= EXP_TEAM_SEATS;
    }

    get hasSameJobWithSelf(): boolean {
        return this.members.some(it => isSameJob(it.look_face, ownAttr(ATTR.look)));
    }

    get name(): string {
        return ui.text(TEXT.expTeamOf, this.members[0]?.name ?? '');
    }
}

export const isSameJob = (look: number, other: number): boolean => GetJobRCFlagByLookID(look) === GetJobRCFlagByLookID(other);

/** Speed-ups of a tier that the player has given and received today. */
export class ExpTeamBuyInfo extends MsgRecord({ rank: u8, send_num: u8, receive_num: u8 }) {}

/** What a member has done for the team. */
export class ExpTeamHistoryInfo extends MsgRecord({ userId: i64, copyCnt: u8, spdUpCnt: u8 }) {}

/** A leader looks for members on the whole server. */
export class ExpTeamGlobalInvitation extends MsgRecord({
    idGlobalInvite: i64,
    idExpTeam: i64,
    /** The leader's level, and how far that of a member may be from it. */
    u16UserLev: u16,
    u8Job: u8,
    u8DiffLev: u8,
    /** 0 for none. */
    u8PrivilegeCardType: u8,
    nEndTime: i64,
    leaderName: str(_MAX_NAMESIZE),
}) {
    isLevMatched(lev: number): boolean {
        return Math.abs(lev - this.u16UserLev) <= this.u8DiffLev;
    }
    getMinLev(): number {
        return Math.max(0, this.u16UserLev - this.u8DiffLev);
    }
    getMaxLev(): number {
        return Math.min(s_team.Ins.maxLev, this.u16UserLev + this.u8DiffLev);
    }
}

/** What a member has done about the reward, in place of a rolled number. */
export const ROLL = { notYet: 0, givenUp: -1 };

/** The members' rolls for a reward. */
export class ExpTeamRollData extends MsgRecord({
    idTeam: i64,
    i32LeaderRoll: i32,
    i32Teammate1Roll: i32,
    i32Teammate2Roll: i32,
    /** 0 while there is none. */
    u32GiftId: u32,
    u8GiftState: u8,
    u8HasAct: u8,
}) {
    /** By the members' seats. */
    get rollResults(): number[] {
        return [this.i32LeaderRoll, this.i32Teammate1Roll, this.i32Teammate2Roll];
    }
    hasFinish(): boolean {
        return !!this.u8GiftState;
    }
    hasAnyAct(): boolean {
        return !!this.u8HasAct;
    }
}

export class ExpTeamSkillInfo extends MsgRecord({ is4CurrentBattle: flag, isGot: flag, nType: u8, nCnt: u8, nSkillID: u32 }) {
    get isValid(): boolean {
        return !!this.nCnt && !!this.nSkillID;
    }
    get isValid4Battle(): boolean {
        return this.is4CurrentBattle || this.isValid;
    }
}

/** A player whom the server recommends to a leader. */
export class ExpTeamInviteInfo extends MsgRecord({
    idUser: i64,
    userName: str(_MAX_NAMESIZE),
    u32Lookface: u32,
    u8Quality: u8,
    u16Lev: u16,
    bPrivilegeCard1: flag,
    bPrivilegeCard4: flag,
    bOnline: flag,
    /** 0 a stranger; 1 followed by the player, 2 follows him, 3 both. */
    u8FocusState: u8,
    nBattlePower: i64,
}) {}
