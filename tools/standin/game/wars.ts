// The wars between servers: groups, checkpoints and targets of the server war, places of the weekly one, and fights of three teams.
import {
    ATTR,
    HOUR_SECONDS,
    JOB_STAGE,
    OPEN_DAY_SERVER_WAR,
    RANK_TYPE,
    SER_WAR_NEED_LEV,
    SER_WAR_PT_NUM,
    SER_WAR_TGT_NUM,
    TROOP,
    WAR_RANKINGS,
    WEEK_SER_WAR_MAX_POS,
} from '#game';
import { guardOf, MSB_PK_ROBOT_FORMATION } from '#late';
import type { Battle, Fighter } from './battle/maker';
import { fightInTurn, isWonSeries, teamsOfTroop } from './battle/series';
import { madeUpTeam } from './battle/teams';
import { WEEKDAY } from './Clock';
import type { Connection } from './Connection';
import { people, type Person } from './people';
import { playerOf, rolesOn, type Player } from './players';
import { pick } from './random';
import { ranking, rankList } from './rankings';
import { realmOf, SERVERS, type Realm } from './Realm';
import { attr } from './role';
import { roleState, serverState } from './state';

const isBetweenNoonAndNine = ({ store: { clock } }: Realm) => clock.timeOfDay >= 12 * HOUR_SECONDS && clock.timeOfDay <= 21 * HOUR_SECONDS;
/** Servers take part in whole weeks, whose Tuesday is not before the opening day. */
const isWarWeek = ({ store: { clock } }: Realm) => clock.day - (clock.weekday - WEEKDAY.tuesday) >= OPEN_DAY_SERVER_WAR;
const isWarOpen = (r: Realm, from: number, to: number) =>
    r.store.clock.weekday >= from && r.store.clock.weekday <= to && isBetweenNoonAndNine(r) && isWarWeek(r);
export const isServerWarOpen = (r: Realm): boolean => isWarOpen(r, WEEKDAY.tuesday, WEEKDAY.friday);
export const isWeeklyWarOpen = (r: Realm): boolean => isWarOpen(r, WEEKDAY.saturday, WEEKDAY.sunday);

/** Weeks from Tuesday to Monday. */
const warWeek = ({ store: { clock } }: Realm) => clock.week - Number(clock.weekday === WEEKDAY.monday);
/** 1 to 3; 0 below the first level. */
const groupOf = (level: number) => SER_WAR_NEED_LEV.filter(it => level >= it).length;

// The server war

interface War {
    week: number;
    group: number;
    resets: number;
    /** The checkpoint to fight next, from 0. */
    phase: number;
    /** The phase of the last gift taken. */
    awarded: number;
    /** Of this week. */
    stars: number;
    /** The player has fought in this week's weekly war. */
    hasDuelled?: boolean;
    /** Fights of all weeks. */
    fights: number;
    /** Stars by checkpoint. */
    points: number[];
    /** Ids of the checkpoint's players; 0 for a guard. */
    targets: number[];
}

const wars = roleState('serverWar', () => ({ week: -1, group: 0, fights: 0 }) as War);

/** Whether the role has looked at this week's war. */
export const hasWar = (c: Connection): boolean => wars(c).week === warWeek(c) && wars(c).group > 0;

/** A role's progress, which begins anew each week. */
export function warOf(c: Connection): War {
    const war = wars(c);
    if (hasWar(c)) return war;
    Object.assign(war, { week: warWeek(c), group: groupOf(attr(c, ATTR.level)), resets: 0, stars: 0, hasDuelled: false });
    beginLadder(c, war);
    return war;
}

export function beginLadder(c: Connection, war: War): void {
    Object.assign(war, { phase: 0, awarded: 0, points: Array<number>(SER_WAR_PT_NUM).fill(0) });
    war.targets = findTargets(c, war);
}

/** Goes on to the next checkpoint. */
export function passCheckpoint(c: Connection, war: War, stars: number): void {
    war.points[war.phase] = stars;
    war.stars += stars;
    war.phase++;
    war.targets = findTargets(c, war);
}

/** How strong the three targets are, beside the player. */
const STRENGTH = [0.35, 0.5, 0.7];
const CHOICE = 4;
/** At every fifth checkpoint a guard stands in the first slot. */
const GUARDED = 5;

