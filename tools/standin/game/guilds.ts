// The guilds of a server, which real and simulated players share.
import {
    activeCategories,
    ATTR,
    DAY_SECONDS,
    FAMILY_AUCTION_FUND_END_TIME,
    GetGuildBuildAct,
    GetGuildBuildDevote,
    GetGuildBuildPoint,
    GetLeaveGuildCDTime,
    GOAL,
    GUILD_JOB,
    GUILD_JOIN_CD,
    GUILD_OPEN_LEV,
    HOUR_SECONDS,
    ITEM,
    LIVENESS,
    MyGuildInfo,
    s_achieve,
} from '#game';
import { GUILD_ATTR, GUILD_LOG, GUILD_RESULT, GuildAttrRecord, JOIN_CONDITION, MsgGuild, s_guild_job, s_guild_up } from '#late';
import { progress, setProgress } from './achievements';
import type { Connection } from './Connection';
import { did } from './deeds';
import { beforeLogin, hook } from './hooks';
import { huntPointsOfGuild } from './hunt';
import { people, personOf, tiesOf } from './people';
import { describesPlayers, findPlayer, isOnline, roleOf, type Player, lastOnline } from './players';
import type { Realm } from './Realm';
import { attr, setAttr } from './role';
import { dailyState, onTell, roleState, serverState } from './state';

export interface GuildMember {
    id: number;
    /** One of `GUILD_JOB`. */
    job: number;
    /** Contribution, in all, on the last day of it, and as his share in this week's wages. */
    points: number;
    today: { day: number; points: number };
    wage: number;
}

export interface Guild {
    id: number;
    name: string;
    level: number;
    /** Experience towards the next level. */
    exp: number;
    announcement: string;
    chatGroup: number;
    /** Hour of the daily call; 255 for none. */
    callHour: number;
    condition: { type: number; value: number };
    isRenameFree: boolean;
    founded: number;
    members: GuildMember[];
    applications: { id: number; time: number }[];
    /** Simulated players who were turned down, and don't ask again. */
    refused?: number[];
    log: { time: number; action: number; operator: string; target: string; value: number }[];
    /** This week's pool of wages. */
    wages: number;
    day: GuildDay;
    impeachment?: { by: number; until: number };
    /** Level of what its leaders have bought for this period of the vie battle. */
    inspiration?: number;
    /** What its auction has brought, by the day on which that is shared out. */
    fund?: Record<number, number>;
}

interface GuildDay {
    day: number;
    activity: number;
    worshippers: number[];
    worships: number;
    splendid: number;
    mostMembers: number;
    /** What its members have done towards lots for its auction, by the auction's page. */
    deeds?: Record<number, number>;
}

const NO_CALL = 255;
const KEPT_LOG = 60;
const FIRST_GUILD = 1000;

/** The simulated guilds: the members' strongest leads. Two are full, one for each condition has room, and one leader stays away. */
const SIMULATED: [name: string, level: number, members: number, condition: number, value?: number, isLeaderAway?: boolean][] = [
    ['凌霄閣', 8, 21, JOIN_CONDITION.consent],
    ['滄瀾殿', 6, 12, JOIN_CONDITION.level, 70],
    ['青嵐谷', 1, 8, JOIN_CONDITION.free],
    ['望月樓', 1, 8, JOIN_CONDITION.consent],
    ['聽雪堂', 4, 4, JOIN_CONDITION.free, 0, true],
    ['赤焰盟', 5, 3, JOIN_CONDITION.power, 30],
    ['星河會', 4, 3, JOIN_CONDITION.level, 60],
    ['逐風旅', 3, 3, JOIN_CONDITION.free],
    ['長歌苑', 3, 3, JOIN_CONDITION.consent],
    ['鏡湖居', 2, 3, JOIN_CONDITION.power, 100],
    ['雲遊社', 2, 2, JOIN_CONDITION.free],
    ['歸雁莊', 1, 2, JOIN_CONDITION.level, 50],
];
const ABSENCE = 4 * DAY_SECONDS;
const { leader, viceLeader, elder, guardian, elite } = GUILD_JOB;
/** Jobs of the strongest members of a simulated guild; the weaker half has none. */
const JOBS = [leader, viceLeader, viceLeader, elder, guardian, elder, guardian, elite, elite, elite, elite];
/** One in so many simulated players stays without a guild. */
const LONERS = 13;

