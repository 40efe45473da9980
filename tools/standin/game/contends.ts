// The guild contend of a day: two guilds, the points of their members, and who holds which fort.
import {
    ACT_TYPE,
    ATTR,
    FAMILY_CONTEND_CFG,
    GUILD_BATTLE_LOSE_GIFT,
    GUILD_BATTLE_WIN_GIFT,
    RANK_TYPE,
    s_activity_instance,
    secondOfDay,
} from '#game';
import {
    GuildBattleFortInfo,
    GuildBattleGroup,
    GuildBattleInfo,
    GuildBattleLog,
    GuildPkBoxInfo,
    MsgVX3,
    s_guild_contend,
    UserBaseInfo,
} from '#late';
import type { Connection } from './Connection';
import { findGuild, guildOf, onGuildChanged, playerOfMember, playingIn, powerOf, rankedGuilds, type Guild } from './guilds';
import { giftOf, type Amount } from './items';
import { mailUnclaimed } from './mail';
import { personOf, type Person } from './people';
import { findPlayer, roleOf, type Player } from './players';
import { pick } from './random';
import { ranking } from './rankings';
import type { Realm } from './Realm';
import { setAttr } from './role';
import { daily, eachServerMinute, isActivityDay, isActivityTime, timeNow } from './schedule';
import { serverState } from './state';

interface Side {
    /** 0 if no guild was left to meet. */
    guild: number;
    /** By player. */
    points: Record<number, number>;
    /** The boxes that were taken, by place: by whom, and what they held. */
    boxes: Record<number, { id: number; gain: Amount }>;
}

interface Contend {
    day: number;
    sides: [Side, Side];
    /** By fort. */
    holders: Record<number, { id: number; since: number }>;
    log: { fort: number; isWon: boolean; time: number; attacker: number; defender: number }[];
    /** 0 until the end. */
    winner: number;
    isOver: boolean;
}

const { contendLadder, contendFort } = ACT_TYPE;
export const POINTS_PER_STAGE = 10;
const LOG_LENGTH = 50;
/** Simulated members of both guilds take these forts at the start, and attack one about every so many minutes. */
const FIRST_RAIDS = [
    [1, 3],
    [0, 4],
    [1, 5],
] as const;
const MINUTES_PER_RAID = 6,
    MAX_RAIDS = 5;

const kept = serverState('contends', () => ({ today: [] as Contend[] }));

const newSide = (guild: number): Side => ({ guild, points: {}, boxes: {} });
const sideOf = (contend: Contend, guild: number): Side | undefined => contend.sides.find(it => it.guild === guild);

/** Today's contend of a guild, which begins when somebody asks for it: against the guild that is next in power. */
export function contendOf(r: Realm, guild: Guild | undefined): Contend | undefined {
    const state = kept(r),
        { day } = r.store.clock;
    if (!guild || guild.level < FAMILY_CONTEND_CFG.open_guild_lev || day < FAMILY_CONTEND_CFG.open_day || !isActivityDay(r, contendLadder))
        return undefined;
    if (state.today.some(it => it.day !== day)) state.today = [];
    const known = state.today.find(it => sideOf(it, guild.id));
    if (known) return known;
    const isFree = (it: Guild) => it.level >= FAMILY_CONTEND_CFG.open_guild_lev && !state.today.some(one => sideOf(one, it.id)),
        all = rankedGuilds(r).filter(isFree),
        place = all.indexOf(guild),
        rival = all[place + 1] ?? all[place - 1];
    const contend: Contend = {
        day,
        holders: {},
        log: [],
        winner: 0,
        isOver: false,
        sides: [newSide(guild.id), newSide(rival?.id ?? 0)],
    };
    state.today.push(contend);
    const time = timeNow(r),
        { begin_time, end_time } = s_activity_instance.Ins.Query(contendFort)!;
    if (time >= begin_time) openForts(r, contend);
    if (time >= end_time) finish(r, contend);
    return contend;
}

