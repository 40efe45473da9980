// The guilds' battle of a server: who meets whom, and what each has broken and lost. At the weekend it is the championship's.
import { BitTest, FML_BATTLE_OPN_BEG_T, FML_BATTLE_OPN_END_T, GUILD_JOB, MINUTE_MS, SECOND_MS, secondOfDay } from '#game';
import { BATTLE_LINE, BITS_PER_DOOR, DOOR_MAP, DOORS, s_guild_battle, type s_guild_battle_item } from '#late';
import { addPoints, guildInBracket, isBetting, pairedWith, stageNow } from './championship';
import { WEEKDAY } from './Clock';
import { leaderOf, playerOfMember, rankedGuilds, type Guild } from './guilds';
import type { Realm } from './Realm';
import { serverState } from './state';

/** A line of the guild's log, as `GuildBattleLine` has it. */
interface Line {
    kind: number;
    door?: number;
    value1?: number;
    value2?: number;
    doorMask?: number;
}

export interface GuildBattle {
    /** The day, or when the championship's stage began. */
    round: number;
    /** When something last fell. */
    updated: number;
    /** Id of the opponent; 0 for none. */
    rival: number;
    /** Broken nodes, one bit each: of the monsters, of the opponent, and what the opponent has broken here. */
    monsters: number;
    players: number;
    lost: number;
    points: number;
    /** By player: attack and defence. */
    scores: Record<number, [attack: number, defence: number]>;
    log: Line[];
}

const TEAM = 3,
    TEAMS = 2;
const hours = (hhmmss: number) => secondOfDay(hhmmss / 100);

const battles = serverState('guildBattles', () => ({}) as Record<number, GuildBattle>);

export const isBattleDay = (r: Realm): boolean => r.store.clock.weekday <= WEEKDAY.friday || isBetting(r);

/**
 * Guilds next to each other in power meet; one that is left over attacks the next stronger one, too. One that can't fill a team has no
 * opponent.
 */
function rivalOf(r: Realm, guild: Guild): { id: number } | null | undefined {
    if (isBetting(r)) return pairedWith(r, guild.id);
    const all = rankedGuilds(r).filter(it => it.members.length >= TEAM),
        place = all.indexOf(guild);
    return isBattleDay(r) && place >= 0 ? ((place % 2 ? undefined : all[place + 1]) ?? all[place - 1]) : undefined;
}

/** The guild's battle of today, or of the championship's stage. */
export function battleOf(r: Realm, guild: Guild): GuildBattle {
    const round = stageNow(r)?.guessBg ?? r.store.clock.day,
        known = battles(r)[guild.id];
    if (known?.round === round) return known;
    const rival = rivalOf(r, guild)?.id ?? 0;
    return (battles(r)[guild.id] = { round, updated: r.now, rival, monsters: 0, players: 0, lost: 0, points: 0, scores: {}, log: [] });
}

export const scoreOf = (battle: GuildBattle, player: number) => (battle.scores[player] ??= [0, 0]);

/** Minutes for which today's battle has run. The championship's hour counts as much as a weekday. */
export function minutesFought(r: Realm): number {
    const [begin, end] = [hours(FML_BATTLE_OPN_BEG_T), hours(FML_BATTLE_OPN_END_T)],
        stage = stageNow(r),
        share = stage ? (r.now - stage.opnBg) / (stage.opnEd - stage.opnBg) : (r.store.clock.timeOfDay - begin) / (end - begin);
    return Math.floor((Math.min(Math.max(0, share), 1) * (end - begin) * SECOND_MS) / MINUTE_MS);
}

export function isFightTime(r: Realm): boolean {
    const stage = stageNow(r);
    if (stage) return r.now >= stage.opnBg && r.now <= stage.opnEd;
    const { timeOfDay } = r.store.clock;
    return isBattleDay(r) && timeOfDay >= hours(FML_BATTLE_OPN_BEG_T) && timeOfDay <= hours(FML_BATTLE_OPN_END_T);
}

/** Nobody can fight any more today, or in this stage of the championship. */
export function isFightOver(r: Realm): boolean {
    const stage = stageNow(r);
    return stage ? r.now > stage.opnEd : r.store.clock.timeOfDay > hours(FML_BATTLE_OPN_END_T);
}

/** The nodes of a map that still stand, in their order; the north door opens last. */
export function standingNodes(map: number, broken: number): s_guild_battle_item[] {
    return DOORS.flatMap(door => s_guild_battle.Ins.views(s_guild_battle.Ins.GetInfoArr(map, door))).filter(
        it => !BitTest(broken, it.nodeId),
    );
}

/** Whether the door of a node has no other node left. */
export const isLastOfDoor = (node: s_guild_battle_item, broken: number): boolean =>
    standingNodes(node.ptype, broken).every(it => it.door !== node.door || it.id === node.id);

/** A node of one of the maps falls to the guild. */
export function breakNode(r: Realm, guild: Guild, node: s_guild_battle_item): void {
    const battle = battleOf(r, guild),
        field = node.ptype === DOOR_MAP.monsters ? 'monsters' : 'players',
        isLast = isLastOfDoor(node, battle[field]);
    if (BitTest(battle[field], node.nodeId)) return;
    battle[field] += 2 ** node.nodeId;
    battle.points += node.score;
    battle.updated = r.now;
    addPoints(r, guild.id, node.score);
    // The log tells of the opponent's doors only.
    if (field === 'monsters') return;
    if (isLast) battle.log.push({ kind: BATTLE_LINE.doorBroken, door: node.door });
    if (!standingNodes(node.ptype, battle.players).length) battle.log.push({ kind: BATTLE_LINE.allBroken });
}

/** The guards of a guild's doors: two teams at each, one at the north door, which the officers lead. */
export function guardsOf(r: Realm, guild: Guild): { teams: number[][][]; seats: number } {
    const holders = (job: number) => guild.members.filter(it => it.job === job).map(it => it.id),
        guardians = holders(GUILD_JOB.guardian),
        elders = holders(GUILD_JOB.elder),
        leader = leaderOf(guild).id;
    const captains = [leader, ...guardians.slice(0, 3), ...elders.slice(0, 3)],
        others = guild.members
            .filter(it => !captains.includes(it.id))
            .sort((a, b) => playerOfMember(r, b).power - playerOfMember(r, a).power)
            .map(it => it.id);
    const team = (captain?: number) => {
        const first = captain ?? others.shift();
        return first ? [first, ...others.splice(0, TEAM - 1)] : [];
    };
    const north = [team(leader)],
        doors = [0, 1, 2].map(i => [guardians[i], elders[i]].slice(0, TEAMS).map(team));
    const taken = [[leader], guardians, elders].flatMap((all, row) => all.slice(0, 3).map((_, i) => (row ? 3 * row + i : 0)));
    return { teams: [...doors, north], seats: taken.reduce((sum, bit) => sum + 2 ** bit, 0) };
}

/** The members of the opponent who hold a node. */
export function holdersOf(r: Realm, guild: Guild, node: s_guild_battle_item): number[] {
    const rival = node.isPvp && opponentOf(r, guild);
    return rival ? (guardsOf(r, rival).teams[node.door - 1][(node.nodeId - 1) % BITS_PER_DOOR] ?? []) : [];
}

export function opponentOf(r: Realm, guild: Guild): Guild | undefined {
    return guildInBracket(r, battleOf(r, guild).rival);
}
