import { escapeMarkup } from '#engine';
import { formateTimeStr, GetGuildBuildDevote, ui, VQGuildMgr, type MyGuildInfo } from '#game';
import { s_guild_up, type GuildLogInfo } from '#late';
import { TEXT } from '#texts';

/** What a guild asks of those who join: nothing, the officers' consent, a team level, or battle power in units of 10,000. */
export const JOIN_CONDITION = { free: 0, consent: 1, level: 2, power: 3 } as const;

/** Lines of the guild's log. */
export const GUILD_LOG = { joined: 1, removed: 4, wages: 5, left: 6, levelUp: 7, beast: 8, worship: 9, leader: 10 } as const;

/** Values that come as a `GuildAttrRecord` when they change. */
export const GUILD_ATTR = { inspiration: 1, impeacher: 2, impeachedAt: 3, weekWages: 4 } as const;

/** Answers to the requests of the guild. */
export const GUILD_RESULT = {
    done: 0,
    failed: 1,
    badName: 49,
    nameTaken: 50,
    noSuchGuild: 51,
    full: 52,
    inGuild: 53,
    noRight: 54,
    seatsTaken: 55,
    notInGuild: 56,
    /** An applicant, or a member. */
    gone: 57,
    mustWait: 58,
    condition: 59,
    doneToday: 66,
    notEnough: 67,
    tooEarly: 68,
    impeached: 77,
} as const;

const R = GUILD_RESULT;
const RESULT_TEXTS: Record<number, number> = {
    [R.failed]: TEXT.guildActionFailed,
    [R.badName]: TEXT.guildNameForbidden,
    [R.nameTaken]: TEXT.nameTaken,
    [R.noSuchGuild]: TEXT.guildNotFound,
    [R.full]: TEXT.guildFull,
    [R.inGuild]: TEXT.alreadyInGuild,
    [R.noRight]: TEXT.guildJobLacksRight,
    [R.seatsTaken]: TEXT.guildJobSeatsTaken,
    [R.notInGuild]: TEXT.joinGuildFirst,
    [R.gone]: TEXT.playerGoneFromGuild,
    [R.condition]: TEXT.guildConditionsNotMet,
    [R.doneToday]: TEXT.guildActionDoneToday,
    [R.notEnough]: TEXT.guildMaterialsMissing,
    [R.tooEarly]: TEXT.guildActionTooEarly,
    [R.impeached]: TEXT.guildLeaderBeingImpeached,
};

/** Tells why a request was refused. Returns whether the code is known. */
export function ShowGuildErrCode(code: number): boolean {
    if (code === R.mustWait) {
        VQGuildMgr.Ins.CheckJoinCD(true);
        return true;
    }
    ui.refuse(RESULT_TEXTS[code] ?? RESULT_TEXTS[R.failed]);
    return code in RESULT_TEXTS;
}

/** The way to the guild's next level. */
export function showGuildExp(bar: Parameters<typeof ui.SetPrgInfo>[0], { lev, point }: MyGuildInfo): void {
    if (s_guild_up.Ins.Query(lev + 1)) ui.SetPrgInfo(bar, point, s_guild_up.Ins.GetUpPoint(lev));
    else ui.SetPrgCustomText(bar, 1, 1, ui.text(TEXT.guildLevelFull));
}

/** The names of the three kinds of worship. */
const WORSHIPS: Record<number, number> = { 1: TEXT.plainWorship, 2: TEXT.devoutWorship, 3: TEXT.splendidWorship };

/** The contribution that a worship brought. */
export const getLogBC = GetGuildBuildDevote;

/** A line of the guild's log, as markup. */
export function FormateGuildLogString(log?: GuildLogInfo): string {
    if (!log) return '';
    const { action, param } = log,
        L = GUILD_LOG,
        name = escapeMarkup(log.operatorName),
        target = escapeMarkup(log.targetName);
    const values: Record<number, (string | number)[] | undefined> = {
        [L.joined]: [target],
        [L.removed]: [name, target],
        [L.wages]: [name, param],
        [L.left]: [name],
        [L.levelUp]: [name, param],
        [L.beast]: [name, param],
        [L.worship]: [name, WORSHIPS[param] ? ui.text(WORSHIPS[param]) : '', getLogBC(param)],
        [L.leader]: [name],
    };
    return values[action] ? ui.text(TEXT.guildLogJoined + action - 1, formateTimeStr(log.timestamp * 1000), ...values[action]) : '';
}