/** The contend in which a player has won points today, maybe for a former guild. */
export const hasFoughtFor = (r: Realm, id: number): number =>
    kept(r)
        .today.filter(it => it.day === r.store.clock.day)
        .flatMap(it => it.sides)
        .find(it => it.points[id])?.guild ?? 0;

// Points

const ladderHours = () => {
    const { begin_time, end_time } = s_activity_instance.Ins.Query(contendLadder)!;
    return [begin_time, end_time].map(secondOfDay);
};

/** Simulated members climb the ladder over the day, the stronger ones higher. */
function climbed(r: Realm, { level }: Person): number {
    const [from, to] = ladderHours(),
        share = Math.max(0, Math.min(1, (r.store.clock.timeOfDay - from) / (to - from)));
    return Math.floor(share * Math.max(0, Math.min(20, (level - 70) / 5))) * POINTS_PER_STAGE;
}

function pointsIn(r: Realm, side: Side, id: number): number {
    const person = personOf(id);
    return (side.points[id] ?? 0) + (person ? climbed(r, person) : 0);
}

export function pointsOf(r: Realm, id: number): number {
    const guild = guildOf(r, id),
        side = guild && kept(r).today.flatMap(it => (it.day === r.store.clock.day ? (sideOf(it, guild.id) ?? []) : []))[0];
    return side ? pointsIn(r, side, id) : 0;
}

/** Players who have won points for a side and those who are still its members, each once. */
const fightersOf = (r: Realm, side: Side): number[] => [
    ...new Set([...Object.keys(side.points).map(Number), ...(findGuild(r, side.guild)?.members.map(it => it.id) ?? [])]),
];

export const scoreOf = (r: Realm, side: Side): number => fightersOf(r, side).reduce((sum, id) => sum + pointsIn(r, side, id), 0);

/** A member has won points; he is told before his gains are. */
export function addPoints(r: Realm, contend: Contend, id: number, points: number): void {
    const side = sideOf(contend, guildOf(r, id)?.id ?? 0);
    if (!side) return;
    side.points[id] = (side.points[id] ?? 0) + points;
    const role = personOf(id) ? undefined : roleOf(r, id);
    role?.send(MsgVX3, 213, side.points[id]);
}

ranking(RANK_TYPE.guildContend, (player, r) => pointsOf(r, player.id), {
    entry: ({ player }, r) => ({ extData: guildOf(r, player.id)?.id ?? 0 }),
});

// Records

function userRecord(r: Realm, id: number): UserBaseInfo {
    const player = id && findPlayer(r, id);
    if (!player) return new UserBaseInfo();
    const { name, level, vip, look, power, jobStage } = player;
    return UserBaseInfo.of({
        idUser: id,
        idGuild: guildOf(r, id)?.id ?? 0,
        u16UserLev: level,
        szName: name,
        u8VipLev: vip,
        u32Lookface: look,
        i64BattlePower: power,
        u8JobQuality: jobStage,
    });
}

const fortRecord = (r: Realm, contend: Contend, fort: number) =>
    GuildBattleFortInfo.of({
        nFortId: fort,
        nBeginTime: contend.holders[fort]?.since ?? 0,
        user: userRecord(r, contend.holders[fort]?.id ?? 0),
    });

const logRecord = (r: Realm, { fort, isWon, time, attacker, defender }: Contend['log'][number]) =>
    GuildBattleLog.of({ nFort: fort, u8Win: +isWon, nTime: time, atker: userRecord(r, attacker), defender: userRecord(r, defender) });

export function sendPair(c: Connection, guild: Guild | undefined): void {
    const contend = contendOf(c, guild),
        sides = contend?.sides ?? [newSide(guild?.id ?? 0), newSide(0)];
    const guilds = sides.map(side => {
        const it = findGuild(c, side.guild);
        return GuildBattleInfo.of({
            idGuild: side.guild,
            szGuildName: it?.name ?? '',
            nBattlePower: it ? powerOf(c, it) : 0,
            nScore: contend ? scoreOf(c, side) : 0,
        });
    });
    c.send(MsgVX3, 204, GuildBattleGroup.of({ guilds, idWiner: contend?.winner ?? 0 }));
}