const newDay = (r: Realm, members: number): GuildDay => ({
    day: r.store.clock.day,
    activity: 0,
    worshippers: [],
    worships: 0,
    splendid: 0,
    mostMembers: members,
});

const newMember = (id: number, job: number = GUILD_JOB.member): GuildMember => ({
    id,
    job,
    points: 0,
    wage: 0,
    today: { day: 0, points: 0 },
});

const newGuild = (r: Realm, id: number, name: string, members: GuildMember[]): Guild => ({
    id,
    name,
    members,
    level: 1,
    exp: 0,
    announcement: '',
    chatGroup: 0,
    callHour: NO_CALL,
    wages: 0,
    isRenameFree: false,
    founded: r.now,
    applications: [],
    log: [],
    day: newDay(r, members.length),
    condition: { type: JOIN_CONDITION.free, value: 0 },
});

const kept = serverState('guilds', r => {
    const grown = people(r.serverId).filter((it, i) => it.level >= GUILD_OPEN_LEV && i % LONERS !== LONERS - 1);
    const seats = Array.from({ length: grown.length }, (_, i) => SIMULATED.flatMap(([, , size], n) => (size > i ? n : []))).flat();
    const all = SIMULATED.map(([name, level, size, type, value = 0, isLeaderAway], n) => {
        const members = grown.filter((_, i) => seats[i] === n).map((it, i) => newMember(it.id, i < size / 2 ? JOBS[i] : GUILD_JOB.member)),
            guild = newGuild(r, FIRST_GUILD + n, name, members);
        for (const [i, it] of members.entries()) {
            it.points = 12000 - 400 * i;
            it.wage = 300 - 10 * i;
            tiesOf(r, it.id).guild = guild.id;
        }
        if (isLeaderAway) tiesOf(r, members[0].id).awaySince = r.now - ABSENCE;
        return Object.assign(guild, { level, condition: { type, value }, announcement: `歡迎加入${name}！`, wages: 1500 * size });
    });
    return { all, next: FIRST_GUILD + all.length };
});

// Looking up

export const guildsOf = (r: Realm): Guild[] => kept(r).all;

/** The guild of any player, real or simulated. */
export function guildOf(r: Realm, player: number): Guild | undefined {
    const { guild } = tiesOf(r, player);
    return guild ? findGuild(r, guild) : undefined;
}

/** The guild of the player who plays here. */
export const ownGuild = (c: Connection): Guild | undefined => guildOf(c, c.role.id);

export const findGuild = (r: Realm, id: number): Guild | undefined => guildsOf(r).find(it => it.id === id);

export const memberOf = (guild: Guild, id: number): GuildMember | undefined => guild.members.find(it => it.id === id);

export const leaderOf = (guild: Guild): GuildMember => guild.members.find(it => it.job === GUILD_JOB.leader) ?? guild.members[0];

/** The real players in a guild who play now: `for (const c of playingIn(r, guild)) c.send(...)`. */
export const playingIn = (r: Realm, guild: Guild): Connection[] =>
    guild.members.flatMap(({ id }) => {
        const role = personOf(id) ? undefined : roleOf(r, id);
        return role?.socket ? role : [];
    });

export const playerOfMember = (r: Realm, { id }: GuildMember): Player => findPlayer(r, id)!;

export const isMemberOnline = (r: Realm, member: GuildMember): boolean => isOnline(r, playerOfMember(r, member));

