// The guilds' battle of a server: who meets whom, what each has broken and lost, and the weekend's championship.
import { BitTest, FML_BATTLE_OPN_BEG_T, FML_BATTLE_OPN_END_T, GUILD_JOB, HOUR_SECONDS, MINUTE_MS, SECOND_MS } from '#game';
import { BTimeInfo, DOOR_MAP, nodesOf, s_guild_battle, type s_guild_battle_item } from '#late';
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
    day: number;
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
const FRIDAY = 5;
const hours = (hhmmss: number) => Math.floor(hhmmss / 10000) * HOUR_SECONDS;

const battles = serverState('guildBattles', () => ({}) as Record<number, GuildBattle>);
const championship = serverState('guildChampionship', () => ({ start: 0 }));

export const isBattleDay = (r: Realm): boolean => r.store.clock.weekday <= FRIDAY || isBetting(r);

/** Guilds next to each other in power meet. One that can't fill a team, or is left over, has no opponent. */
function rivalOf(r: Realm, guild: Guild): Guild | undefined {
    const all = rankedGuilds(r).filter(it => it.members.length >= TEAM),
        place = all.indexOf(guild);
    return isBattleDay(r) && place >= 0 ? all[place % 2 ? place - 1 : place + 1] : undefined;
}

/** The guild's battle of today. */
export function battleOf(r: Realm, guild: Guild): GuildBattle {
    const { day } = r.store.clock,
        known = battles(r)[guild.id];
    if (known?.day === day) return known;
    const rival = rivalOf(r, guild)?.id ?? 0;
    return (battles(r)[guild.id] = { day, rival, monsters: 0, players: 0, lost: 0, points: 0, scores: {}, log: [] });
}

export const scoreOf = (battle: GuildBattle, player: number) => (battle.scores[player] ??= [0, 0]);

/** Minutes for which today's battle has run. */
export function minutesFought(r: Realm): number {
    const { timeOfDay } = r.store.clock,
        end = Math.min(timeOfDay, hours(FML_BATTLE_OPN_END_T));
    return Math.max(0, Math.floor(((end - hours(FML_BATTLE_OPN_BEG_T)) * SECOND_MS) / MINUTE_MS));
}

export function isFightTime(r: Realm): boolean {
    if (isBetting(r)) return stagesOf(r).some(it => r.now >= it.opnBg && r.now <= it.opnEd);
    const { timeOfDay } = r.store.clock;
    return isBattleDay(r) && timeOfDay >= hours(FML_BATTLE_OPN_BEG_T) && timeOfDay <= hours(FML_BATTLE_OPN_END_T);
}

/** The nodes of a map that still stand, in their order; the north door opens last. */
export function standingNodes(map: number, broken: number): s_guild_battle_item[] {
    return [1, 2, 3, 4]
        .flatMap(door => s_guild_battle.Ins.GetInfoArr(map, door))
        .map(row => s_guild_battle.Ins.Query(row[0] as number)!)
        .filter(it => !BitTest(broken, it.nodeId));
}

/** Whether the door of a node has no other node left. */
export const isLastOfDoor = (node: s_guild_battle_item, broken: number): boolean =>
    Array.from({ length: nodesOf(node.door) }, (_, i) => 4 * (node.door - 1) + i + 1).every(
        id => id === node.nodeId || BitTest(broken, id),
    );

/** A node of one of the maps falls to the guild. */
export function breakNode(r: Realm, guild: Guild, node: s_guild_battle_item): void {
    const battle = battleOf(r, guild),
        field = node.ptype === DOOR_MAP.monsters ? 'monsters' : 'players',
        isLast = isLastOfDoor(node, battle[field]);
    battle[field] += 2 ** node.nodeId;
    battle.points += node.score;
    if (isLast && field === 'players') battle.log.push({ kind: 2, door: node.door });
    if (!standingNodes(node.ptype, battle[field]).length) battle.log.push({ kind: 3 });
}

/** Who guards a guild's doors: two teams at each, one at the north door, which the officers lead. */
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
    return rival ? (guardsOf(r, rival).teams[node.door - 1][(node.nodeId - 1) % 4] ?? []) : [];
}

export function opponentOf(r: Realm, guild: Guild): Guild | undefined {
    const { rival } = battleOf(r, guild);
    return rankedGuilds(r).find(it => it.id === rival);
}

// The championship: each stage has an hour for bets, one for fights and one of rest.

const STAGES = 4,
    STAGE_HOURS = 3;

export const isBetting = (r: Realm): boolean => !!championship(r).start;

/** @param isOn it has begun a minute ago, also by the clocks of the clients */
export function setChampionship(r: Realm, isOn: boolean): void {
    championship(r).start = isOn ? r.now - MINUTE_MS / SECOND_MS : 0;
    for (const id of Object.keys(battles(r))) delete battles(r)[Number(id)];
}

/** The times of its stages; with the fifth the champion is known. */
export function stagesOf(r: Realm): BTimeInfo[] {
    const { start } = championship(r);
    if (!start) return [];
    const at = (hour: number) => start + hour * HOUR_SECONDS;
    return [
        ...Array.from({ length: STAGES }, (_, i) => {
            const first = STAGE_HOURS * i;
            return BTimeInfo.of({ guessBg: at(first), guessEd: at(first + 1), opnBg: at(first + 1), opnEd: at(first + 2) });
        }),
        BTimeInfo.of({ guessBg: at(STAGE_HOURS * STAGES - 1) }),
    ];
}
