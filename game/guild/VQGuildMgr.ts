import { flag, i64, Ins, MsgRecord, Observer, str, text, u16, u32, u8 } from '#core';
import {
    ATTR,
    EVT_RECONNECTED,
    EVT_RELOGIN,
    EVT_SERVER_DAY,
    GUILD_JOB,
    GUILD_NAME_LEN,
    HOUR_SECONDS,
    MINUTE_MS,
    MsgGuild,
    ownAttr,
    SerTimeMgr,
    VQTimerMgr,
    _MAX_NAMESIZE,
    ui,
} from '#game';
import type { GuildInfo, GuildJoinInfo, GuildLogInfo, GuildMemberInfo, JoinConditionInfo } from '#late';
import { TEXT } from '#texts';

/** The player's guild, and his place in it. */
export class MyGuildInfo extends MsgRecord({
    idGuild: i64,
    guildName: str(GUILD_NAME_LEN),
    lev: u8,
    leaderName: str(_MAX_NAMESIZE),
    memberNum: u16,
    /** The most members that it had today. */
    todayMaxMemberNum: u16,
    /** Its place among the guilds; 0 for none. */
    pos: u16,
    battlePower: i64,
    /** Experience towards the next level. */
    point: u32,
    announce: text(u16),
    /** Number of its chat group; 0 for none. */
    qq: i64,
    /** The player's job, as `GUILD_JOB` has it. */
    job: u8,
    /** The player's contribution, of which he holds the same amount as an item. */
    devote: u32,
    /** Hour of the daily call; 255 for none. */
    curCallHour: u8,
    u32TodayActivePoint: u32,
    /** How many of today's activity boxes the player has claimed. */
    u8ActiveGiftProgress: u8,
    /** Members who worshipped today, and all their worships. */
    u32TodayBuildUser: u32,
    guildTodayBuildNum: u32,
    /** The player's worships of today. */
    todayBaibaiNum: u8,
    /** Worships of the third kind today. */
    dayHighBuild: u32,
    /** The next change of its name costs nothing. */
    bFreeNameFlag: flag,
    huntPoint: u32,
    u8VieInspireTimes: u8,
    /** The member who wants the leader replaced, and when that happens; 0 for nobody. */
    nImpeathUserID: i64,
    nImpeathSucTime: i64,
    nTotalWeekWage: i64,
    nMyWeekWage: i64,
}) {}

/** The player's guild, its members and logs, and the guilds that he can join. */
export class VQGuildMgr {
    static get Ins(): VQGuildMgr {
        return Ins(VQGuildMgr);
    }

    /** Guilds on a page of the list, and the most pages that it shows. */
    readonly PAGE_ONE = 10;
    readonly GUILD_PAGE_MAX = 20;
    /** Pages that the server has. */
    PageNum = 0;

    private guild: MyGuildInfo | null = null;
    /** When the player may join a guild again, in server seconds. */
    private joinFrom = 0;
    private members: GuildMemberInfo[] = [];
    private applications: GuildJoinInfo[] = [];
    private logs: GuildLogInfo[] = [];
    /** All guilds, and those with room, by their place in the list. */
    private lists: GuildInfo[][] = [[], []];
    private found?: GuildInfo;
    private condition: JoinConditionInfo | null = null;
    private dailyActive = 0;