/** When a member was last here, in seconds. */
export const lastSeen = (r: Realm, member: GuildMember): number => lastOnline(r, playerOfMember(r, member));

export const maxMembers = (guild: Guild): number => s_guild_up.Ins.GetMaxMember(guild.level);
export const powerOf = (r: Realm, guild: Guild): number => guild.members.reduce((sum, it) => sum + playerOfMember(r, it).power, 0);

/** The guilds by their power. */
export function rankedGuilds(r: Realm): Guild[] {
    const power = new Map(guildsOf(r).map(it => [it, powerOf(r, it)]));
    return [...guildsOf(r)].sort((a, b) => power.get(b)! - power.get(a)!);
}

/** What the guild did today. */
export function dayOfGuild(r: Realm, guild: Guild): GuildDay {
    if (guild.day.day !== r.store.clock.day) guild.day = newDay(r, guild.members.length);
    return guild.day;
}

describesPlayers((r, { id }) => ({ guildName: guildOf(r, id)?.name ?? '' }));

// Telling the clients

/** Worships and claimed boxes of a real player today. */
export const memberDay = dailyState('guildDay', () => ({ worships: 0, boxes: 0 }));
const returns = roleState('guildReturn', () => ({ joinFrom: 0 }));

export const mustWait = (c: Connection): boolean => returns(c).joinFrom > c.now;

/** The player's guild as his client has it. */
function ownGuildInfo(c: Connection): MyGuildInfo[] {
    const guild = ownGuild(c),
        me = guild && memberOf(guild, c.role.id);
    if (!guild || !me) return [];
    const day = dayOfGuild(c, guild),
        own = memberDay(c);
    const info = MyGuildInfo.of({
        idGuild: guild.id,
        guildName: guild.name,
        lev: guild.level,
        memberNum: guild.members.length,
        point: guild.exp,
        leaderName: playerOfMember(c, leaderOf(guild)).name,
        todayMaxMemberNum: day.mostMembers,
        pos: rankedGuilds(c).indexOf(guild) + 1,
        battlePower: powerOf(c, guild),
        announce: guild.announcement,
        qq: guild.chatGroup,
        curCallHour: guild.callHour,
        bFreeNameFlag: guild.isRenameFree,
        job: me.job,
        devote: attr(c, ITEM.guildContribution),
        u8ActiveGiftProgress: own.boxes,
        todayBaibaiNum: own.worships,
        u32TodayActivePoint: day.activity,
        u32TodayBuildUser: day.worshippers.length,
        guildTodayBuildNum: day.worships,
        huntPoint: huntPointsOfGuild(c, guild),
        u8VieInspireTimes: guild.inspiration ?? 0,
        dayHighBuild: day.splendid,
        nTotalWeekWage: guild.wages,
        nMyWeekWage: me.wage,
        nImpeathUserID: guild.impeachment?.by ?? 0,
        nImpeathSucTime: guild.impeachment?.until ?? 0,
    });
    return [info];
}

const joinTime = (c: Connection): number => (ownGuild(c) ? 0 : returns(c).joinFrom);

/** The player's guild, which he is also told when others have admitted or removed him. */
export const sendOwnGuild = (c: Connection): void => c.send(MsgGuild, 1, joinTime(c), ownGuildInfo(c));

onTell(c => {
    const guild = ownGuild(c),
        reached = guild ? dayOfGuild(c, guild).activity : 0;
    if (guild && progress(c, GOAL.guildActivity).reached !== reached) setProgress(c, GOAL.guildActivity, { reached });
});

/** Whether a member's job has a right: `can(guild, id, 'canAddMem')`. */
export function can(guild: Guild, id: number, right: `can${string}` & keyof s_guild_job): boolean {
    const member = memberOf(guild, id);
    return !!member && !!(s_guild_job.Ins[right] as (job: number) => boolean)(member.job);
}

