// The weekend's championship: the best guilds of this server and of another meet in pairs, and whoever has more points goes on.
import { HOUR_SECONDS } from '#game';
import { BTimeInfo } from '#late';
import { findGuild, powerOf, rankedGuilds, type Guild } from './guilds';
import { realmOf, SERVERS, type Realm } from './Realm';
import { serverState } from './state';

export interface Entrant {
    id: number;
    name: string;
    server: number;
    power: number;
    /** In this stage. */
    points: number;
}

/** Best guilds of each server that take part. */
const PER_SERVER = 8;
/** From the strongest. One place stays empty. */
const VISITORS = ['破曉軍', '流雲閣', '鎮海樓', '千機門', '碧落宮', '燕歸堂', '霜華谷'];
/** Guilds of the other server have their own ids there. */
const VISITOR_ID = 500000;

/** Each stage has an hour for bets, one for fights and one of rest. */
const STAGES = 4,
    STAGE_HOURS = 3;

const kept = serverState('championship', () => ({ start: 0, stages: [] as (Entrant | null)[][] }));

const otherServer = (r: Realm): Realm => realmOf(r.standIn, SERVERS.find(it => it.id !== r.serverId)!.id);

export function beginChampionship(r: Realm, start: number): void {
    const entrant = (from: Realm, guild: Guild): Entrant => ({
        id: guild.id,
        name: guild.name,
        server: from.serverId,
        power: powerOf(from, guild),
        points: 0,
    });
    const other = otherServer(r),
        own = rankedGuilds(r).map(it => entrant(r, it)),
        visitors = rankedGuilds(other)
            .slice(0, VISITORS.length)
            .map((it, i) => ({ ...entrant(other, it), id: VISITOR_ID + it.id, name: VISITORS[i] })),
        // The strongest here meets the weakest of the others.
        first = Array.from({ length: PER_SERVER }, (_, i) => [own[i] ?? null, visitors[VISITORS.length - 1 - i] ?? null]);
    Object.assign(kept(r), { start, stages: [first.flat()] });
}

export function endChampionship(r: Realm): void {
    Object.assign(kept(r), { start: 0, stages: [] });
}

export const isBetting = (r: Realm): boolean => !!kept(r).start;

/** The times of its stages; with the fifth the champion is known. */
export function stagesOf(r: Realm): BTimeInfo[] {
    const { start } = kept(r);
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

/** The times of the stage that runs. */
export const stageNow = (r: Realm): BTimeInfo | undefined => stagesOf(r).findLast(it => r.now >= it.guessBg);

const better = (a: Entrant | null, b: Entrant | null) => (!a || (b && (b.points - a.points || b.power - a.power) > 0) ? b : a);

/** The guilds of each stage that has begun, in pairs. */
export function bracket(r: Realm): (Entrant | null)[][] {
    const { stages } = kept(r),
        begun = stagesOf(r).filter(it => r.now >= it.guessBg).length;
    while (stages.length < begun) {
        const last = stages.at(-1)!,
            winners = last.flatMap((it, i) => (i % 2 ? [] : [better(it, last[i + 1])]));
        stages.push(winners.map(it => it && { ...it, points: 0 }));
    }
    // A guild may have taken another name since.
    for (const it of stages.flat()) if (it) it.name = findGuild(r, it.id)?.name ?? it.name;
    return stages;
}

/** Against whom a guild plays in this stage. */
export function pairedWith(r: Realm, id: number): Entrant | null | undefined {
    const all = bracket(r).at(-1) ?? [],
        place = all.findIndex(it => it?.id === id);
    return place < 0 ? null : all[place % 2 ? place - 1 : place + 1];
}

/** A guild of the bracket, of whichever server. */
export function guildInBracket(r: Realm, id: number): Guild | undefined {
    if (id < VISITOR_ID) return findGuild(r, id);
    const guild = findGuild(otherServer(r), id - VISITOR_ID),
        name = bracket(r)[0]?.find(it => it?.id === id)?.name;
    return guild && name ? { ...guild, id, name } : undefined;
}

/** The guilds that play in this stage, the strongest first. */
export const guildsInStage = (r: Realm): Guild[] =>
    (bracket(r).at(-1) ?? [])
        .flatMap(it => it ?? [])
        .sort((a, b) => b.power - a.power)
        .flatMap(it => guildInBracket(r, it.id) ?? []);

export function addPoints(r: Realm, id: number, points: number): void {
    const entrant = bracket(r)
        .at(-1)
        ?.find(it => it?.id === id);
    if (entrant) entrant.points += points;
}