export const sendForts = (c: Connection, contend: Contend | undefined): void =>
    c.send(MsgVX3, 205, contend ? s_guild_contend.Ins.all.map(it => fortRecord(c, contend, it.id)) : []);

export const sendFights = (c: Connection, contend: Contend | undefined): void =>
    c.send(MsgVX3, 207, contend?.log.map(it => logRecord(c, it)) ?? []);

const tellBoth = (r: Realm, contend: Contend, tell: (c: Connection) => void) => {
    for (const { guild } of contend.sides) {
        const it = findGuild(r, guild);
        if (it) for (const c of playingIn(r, it)) tell(c);
    }
};

// Forts

/** A fight for a fort has ended. The winner gives his former fort up. */
export function settleFort(r: Realm, contend: Contend, fort: number, attacker: number, isWon: boolean): void {
    const defender = contend.holders[fort]?.id ?? 0,
        fight = { fort, isWon, time: r.now, attacker, defender },
        changed: number[] = [];
    contend.log.push(fight);
    contend.log.splice(0, contend.log.length - LOG_LENGTH);
    if (isWon) {
        const former = Object.keys(contend.holders)
            .map(Number)
            .filter(it => contend.holders[it].id === attacker);
        for (const it of former) delete contend.holders[it];
        contend.holders[fort] = { id: attacker, since: r.now };
        changed.push(...former, fort);
        addPoints(r, contend, attacker, s_guild_contend.Ins.Query(fort)!.sroce);
    }
    tellBoth(r, contend, c => {
        for (const it of changed) c.send(MsgVX3, 206, fortRecord(c, contend, it));
        c.send(MsgVX3, 207, [logRecord(c, fight)]);
    });
}

const fighters = (r: Realm, side: Side): Person[] =>
    findGuild(r, side.guild)?.members.flatMap(it => (personOf(it.id) ? [playerOfMember(r, it) as Person] : [])) ?? [];

/** A player who leaves his guild gives up its fort, and finds his box in the mail. */
onGuildChanged(c => {
    const { id } = c.role,
        guild = guildOf(c, id);
    setAttr(c, ATTR.contendBoxRight, Number(!!guild && hasBoxRight(c, guild, id)));
    for (const contend of ofToday(c)) {
        const fort = Number(Object.keys(contend.holders).find(it => contend.holders[Number(it)].id === id));
        if (!fort || contend.isOver) continue;
        delete contend.holders[fort];
        tellBoth(c, contend, it => it.send(MsgVX3, 206, fortRecord(c, contend, fort)));
    }
});

function openForts(r: Realm, contend: Contend): void {
    if (Object.keys(contend.holders).length) return;
    for (const [i, [side, fort]] of FIRST_RAIDS.entries()) {
        const all = fighters(r, contend.sides[side]),
            person = all[Math.floor(all.length / 2) + i];
        if (person) settleFort(r, contend, fort, person.id, true);
    }
}

/** A simulated member attacks a fort that his guild doesn't hold. */
function raid(r: Realm, contend: Contend): void {
    const side = contend.sides[Math.floor(r.random() * 2)],
        all = fighters(r, side),
        attacker = pick(r.random, all),
        forts = s_guild_contend.Ins.all.filter(({ id }) => guildOf(r, contend.holders[id]?.id ?? 0)?.id !== side.guild),
        target = pick(r.random, forts);
    if (!attacker || !target || Object.values(contend.holders).some(it => it.id === attacker.id)) return;
    const holder: Player | undefined = findPlayer(r, contend.holders[target.id]?.id ?? 0);
    settleFort(r, contend, target.id, attacker.id, !holder || attacker.power * (0.7 + 0.6 * r.random()) > holder.power);
}

eachServerMinute((r, minutes) => {
    if (!isActivityTime(r, contendFort)) return;
    const raids = Math.min(MAX_RAIDS, minutes);
    for (const contend of kept(r).today)
        for (let i = 0; i < raids; i++) if (contend.day === r.store.clock.day && r.random() * MINUTES_PER_RAID < 1) raid(r, contend);
});

