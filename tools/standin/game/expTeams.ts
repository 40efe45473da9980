// The experience teams: up to three players who stay together. Simulated ones found some, and join those of real players.
import { ATTR, DAY_SECONDS, EXP_TEAM_CFG, EXP_TEAM_SEATS, HOUR_SECONDS, KEEP_OFF, TEAM_SKILL } from '#game';
import {
    ExpTeamInfo,
    ExpTeamMemberInfo,
    ExpTeamRollData,
    ExpTeamSkillInfo,
    MsgVX,
    MsgVX2,
    MsgVX3,
    ROLL,
    s_exp_team_skill,
    SelfExpTeamInfo,
} from '#late';
import type { Connection } from './Connection';
import { tellFriendsOf } from './friends';
import { giftOf } from './items';
import { sendMail } from './mail';
import { findPeople, personOf } from './people';
import { findPlayer, playingOn, roleOf } from './players';
import type { Realm } from './Realm';
import { attr, keepsOff } from './role';
import { roleState, serverState, tells } from './state';

export interface ExpTeam {
    id: number;
    /** Player ids, the leader's first. */
    members: number[];
    notice: string;
    /** What members have done for the team. */
    deeds: Record<number, { speedUps: number; copies: number } | undefined>;
    /** The skill that a full team may claim now. */
    limitSkill: number;
    /** Numbers from 1 to 100 by member, or one of `ROLL`. */
    roll: { gift: number; rolls: Record<number, number | undefined>; isOver: boolean };
}

/** The highest number of a roll. */
const DIE = 100;
/** The first of the gifts for which teams roll, and how many there are. */
const FIRST_GIFT = 458000,
    GIFTS = 3;

/** Rewards change at midnight and noon, skills at six. */
const SKILL_HOUR = 6;
const ZONE = 8 * HOUR_SECONDS;

/** Counts the half days that begin at an hour of the server and twelve hours later. */
const halfDay = (r: Realm, hour: number) => Math.floor((r.now + ZONE - hour * HOUR_SECONDS) / (DAY_SECONDS / 2));

const state = serverState('experienceTeams', () => ({ lastId: 0, teams: [] as ExpTeam[] }));

/** Teams that invite the player, the latest first. */
const invitations = roleState('expTeamInvitations', () => ({ teams: [] as number[] }));
/** When each team has last invited him, by its id. */
const invitedAt = roleState('expTeamInvitedAt', () => ({}) as Record<number, number | undefined>);

/** The skills that the player has, by `TEAM_SKILL`: for so many battles, one of which may run now. */
export const teamSkills = roleState(
    'expTeamSkills',
    () => ({}) as Record<number, { skill: number; battles: number; isOn: boolean; isGot: boolean }>,
);

/** The half day in which the player last rolled for a reward. */
const lastRoll = roleState('expTeamLastRoll', () => ({ halfDay: -1 }));

export const expTeams = (r: Realm): readonly ExpTeam[] => state(r).teams;
export const expTeamOf = (r: Realm, player: number): ExpTeam | undefined => expTeams(r).find(it => it.members.includes(player));
export const isTeamFull = (c: Connection): boolean => expTeamOf(c, c.role.id)?.members.length === EXP_TEAM_SEATS;
export const deedsOf = (team: ExpTeam, player: number) => (team.deeds[player] ??= { speedUps: 0, copies: 0 });

const rolesIn = (r: Realm, team: ExpTeam) => team.members.flatMap(id => (personOf(id) ? [] : (roleOf(r, id) ?? [])));
export const playingInTeam = (r: Realm, team: ExpTeam) => playingOn(r).filter(c => team.members.includes(c.role.id));

/** @param members player ids, the leader's first */
export function foundTeam(r: Realm, ...members: number[]): ExpTeam {
    const team: ExpTeam = {
        id: ++state(r).lastId,
        members,
        notice: '',
        deeds: {},
        limitSkill: nextSkill(r),
        roll: { gift: 0, rolls: {}, isOver: false },
    };
    state(r).teams.push(team);
    dropInvitations(r, team);
    beginRoll(r, team);
    for (const role of rolesIn(r, team)) leaveOutOfRoll(role, team);
    for (const id of members) tellFriendsOf(r, id);
    return team;
}

/** A player with a team needs no invitations. */
function dropInvitations(r: Realm, team: ExpTeam): void {
    for (const role of rolesIn(r, team)) invitations(role).teams = [];
}