/** Players of the other servers in the same group. */
function findTargets(c: Connection, { group, phase }: War): number[] {
    const rivals = SERVERS.flatMap(({ id }) => (id === c.serverId ? [] : people(id))).filter(it => groupOf(it.level) === group),
        targets = Array<number>(SER_WAR_TGT_NUM).fill(0),
        power = attr(c, ATTR.battlePower);
    if (phase < SER_WAR_PT_NUM)
        STRENGTH.forEach((share, i) => {
            const free = rivals.filter(it => !targets.includes(it.id)),
                near = free.sort((a, b) => Math.abs(a.power - share * power) - Math.abs(b.power - share * power)).slice(0, CHOICE);
            if (near.length && (i || phase % GUARDED)) targets[i] = pick(c.random, near).id;
        });
    // The more stars, the stronger.
    const powerOf = (id: number) => rivals.find(it => it.id === id)?.power ?? 0;
    return targets.sort((a, b) => powerOf(a) - powerOf(b));
}

const WAR_DAYS = 4;

/** Simulated players win some stars on each day of the war. */
function starsOfPerson({ number }: Person, { store: { clock } }: Realm): number {
    const days = clock.weekday === WEEKDAY.monday ? WAR_DAYS : Math.min(WAR_DAYS, clock.weekday - 1);
    return days * (5 + ((number * 7) % 9));
}

WAR_RANKINGS.forEach((type, i) =>
    ranking(
        type,
        (player, r) => {
            if (!player.role) return groupOf(player.level) === i + 1 ? starsOfPerson(player as Person, r) : 0;
            const { group, stars } = warOf(player.role);
            return group === i + 1 ? stars : 0;
        },
        { isShared: true },
    ),
);

// The weekly war: both servers share its places

export const WEEKLY_RANKINGS: Readonly<Record<number, number>> = { 2: RANK_TYPE.weekWar2, 3: RANK_TYPE.weekWar3 };
const ladders = serverState('weeklyWar', () => ({}) as Record<number, { week: number; ids: number[] }>);

/** Ids by place. Until Saturday they follow the stars of the week's server war; players without any come last. */
export function weeklyPlaces(r: Realm, group: number): number[] {
    const kept = ladders(realmOf(r.standIn, SERVERS[0].id)),
        { weekday } = r.store.clock,
        // 0 while the order still changes.
        week = weekday >= WEEKDAY.tuesday && weekday <= WEEKDAY.friday ? 0 : warWeek(r),
        roles = SERVERS.flatMap(({ id }) => rolesOn(r, id)).filter(it => warOf(it).group === group);
    if (!week || kept[group]?.week !== week) kept[group] = { week, ids: rankList(r, WAR_RANKINGS[group - 1]).map(it => it.player.id) };
    const { ids } = kept[group];
    for (const { role } of roles) if (!ids.includes(role.id) && ids.length < WEEK_SER_WAR_MAX_POS) ids.push(role.id);
    return ids;
}

for (const [group, type] of Object.entries(WEEKLY_RANKINGS))
    ranking(
        type,
        (player, r) => {
            const ids = weeklyPlaces(r, Number(group)),
                place = ids.indexOf(player.id);
            return place < 0 ? 0 : ids.length - place;
        },
        { isShared: true, places: WEEK_SER_WAR_MAX_POS, hasEarned: c => warOf(c).stars > 0 || !!warOf(c).hasDuelled },
    );

/** The winner takes the loser's place if that is the better one. Returns how many places he has risen. */
export function settleWeekly(r: Realm, group: number, winner: number, loser: number): number {
    const ids = weeklyPlaces(r, group),
        [from, to] = [ids.indexOf(winner), ids.indexOf(loser)];
    if (to < 0 || from <= to) return 0;
    [ids[from], ids[to]] = [loser, winner];
    return from - to;
}

// Fights

/** The teams of the guard of a slot, each as strong as he is said to be. */
function guardTeams(slot: number): Fighter[][] {
    const { szName: name, u8UserLev: level, nBattlePower: power } = guardOf(slot)!,
        guard = { name, level, power, vip: 0, looks: {}, jobStage: JOB_STAGE.first };
    return Object.values(MSB_PK_ROBOT_FORMATION[slot]!.posArr).map(cards => madeUpTeam(cards!, guard));
}

/** Three battles, one after the other. @param rival a player, or the number of a guard */
export function fightTeams(c: Connection, rival: Player | number): { battles: Battle[]; wins: number; isWon: boolean } {
    const foes = typeof rival === 'number' ? guardTeams(rival) : teamsOfTroop(rival, TROOP.serverWar),
        battles = fightInTurn(c, teamsOfTroop(playerOf(c), TROOP.serverWar), foes);
    return { battles, wins: battles.filter(it => it.isWon).length, isWon: isWonSeries(battles) };
}