    /** The server has said that the player is in no guild. */
    isFree = false;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.onRelogin, this);
        Observer.addEventListener(EVT_SERVER_DAY, this.refresh, this);
        // The player may have founded a guild, or been admitted to one, as the connection broke.
        Observer.addEventListener(EVT_RECONNECTED, () => MsgGuild.CreateQueryMyInfo().send());
    }

    static atLogin(): void {
        VQTimerMgr.Ins.Register(VQGuildMgr.Ins.refresh, VQGuildMgr.Ins, MINUTE_MS);
    }

    /** Asks anew, since other members worship, apply and lead, too. */
    private refresh(): void {
        if (this.guild) MsgGuild.CreateQueryMyInfo().send();
    }

    private onRelogin(): void {
        this.clear();
        this.isFree = false;
        this.lists = [[], []];
        this.found = undefined;
        this.PageNum = 0;
    }

    /** The player is in no guild. He may be looking at the list of others. */
    clear(): void {
        this.guild = this.condition = null;
        this.members = [];
        this.applications = [];
        this.logs = [];
        this.dailyActive = this.joinFrom = 0;
    }

    // The player's guild

    /** Nothing while the player is in no guild. */
    GetMyGuildInfo(): MyGuildInfo | null {
        return this.guild;
    }

    SetMyGuildInfo(guild: MyGuildInfo | null): void {
        this.guild = guild;
        // An open window may ask more often.
        VQTimerMgr.Ins.Reset(this.refresh, this);
    }

    /** 0 while the player is in no guild. */
    GetMyGuildId(): number {
        return this.guild?.idGuild ?? 0;
    }

    /** Whether the player is in a guild; if not, he may be told. */
    checkGuildAvailable(showTip = false): boolean {
        return !!this.GetMyGuildId() || (showTip && ui.refuse(TEXT.joinGuildFirst));
    }

    /** After leaving a guild the player waits for some hours, and longer each time. */
    CheckJoinCD(showTip = false): boolean {
        const left = this.joinFrom - SerTimeMgr.Ins.NowRelSec;
        return left <= 0 || (showTip && ui.refuse(TEXT.rejoinGuildInHours, Math.ceil(left / HOUR_SECONDS), ownAttr(ATTR.guildLeaves)));
    }

    setJoinFrom(time: number): void {
        this.joinFrom = time;
    }

    /** -1 the call comes later today, 0 it runs, 1 there is none or it is over. */
    get CallState(): number {
        const hour = this.guild?.curCallHour ?? 255,
            now = SerTimeMgr.Ins.ServerDate.getHours();
        return hour === now ? 0 : hour > now && hour < 24 ? -1 : 1;
    }

    /** The player's guild activity of today. */
    getDailyActive(): number {
        return this.dailyActive;
    }

    setDailyActive(points: number): void {
        this.dailyActive = points;
    }

    /** What the guild asks of those who want to join. */
    GetFamilyInfo(): JoinConditionInfo | null {
        return this.condition;
    }

    setFamilyInfo(condition: JoinConditionInfo): void {
        this.condition = condition;
    }

    // Its members

    GetMyGuildMemberArry(): GuildMemberInfo[] {
        return this.members;
    }

    /** All members. What the player's own record says of them may be older. */
    setMembers(members: GuildMemberInfo[]): void {
        if (!this.guild) return;
        this.members = members.sort((a, b) => this.sortMemMeTop(a, b));
        this.guild.memberNum = members.length;
        this.guild.job = this.GetMyGuildMember(ownAttr(ATTR.id))?.job ?? this.guild.job;
    }

    GetMyGuildMember(id: number): GuildMemberInfo | undefined {
        return this.members.find(it => it.idMember === id);
    }

    GetFamilyMemInfo(id: number): GuildMemberInfo | undefined {
        return this.GetMyGuildMember(id);
    }

    /** Names of those who hold a job. */
    GetJobName(job: number): string[] {
        return this.members.filter(it => it.job === job).map(it => it.userName);
    }

    /** How many vice leaders there are. */
    GetZLNum(): number {
        return this.GetJobName(GUILD_JOB.viceLeader).length;
    }

    /** The player comes first, then who is online, by job, contribution and last login. */
    sortMemMeTop(a?: GuildMemberInfo, b?: GuildMemberInfo): number {
        if (!a || !b) return 0;
        const me = ownAttr(ATTR.id);
        return (
            Number(b.idMember === me) - Number(a.idMember === me) ||
            Number(b.bIsOnline) - Number(a.bIsOnline) ||
            b.job - a.job ||
            b.totalDevote - a.totalDevote ||
            b.loginTimeStamp - a.loginTimeStamp
        );
    }

    GetJoinList(): GuildJoinInfo[] {
        return this.applications;
    }

    setJoinList(applications: GuildJoinInfo[]): void {
        this.applications = applications;
    }

    /** @param type one of `GUILD_LOG` */
    GetLogListByType(type: number): GuildLogInfo[] {
        return this.logs.filter(it => it.action === type);
    }

    setLogs(logs: GuildLogInfo[]): void {
        this.logs = logs;
    }

    // Other guilds

    /** A page of the list, from 1. @param withRoom 1 for only those that aren't full */
    GetGuildList(page = 0, withRoom = 0): GuildInfo[] {
        const from = (page - 1) * this.PAGE_ONE;
        return from < 0 ? [] : this.lists[withRoom].slice(from, from + this.PAGE_ONE).filter(Boolean);
    }

    /** @param from place of the first in the list, from 1 */
    setGuildList(withRoom: number, from: number, guilds: GuildInfo[]): void {
        const list = this.lists[withRoom];
        if (!list || from < 1) return;
        list.length = Math.min(list.length, from - 1);
        guilds.forEach((it, i) => (list[from - 1 + i] = it));
    }

    /** The answer to a search by name. */
    setFound(guild?: GuildInfo): void {
        this.found = guild;
    }

    /** Marks whether the player's application to a guild waits. */
    setApplied(guildId: number, isWaiting: boolean): void {
        for (const it of [...this.lists.flat(), this.found]) if (it?.idGuild === guildId) it.bIsSendJoin = isWaiting;
    }
}