/** False when the player can't join. */
export function joinTeam(r: Realm, team: ExpTeam, player: number): boolean {
    if (team.members.length >= EXP_TEAM_SEATS || expTeamOf(r, player)) return false;
    team.members.push(player);
    if (!personOf(player)) leaveOutOfRoll(roleOf(r, player)!, team);
    dropInvitations(r, team);
    tellFriendsOf(r, player);
    return true;
}

export function leaveTeam(r: Realm, team: ExpTeam, player: number): void {
    team.members = team.members.filter(it => it !== player);
    const gone = personOf(player) ? undefined : roleOf(r, player);
    if (gone) delete teamSkills(gone)[TEAM_SKILL.limit];
    // The other members may have waited for his roll.
    endRollOfAll(r, team);
    if (team.members.every(personOf)) state(r).teams = state(r).teams.filter(it => it !== team);
    tellFriendsOf(r, player);
}

// What clients are told

function memberInfo(r: Realm, team: ExpTeam, uid: number): ExpTeamMemberInfo[] {
    const player = findPlayer(r, uid),
        index = team.members.indexOf(uid);
    if (!player) return [];
    const { name, look: look_face, jobStage: job_quality, level: lev } = player;
    return [ExpTeamMemberInfo.of({ uid, name, look_face, job_quality, lev, index, is_leader: !index })];
}

export const sendTeam = tells(MsgVX2, 221, (c, tell) => {
    const { id } = c.role,
        team = expTeamOf(c, id);
    const others = team?.members.filter(it => it !== id).flatMap(it => memberInfo(c, team, it)),
        index = team?.members.indexOf(id) ?? 0;
    tell(SelfExpTeamInfo.of(team ? { team_id: team.id, is_leader: !index, index, limit_skill: team.limitSkill, members: others } : {}));
});
export const sendNotice = tells(MsgVX3, 229, (c, tell) => tell(expTeamOf(c, c.role.id)?.notice ?? ''));

export const sendSkills = tells(MsgVX, 215, (c, tell) => {
    const skills = Object.entries(teamSkills(c)).map(([nType, { skill, battles, isOn, isGot }]) =>
        ExpTeamSkillInfo.of({ nType: Number(nType), nSkillID: skill, nCnt: battles, is4CurrentBattle: isOn, isGot }),
    );
    tell(skills);
});

// Invitations

/** False when he was invited just now. */
export function inviteToTeam(c: Connection, team: ExpTeam): boolean {
    const invited = invitations(c);
    if (c.now - (invitedAt(c)[team.id] ?? 0) < EXP_TEAM_CFG.cd_time) return false;
    invitedAt(c)[team.id] = c.now;
    invited.teams = [team.id, ...invited.teams.filter(id => id !== team.id)];
    return true;
}

export const isInvitedTo = (c: Connection, team: ExpTeam): boolean => invitations(c).teams.includes(team.id);

/** Sends the invitations to teams that have room. @param count as many as the client wants from the first one on */
export function sendInvitations(c: Connection, first = 0, count = EXP_TEAM_CFG.invite_per_page * 5): void {
    const teams = invitations(c).teams.flatMap(id => expTeams(c).find(it => it.id === id && it.members.length < EXP_TEAM_SEATS) ?? []),
        shown = teams.slice(first, first + count);
    c.send(
        MsgVX2,
        223,
        teams.length,
        shown.map((team, i) =>
            ExpTeamInfo.of({ pos: first + i, team_id: team.id, members: team.members.flatMap(it => memberInfo(c, team, it)) }),
        ),
    );
}

/** Simulated leaders, online and near the player's level, want him in their teams. */
export function attractInvitations(c: Connection, wanted: number): void {
    if (keepsOff(c, KEEP_OFF.teamInvitations)) return;
    // Only each third player is asked: the others may become friends and members of his own team.
    const free = findPeople(c, { level: attr(c, ATTR.level) }).filter(
        (it, i) => i % 3 === 2 && it.level >= EXP_TEAM_CFG.open_lev && !expTeamOf(c, it.id),
    );
    for (let i = 0; i < wanted && free.length && invitations(c).teams.length < wanted; i++)
        inviteToTeam(c, foundTeam(c, ...free.splice(0, 1 + (i % 2)).map(it => it.id)));
}

// The reward

