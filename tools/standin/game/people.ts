// The simulated players: a hundred on each server. All that they are follows from their number, the first being the best.
import { CARD_KIND, DAY_SECONDS, GM_POS_SORT, HERO_SLOT, HOUR_SECONDS, JOB_STAGE, ML_FORMATION_MAX_NUM, PET_POS } from '#game';
import type { Player } from './players';
import { SERVERS, type Realm } from './Realm';
import { heroType, LOOK_JOB } from './role';
import { serverState } from './state';

export interface Person extends Player {
    /** From 0 on his server. */
    number: number;
    /** Hours of the day at which he comes and goes; from 0 to 24 he is always there. */
    hours: [from: number, to: number];
}

const PEOPLE = 100;
const JOB_LINES = 3;
/** Ids of real roles end in the number of their server too, and are lower. */
const FIRST_ID = 900000000,
    IDS_PER_SERVER = 1000;

const FIRST_NAMES = '一劍 月下 醉臥 青衫 長夜 南山 白露 星河 踏雪 半盞 小橋 竹林 橘子 糯米 北冥 山間 聽雨 孤舟 松間 江南'.split(' '),
    LAST_NAMES = '霜寒 聽風 雲端 如故 未央 入夢 尋梅 清茶 旅人 汽水'.split(' ');

/** Level of the first simulated player; the last has level 9. */
const TOP_LEVEL = 207;
const levelOf = (n: number) => TOP_LEVEL - 2 * n;
/** A new role has 22,000, the veteran of level 120 1.3 million. */
const powerOf = (n: number) => Math.round(22000 * 1.0348 ** (levelOf(n) - 1) * (1.1 - 0.03 * ((n * 3) % 7)));

const GODS = [...Array.from({ length: 8 }, (_, i) => 24000001 + i), ...Array.from({ length: 14 }, (_, i) => 24100001 + i)],
    PETS = 3000054,
    PET_TYPES = 13,
    LEVELS_PER_GOD = 30,
    MAX_GODS = 5;

/** Card types by battle slot; for each `team` other ones. */
export function cardsOf({ number: n, level, sex }: Pick<Person, 'number' | 'level' | 'sex'>, team = 0): number[] {
    const cards = Array<number>(ML_FORMATION_MAX_NUM).fill(0);
    cards[HERO_SLOT] = heroType(1 + (n % JOB_LINES), sex);
    cards[PET_POS - 1] = PETS + ((n + 5 * team) % PET_TYPES);
    for (let i = 0; i < Math.min(MAX_GODS, Math.floor(level / LEVELS_PER_GOD)); i++)
        cards[GM_POS_SORT[i] - 1] = GODS[(n + MAX_GODS * team + i) % GODS.length];
    return cards;
}

/** From which level on they wear what, and how many looks of it there are. */
const LOOKS: [kind: number, level: number, firstType: number, types: number][] = [
    [CARD_KIND.wing, 15, 4000001, 3],
    [CARD_KIND.mount, 25, 5000001, 3],
    [CARD_KIND.weapon, 35, 6000001, 3],
    [CARD_KIND.dress, 45, 9000001, 3],
    [CARD_KIND.talisman, 55, 7000001, 3],
    [CARD_KIND.beast, 60, 12000001, 1],
    [CARD_KIND.lineage, 65, 13000001, 1],
    [CARD_KIND.formation, 70, 10000001, 1],
    [CARD_KIND.state, 75, 11000001, 1],
    [CARD_KIND.maid, 80, 15000001, 1],
    [CARD_KIND.warBook, 85, 16000001, 1],
    [CARD_KIND.godSpear, 90, 17000001, 1],
    [CARD_KIND.specialArmour, 95, 18000001, 1],
];

function looksOf(n: number, level: number): Player['looks'] {
    const rank = Math.min(40, 1 + Math.floor(level / 6));
    // Every player leaves out some looks.
    const worn = LOOKS.filter(([, from], i) => level >= from && (n + i) % 5).map(([kind, , first, types]) => [
        kind,
        { card: first + (n % types), rank },
    ]);
    return Object.fromEntries(n < 3 ? [...worn, [CARD_KIND.title, { card: 8000003 - n, rank: 1 }]] : worn);
}

