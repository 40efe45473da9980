import { ActivityMapRecord, ATTR, MsgH5, SINGLE_ENTRY_TYPES, type s_map_item } from '#game';
import type { Connection } from '../Connection';
import { giftOf, type Amount } from '../items';
import { Registry } from '../Registry';
import { attr } from '../role';
import { roleState } from '../state';
import type { Fighter } from './maker';
import { bossOf, teamOf } from './teams';

/** How the maps of one activity type are fought. The map's level is checked for all. */
export interface ActivityRule {
    /** Seats of the rooms that fight these maps, 0 for maps that are fought alone (see `rooms.ts`). */
    seats: number;
    /** @param sweeps how often the map is to be swept; 0 for a battle */
    mayFight(c: Connection, map: s_map_item, sweeps: number): boolean;
    team(c: Connection, map: s_map_item): Fighter[];
    /** One list for each wave. */
    foes(c: Connection, map: s_map_item, team: Fighter[]): Fighter[][];
    /** @param fallen fighters of the team that were down at the end */
    gains(c: Connection, map: s_map_item, isSweep: boolean, fallen?: number): Amount[];
    /** In place of all that follows `mayFight`, for battles that are more than a win or a defeat, or a series of them (`fightSeries`). @param extra what the request carries @param option the same, of another kind */
    fight?(c: Connection, map: s_map_item, extra: number, option: number): void;
    /** In place of `gains` and `onWin`, where a sweep has a show of its own. */
    sweep?(c: Connection, map: s_map_item): void;
    /** `onWin` counts fights of the day: one that goes on over midnight is counted before the day's counts begin anew. */
    isDaily?: boolean;
    /** A win is being paid: count it and move on. @param rounds 0 for a sweep */
    onWin(c: Connection, map: s_map_item, rounds: number, fallen?: number): void;
}

const DEFAULT_RULE: ActivityRule = {
    seats: 0,
    mayFight: (_c, map, sweeps) => !sweeps || map.sweep_gift > 0,
    team: c => teamOf(c),
    foes: (_c, map) => [bossOf(map)],
    gains: (_c, map, isSweep) => giftOf(isSweep ? map.sweep_gift : map.boss_gift),
    onWin() {},
};

const rules = new Registry<number, ActivityRule>(type => `The activity type ${type} has two rules`);

/** Says where the maps of some activity types differ from the default. */
export function activityRule(types: number[], rule: Partial<ActivityRule>): void {
    for (const type of types) rules.set(type, { ...DEFAULT_RULE, ...rule });
}

export const ruleOf = (map: s_map_item): ActivityRule => rules.get(map.activity_type) ?? DEFAULT_RULE;

type AttemptSale = (c: Connection) => boolean;

export const attemptSales = new Registry<number, AttemptSale>(kind => `The attempts of kind ${kind} are sold twice`);

/** Sells what `CreateSacrifice` buys beside conversions, by its kind. Returns whether it was bought. */
export function attemptSale(kind: number, sell: AttemptSale): void {
    attemptSales.set(kind, sell);
}

type PlayerFight = (c: Connection, player: number, which: number) => void;

export const playerFights = new Registry<number, PlayerFight>(type => `The activity type ${type} has two fights against players`);

/** Fights against players that no ladder knows, by activity type. `which` is what the request has in place of a ladder's place. */
export function playerFight(type: number, fight: PlayerFight): void {
    playerFights.set(type, fight);
}

export const hasLevelFor = (c: Connection, map: s_map_item): boolean => attr(c, ATTR.level) >= map.needlev;

/** A record of `VQActivityMapMgr`; `nPhase` is its map. */
export type Progress = Omit<ActivityMapRecord, 'parse' | 'serialize'>;

const progress = roleState('activityMaps', () => [] as Progress[]);

/** The role's record of a map, or the first of the type. */
export function progressOf(c: Connection, type: number, map?: number): Progress | undefined {
    return progress(c).find(it => it.AType === type && (map === undefined || it.nPhase === map));
}

/** What the role's records of a type add up to, such as today's fights. */
export function progressTotal(c: Connection, type: number, field: 'nAmount' | 'nBattledTimes'): number {
    return progress(c).reduce((sum, it) => sum + (it.AType === type ? it[field] : 0), 0);
}

/** The day's counts of some types begin anew. */
export function resetDailyAmounts(c: Connection, types: readonly number[]): void {
    const changed = progress(c).filter(it => types.includes(it.AType) && it.nAmount);
    for (const it of changed) it.nAmount = 0;
    if (changed.length) sendProgressRecords(c, changed);
}

/** Changes or makes a record and tells the client. A type with a single record moves it to the map. */
export function setProgress(c: Connection, AType: number, nPhase: number, values: Partial<Progress> = {}): void {
    let record = progressOf(c, AType, SINGLE_ENTRY_TYPES.includes(AType) ? undefined : nPhase);
    if (!record) progress(c).push((record = { ...new ActivityMapRecord() }));
    Object.assign(record, values, { AType, nPhase });
    sendProgressRecords(c, [record]);
}

export function sendProgressRecords(c: Connection, records = progress(c)): void {
    c.send(
        MsgH5,
        92,
        records.map(it => ActivityMapRecord.of(it)),
    );
}