const sendRolls = tells(MsgVX, 214, (c, tell) => {
    const team = expTeamOf(c, c.role.id),
        { gift = 0, rolls = {}, isOver = false } = team?.roll ?? {},
        [leader, first, second] = (team?.members ?? []).map(id => rolls[id] ?? ROLL.notYet);
    const data = {
        idTeam: team?.id,
        u32GiftId: gift,
        u8GiftState: Number(isOver),
        u8HasAct: Number(Object.keys(rolls).length > 0),
        i32LeaderRoll: leader,
        i32Teammate1Roll: first,
        i32Teammate2Roll: second,
    };
    tell(ExpTeamRollData.of(data));
});

const number = (r: Realm) => 1 + Math.floor(r.random() * DIE);

/** A new reward; a simulated member rolls at once, the others when a real one has. */
export function beginRoll(r: Realm, team: ExpTeam): void {
    endRoll(r, team);
    team.roll = { gift: FIRST_GIFT + ((team.id + halfDay(r, 0)) % GIFTS), rolls: {}, isOver: false };
    const eager = team.members.find(personOf);
    if (eager) team.roll.rolls[eager] = number(r);
}

/** A player who has rolled in another team doesn't roll again until the reward changes. */
function leaveOutOfRoll(c: Connection, team: ExpTeam): void {
    if (lastRoll(c).halfDay === halfDay(c, 0)) team.roll.rolls[c.role.id] ??= ROLL.givenUp;
}

/** The player rolls, or gives up. False when he has done so. */
export function rollFor(c: Connection, rolls: boolean): boolean {
    const team = expTeamOf(c, c.role.id);
    if (!team?.roll.gift || team.roll.isOver || team.roll.rolls[c.role.id]) {
        // The player may not have heard of his roll.
        sendRolls(c);
        return false;
    }
    team.roll.rolls[c.role.id] = rolls ? number(c) : ROLL.givenUp;
    lastRoll(c).halfDay = halfDay(c, 0);
    for (const id of team.members) if (personOf(id)) team.roll.rolls[id] ??= number(c);
    endRollOfAll(c, team);
    return true;
}

function endRollOfAll(r: Realm, team: ExpTeam): void {
    if (team.members.length && team.members.every(id => team.roll.rolls[id])) endRoll(r, team);
}

/** The highest number wins, of equal ones that of the first seat. */
function endRoll(r: Realm, team: ExpTeam): void {
    const { gift, rolls, isOver } = team.roll,
        best = Math.max(0, ...team.members.map(id => rolls[id] ?? 0)),
        winner = team.members.find(id => rolls[id] === best);
    if (!gift || isOver) return;
    team.roll.isOver = true;
    if (winner) sendMail(r, winner, '隊伍擲骰獎勵', `你在隊伍擲骰中以${best}點獲勝，獎勵如下。`, giftOf(gift));
}

// Skills

function nextSkill(r: Realm): number {
    const skills = [...new Set(s_exp_team_skill.Ins.getLimitSkills())];
    return skills[halfDay(r, SKILL_HOUR) % skills.length] ?? 0;
}

/** Each team gets another skill to claim. */
export function renewSkills(r: Realm): void {
    for (const team of expTeams(r)) {
        team.limitSkill = nextSkill(r);
        for (const c of rolesIn(r, team)) delete teamSkills(c)[TEAM_SKILL.limit];
    }
}

/** The player may use a skill in more battles. */
export function giveSkill(c: Connection, kind: number, skill: number, battles: number): void {
    const held = teamSkills(c)[kind],
        kept = held?.skill === skill ? held.battles : 0;
    teamSkills(c)[kind] = { skill, battles: Math.min(99, kept + battles), isOn: false, isGot: true };
}

/** A battle begins: the skill that acts there is used up by one. Returns what it adds to the team's power, in ten-thousandths. */
export function useTeamSkill(c: Connection, activityType: number): number {
    const skills = Object.values(teamSkills(c)),
        rateOf = ({ skill, battles }: (typeof skills)[number]) => (battles > 0 ? s_exp_team_skill.Ins.getRate(activityType, skill) : 0),
        // Of two skills that act here, the stronger one counts.
        acting = skills.filter(rateOf).sort((a, b) => rateOf(b) - rateOf(a))[0];
    if (!acting && !skills.some(it => it.isOn)) return 0;
    for (const it of skills) it.isOn = it === acting;
    if (acting) acting.battles--;
    // The client must know it before the battle's report.
    sendSkills(c);
    return acting ? s_exp_team_skill.Ins.getRate(activityType, acting.skill) : 0;
}