/** One of the guild's values has changed, by the types of `GuildAttrRecord`. */
export const tellAttr = (r: Realm, guild: Guild, u8AttrType: number, i64Val: number): void =>
    playingIn(r, guild).forEach(c => c.send(MsgGuild, 182, GuildAttrRecord.of({ u8AttrType, i64Val })));

/** A member wants the leader replaced, or that has come to nothing. */
export function setImpeachment(r: Realm, guild: Guild, impeachment?: Guild['impeachment']): void {
    if (guild.impeachment === impeachment) return;
    guild.impeachment = impeachment;
    tellAttr(r, guild, GUILD_ATTR.impeacher, impeachment?.by ?? 0);
    tellAttr(r, guild, GUILD_ATTR.impeachedAt, impeachment?.until ?? 0);
}

const nameOf = (r: Realm, id: number) => findPlayer(r, id)?.name ?? '';

/** Adds a line to the log. @param action one of `GUILD_LOG` */
export function logGuild(r: Realm, guild: Guild, action: number, operator = 0, { target = 0, value = 0 } = {}): void {
    guild.log.unshift({ time: r.now, action, operator: nameOf(r, operator), target: nameOf(r, target), value });
    guild.log.splice(KEPT_LOG);
}

// Joining and leaving

/** A real player has joined a guild or is in none any more, whether he plays now or not. */
export const onGuildChanged = hook();

export function addMember(r: Realm, guild: Guild, id: number, job: number = GUILD_JOB.member): void {
    for (const it of guildsOf(r)) it.applications = it.applications.filter(one => one.id !== id);
    guild.members.push(newMember(id, job));
    tiesOf(r, id).guild = guild.id;
    const day = dayOfGuild(r, guild);
    day.mostMembers = Math.max(day.mostMembers, guild.members.length);
    logGuild(r, guild, GUILD_LOG.joined, 0, { target: id });
    if (!personOf(id)) onGuildChanged.run(roleOf(r, id)!);
}

/** @param isRemoved by an officer, else the member leaves or dissolves the guild */
export function dropMember(r: Realm, guild: Guild, id: number, isRemoved: boolean): void {
    guild.members = guild.members.filter(it => it.id !== id);
    if (guild.impeachment?.by === id) setImpeachment(r, guild);
    tiesOf(r, id).guild = 0;
    const role = personOf(id) ? undefined : roleOf(r, id);
    if (role) {
        if (!isRemoved) setAttr(role, ATTR.guildLeaves, attr(role, ATTR.guildLeaves) + 1);
        const wait = isRemoved ? GUILD_JOIN_CD : GetLeaveGuildCDTime(attr(role, ATTR.guildLeaves)) * HOUR_SECONDS;
        returns(role).joinFrom = r.now + wait;
    }
    if (!guild.members.length) kept(r).all = guildsOf(r).filter(it => it !== guild);
    if (role) onGuildChanged.run(role);
}

export function foundGuild(r: Realm, name: string, leader: number): Guild {
    const guild = newGuild(r, kept(r).next++, name, []);
    guildsOf(r).push(guild);
    addMember(r, guild, leader, GUILD_JOB.leader);
    return guild;
}

/** Why a player can't join a guild; 0 when he can. */
export function refusal(r: Realm, guild: Guild | undefined, id: number): number {
    const player = findPlayer(r, id),
        { type, value } = guild?.condition ?? { type: JOIN_CONDITION.free, value: 0 };
    if (!guild || !player) return GUILD_RESULT.noSuchGuild;
    if (guildOf(r, id)) return GUILD_RESULT.inGuild;
    if (guild.members.length >= maxMembers(guild)) return GUILD_RESULT.full;
    if (player.role && mustWait(player.role)) return GUILD_RESULT.mustWait;
    const suffices = type === JOIN_CONDITION.level ? player.level >= value : type !== JOIN_CONDITION.power || player.power >= value * 10000;
    return suffices && player.level >= GUILD_OPEN_LEV ? GUILD_RESULT.done : GUILD_RESULT.condition;
}