// The end

function finish(r: Realm, contend: Contend): void {
    if (contend.isOver) return;
    const [first, second] = contend.sides;
    contend.isOver = true;
    contend.winner = (scoreOf(r, first) >= scoreOf(r, second) ? first : second).guild;
    for (const side of contend.sides)
        for (const id of Object.keys(side.points).map(Number)) {
            const role = personOf(id) ? undefined : roleOf(r, id);
            if (role && guildOf(r, id)?.id === side.guild) setAttr(role, ATTR.contendBoxRight, 1);
        }
}

const ofToday = (r: Realm) => kept(r).today.filter(it => it.day === r.store.clock.day);
daily('20:00', r => ofToday(r).forEach(it => openForts(r, it)));
daily('22:00', r => ofToday(r).forEach(it => finish(r, it)));

// Boxes

/** One box for each player who has won points, even if he has left the guild since. */
const boxCount = (r: Realm, side: Side): number => fightersOf(r, side).filter(id => pointsIn(r, side, id) > 0).length;

export function hasBoxRight(r: Realm, guild: Guild, id: number): boolean {
    const contend = ofToday(r).find(it => sideOf(it, guild.id)),
        side = contend && sideOf(contend, guild.id);
    return !!contend?.isOver && pointsIn(r, side!, id) > 0 && !Object.values(side!.boxes).some(it => it.id === id);
}

export function sendBoxes(c: Connection, guild: Guild): void {
    const contend = contendOf(c, guild),
        side = contend?.isOver && sideOf(contend, guild.id);
    if (!side) return c.send(MsgVX3, 209, 0, []);
    const records = Array.from({ length: boxCount(c, side) }, (_, nPos) => {
        const { id = 0, gain = [0, 0] } = side.boxes[nPos + 1] ?? {};
        return GuildPkBoxInfo.of({
            nPos: nPos + 1,
            nItemType: gain[0],
            nNum: gain[1],
            idUser: id,
            nTime: c.store.clock.midnight,
            szName: (id && findPlayer(c, id)?.name) || '',
        });
    });
    c.send(MsgVX3, 209, 0, records);
}

/** Opens a box for a member; nothing when he may not. */
export function openBox(r: Realm, guild: Guild, id: number, place: number): Amount | null {
    const contend = ofToday(r).find(it => sideOf(it, guild.id)),
        side = contend && sideOf(contend, guild.id);
    if (!side || side.boxes[place] || place < 1 || place > boxCount(r, side) || !hasBoxRight(r, guild, id)) return null;
    const contents = giftOf(contend.winner === guild.id ? GUILD_BATTLE_WIN_GIFT : GUILD_BATTLE_LOSE_GIFT),
        gain = pick(r.random, contents);
    side.boxes[place] = { id, gain };
    return gain;
}

/** The last one that nobody has opened. */
const freeBox = (r: Realm, side: Side): number =>
    Array.from({ length: boxCount(r, side) }, (_, i) => i + 1).findLast(place => !side.boxes[place]) ?? 0;

/** What a player hasn't opened by midnight comes by mail. */
daily('24:00', r => {
    for (const side of ofToday(r).flatMap(it => it.sides)) {
        const guild = findGuild(r, side.guild);
        for (const id of guild ? fightersOf(r, side) : []) {
            const gain = personOf(id) ? null : openBox(r, guild!, id, freeBox(r, side));
            if (gain) mailUnclaimed(roleOf(r, id)!, '公會爭霸', [gain]);
        }
    }
});

/** Simulated members open their boxes within minutes. */
eachServerMinute(r => {
    for (const contend of ofToday(r).filter(it => it.isOver))
        for (const side of contend.sides) {
            const guild = findGuild(r, side.guild),
                next = guild?.members.find(it => personOf(it.id) && hasBoxRight(r, guild, it.id));
            if (guild && next) openBox(r, guild, next.id, freeBox(r, side));
        }
});