function person(server: number, n: number): Person {
    const sex = 1 + (n % 2),
        level = levelOf(n),
        name = n % FIRST_NAMES.length,
        from = (n * 7) % 24;
    return {
        id: FIRST_ID + server * IDS_PER_SERVER + n,
        server,
        number: n,
        name: FIRST_NAMES[name] + LAST_NAMES[(3 * name + Math.floor(n / FIRST_NAMES.length) + 5 * (server - 1)) % LAST_NAMES.length],
        sex,
        level,
        power: powerOf(n),
        vip: n % 3 ? Math.floor((PEOPLE - n) / 12) : 0,
        look: (sex + 2 * (n % JOB_LINES)) * LOOK_JOB + 1,
        jobStage: Math.min(JOB_STAGE.last, JOB_STAGE.first + Math.floor(level / 25)),
        looks: looksOf(n, level),
        cards: cardsOf({ number: n, level, sex }),
        hours: n % 4 ? [from, from + 10] : [0, 24],
    };
}

const made: Record<number, readonly Person[]> = {};

/** Everybody who is simulated on a server, the best first. */
export function people(server: number): readonly Person[] {
    return (made[server] ??= Array.from({ length: PEOPLE }, (_, n) => person(server, n)));
}

export function personOf(id: number): Person | undefined {
    const n = id - FIRST_ID,
        server = SERVERS.find(it => it.id === Math.floor(n / IDS_PER_SERVER));
    return server && people(server.id)[n % IDS_PER_SERVER];
}

/** What is known of a player, real or simulated: ids of his guild and of his spouse, 0 for none. Change them in place. */
export interface Ties {
    guild: number;
    spouse: number;
    /** Since when a simulated player has stayed away from the game. */
    awaySince?: number;
}

const ties = serverState('ties', () => ({}) as Record<number, Ties>);

export function tiesOf(r: Realm, id: number): Ties {
    return (ties(r)[id] ??= { guild: 0, spouse: 0 });
}

/** The part of his power that a simulated player shows in contests whose level he has just reached. */
const BEGINNERS_SHARE = 0.3;
/** Over so many levels the part grows to all of it. */
const BEGINNERS_LEVELS = 40;

/** A player as he fights in a contest that opens at a level: newcomers find simulated ones there whom they beat. */
export function contestant<T extends Player>(player: T, opensAt: number): T {
    const share = Math.min(1, BEGINNERS_SHARE + ((1 - BEGINNERS_SHARE) * (player.level - opensAt)) / BEGINNERS_LEVELS);
    return player.role ? player : { ...player, power: Math.round(player.power * share) };
}

export function isPersonOnline(r: Realm, { id, hours: [from, to] }: Person): boolean {
    const hour = r.store.clock.timeOfDay / HOUR_SECONDS;
    return !ties(r)[id]?.awaySince && ((hour >= from && hour < to) || hour + 24 < to);
}

export interface Wish {
    /** Those nearest to this level come first; without it, the best. */
    level?: number;
    online?: boolean;
    /** Without a spouse. */
    single?: boolean;
    /** With or without a guild. */
    inGuild?: boolean;
    sex?: number;
    server?: number;
    /** Ids of players who won't do. */
    except?: readonly number[];
}

/** Simulated players as a feature needs them: `findPeople(c, { level: attr(c, ATTR.level), online: true }, 3)`. */
export function findPeople(r: Realm, wish: Wish = {}, count = Infinity): Person[] {
    const { level, online, single, inGuild, sex, server = r.serverId, except = [] } = wish,
        known = ties(r);
    const fitting = people(server).filter(
        it =>
            (online === undefined || isPersonOnline(r, it) === online) &&
            (single === undefined || !known[it.id]?.spouse === single) &&
            (inGuild === undefined || !!known[it.id]?.guild === inGuild) &&
            (!sex || it.sex === sex) &&
            !except.includes(it.id),
    );
    if (level !== undefined) fitting.sort((a, b) => Math.abs(a.level - level) - Math.abs(b.level - level));
    return fitting.slice(0, count);
}

/** What a simulated player has done so far today, or this week, where the first one does `most` in that time. */
export function doneSoFar(r: Realm, { level }: Player, most: number, period: 'day' | 'week' = 'day'): number {
    const { timeOfDay, weekday } = r.store.clock,
        today = timeOfDay / DAY_SECONDS,
        share = period === 'day' ? today : (weekday - 1 + today) / 7;
    return Math.floor((most * level * share) / TOP_LEVEL);
}