/** Asks for admission. A guild without a condition admits at once. */
export function apply(r: Realm, guild: Guild, id: number): void {
    if (guild.condition.type === JOIN_CONDITION.free) return addMember(r, guild, id);
    if (!guild.applications.some(it => it.id === id)) guild.applications.push({ id, time: r.now });
}

export function dropApplication(guild: Guild, id: number): void {
    guild.applications = guild.applications.filter(it => it.id !== id);
    if (personOf(id)) (guild.refused ??= []).push(id);
}

/** A member takes over from the leader, who becomes an ordinary member. */
export function makeLeader(r: Realm, guild: Guild, id: number): void {
    leaderOf(guild).job = GUILD_JOB.member;
    memberOf(guild, id)!.job = GUILD_JOB.leader;
    setImpeachment(r, guild);
    logGuild(r, guild, GUILD_LOG.leader, id);
}

// Working for the guild

/** A guild has risen by a level. */
export const onGuildRise = hook<[guild: Guild], void, Realm>();

/** Experience raises the guild's level. */
export function addGuildExp(r: Realm, guild: Guild, exp: number): void {
    guild.exp += exp;
    while (s_guild_up.Ins.Query(guild.level + 1) && guild.exp >= s_guild_up.Ins.GetUpPoint(guild.level)) {
        guild.exp -= s_guild_up.Ins.GetUpPoint(guild.level++);
        logGuild(r, guild, GUILD_LOG.levelUp, leaderOf(guild).id, { value: guild.level });
        onGuildRise.run(r, guild);
    }
}

/** What a member's contribution counts for; his own amount of the item is paid by the caller. */
export function addContribution(r: Realm, guild: Guild, member: GuildMember, points: number): void {
    const { day } = r.store.clock;
    if (member.today.day !== day) member.today = { day, points: 0 };
    member.today.points += points;
    member.points += points;
    member.wage += Math.floor(points / 10);
    guild.wages += points;
    if (!personOf(member.id)) did(roleOf(r, member.id)!, 'guildContributed', points);
}

/** After the evening's dividend, sales count for the next day's. */
export function addToFund(r: Realm, guild: Guild, price: number): void {
    const { hour, minuter } = FAMILY_AUCTION_FUND_END_TIME,
        { day, timeOfDay } = r.store.clock,
        sharedOn = timeOfDay < hour * HOUR_SECONDS + minuter * 60 ? day : day + 1;
    guild.fund = { [day]: guild.fund?.[day] ?? 0, [sharedOn]: (guild.fund?.[sharedOn] ?? 0) + price };
}

/** What the guild's tasks have given a player today. */
export const guildActivity = (c: Connection): number =>
    activeCategories(LIVENESS.guild)
        .flatMap(category => s_achieve.Ins.QuerySubList(category))
        .reduce((sum, goal) => sum + Math.min(progress(c, goal.AchieveType).reached, goal.GoalVal) * goal.activeExp, 0);

/** A worship in the hall, by a real or a simulated member. */
export function worship(r: Realm, guild: Guild, member: GuildMember, kind: number): void {
    const day = dayOfGuild(r, guild);
    day.activity += GetGuildBuildAct(kind);
    day.worships++;
    if (kind === 3) day.splendid++;
    if (!day.worshippers.includes(member.id)) day.worshippers.push(member.id);
    addContribution(r, guild, member, GetGuildBuildDevote(kind));
    addGuildExp(r, guild, GetGuildBuildPoint(kind));
    logGuild(r, guild, GUILD_LOG.worship, member.id, { value: kind });
}

// Each player's guild is known before anything else is asked.
beforeLogin(c => {
    guildsOf(c);
    const guild = ownGuild(c),
        me = guild && memberOf(guild, c.role.id);
    if (guild?.impeachment && me?.job === GUILD_JOB.leader) setImpeachment(c, guild);
});
