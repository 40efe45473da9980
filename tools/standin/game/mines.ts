// The mines of a server: who holds them, what they yield, and how they are fought for.
import { escapeMarkup } from '#engine';
import {
    ACT_TYPE,
    ATTR,
    HERO_SLOT,
    HOUR_SECONDS,
    ITEM,
    MINE_AREA_BUFF,
    MINE_BE_BLOCKED_TIME_MINUTE,
    MINE_EXPEL_PERCENT,
    MINE_MINING_MAX_MINUTE,
    MINE_OPEN_DAY,
    MINE_OPEN_LEV,
    MINE_OPEN_MIX_DAY,
    MINE_ROB_ITEM_MINUTE,
    s_card,
    s_map,
    TROOP,
} from '#game';
import {
    MINE_ACT_TYPE,
    MINE_FORMATIONS,
    MineBattleInfo,
    MineBattleUserData,
    MineChatLog,
    MsgVX4,
    PERSON_MINE_ID,
    s_mine_battle,
    type MineLog,
} from '#late';
import { setProgress } from './battle/activities';
import type { Battle, Fighter } from './battle/maker';
import { fightInTurn, isWonSeries, teamsOfTroop } from './battle/series';
import type { Connection } from './Connection';
import { guildOf, guildsOf, playingIn } from './guilds';
import { sendMail } from './mail';
import { people } from './people';
import { findPlayer, playingOn, type Player } from './players';
import { pick } from './random';
import type { Realm } from './Realm';
import { attr } from './role';
import { eachServerMinute } from './schedule';
import { dailyState, roleState, serverState, tells } from './state';

/** What a player holds: one mine at a time. */
export interface Claim {
    player: number;
    mine: number;
    /** When the present mining began. */
    since: number;
}

interface Fight {
    id: number;
    time: number;
    mine: number;
    /** One of `MINE_ACT_TYPE`. */
    act: number;
    attacker: number;
    defender: number;
    isWon: boolean;
    /** Mine currency that changed hands. */
    amount: number;
}

const KEPT_FIGHTS = 100;
/** Simulated players hold every second mine. They are of the lower levels that may, and those of a guild are neighbours. */
const minesOfAll = () =>
    Object.keys(s_mine_battle.Ins.dicData)
        .map(Number)
        .filter(id => id !== PERSON_MINE_ID);
const TEAMS = MINE_FORMATIONS.length;

const kept = serverState('mines', r => {
    const mines = minesOfAll().filter((_, i) => i % 2 === 0),
        guildIds = new Map(guildsOf(r).flatMap(guild => guild.members.map(({ id }) => [id, guild.id] as const))),
        miners = people(r.serverId)
            .filter(it => it.level >= MINE_OPEN_LEV)
            .slice(-mines.length)
            .sort((a, b) => (guildIds.get(a.id) ?? 0) - (guildIds.get(b.id) ?? 0)),
        claims = miners.map(({ id }, i): Claim => ({ player: id, mine: mines[i], since: r.now - (70 + ((i * 97) % 600)) * 60 }));
    const fights = claims.slice(0, 8).map(({ player, mine }, i): Fight => ({
        id: i + 1,
        time: r.now - (9 - i) * 5000,
        mine,
        act: MINE_ACT_TYPE.occupy,
        amount: 0,
        isWon: i % 3 > 0,
        ...(i % 3 ? { attacker: player, defender: claims.at(-1 - i)!.player } : { attacker: claims.at(-1 - i)!.player, defender: player }),
    }));
    return {
        claims,
        fights,
        lastFight: fights.length,
        /** The last blockade of each player. */
        blocked: {} as Record<number, { by: number; time: number }>,
        scores: Object.fromEntries(
            claims.map(({ player, mine }) => [player, { day: 300 * rowOf(mine).score, week: 2000 * rowOf(mine).score }]),
        ),
    };
});

const rowOf = (mine: number) => s_mine_battle.Ins.Query(mine)!;

export const minesOpen = (c: Connection): boolean =>
    attr(c, ATTR.level) >= MINE_OPEN_LEV && (c.store.clock.day >= MINE_OPEN_DAY || c.store.clock.mergeDay >= MINE_OPEN_MIX_DAY);

export const claimsOf = (r: Realm): readonly Claim[] => kept(r).claims;
export const claimOf = (r: Realm, player: number): Claim | undefined => claimsOf(r).find(it => it.player === player);
/** The holder of a mine that all share. */
export const claimOn = (r: Realm, mine: number): Claim | undefined =>
    mine === PERSON_MINE_ID ? undefined : claimsOf(r).find(it => it.mine === mine);

export const minedMinutes = (r: Realm, { since }: Claim): number => Math.min(MINE_MINING_MAX_MINUTE, Math.floor((r.now - since) / 60));
const yieldOf = (r: Realm, claim: Claim): number => minedMinutes(r, claim) * rowOf(claim.mine).item_num;

/** Today's and this week's points. */
export const scoreOf = (r: Realm, player: number): { day: number; week: number } => (kept(r).scores[player] ??= { day: 0, week: 0 });

export function clearScores(r: Realm, period: 'day' | 'week'): void {
    for (const score of Object.values(kept(r).scores)) score[period] = 0;
}

// What a player has done

export const mineDeeds = roleState('mineDeeds', () => ({ expelledAt: 0, blockadedAt: 0 }));
export const mineDay = dailyState('mineDay', () => ({ buys: 0, robs: 0 }));

export const isBlockaded = (r: Realm, player: number): boolean =>
    r.now - (kept(r).blocked[player]?.time ?? 0) < MINE_BE_BLOCKED_TIME_MINUTE * 60;

// Telling the clients

export function mineRecord(r: Realm, mine: number, holder = claimOn(r, mine)): MineBattleInfo {
    const player = holder && findPlayer(r, holder.player),
        guild = player && guildOf(r, player.id);
    return MineBattleInfo.of({
        u32MineID: mine,
        ...(player && {
            _idOwner: player.id,
            _OwnerName: player.name,
            nBattlePower: player.power,
            _u32LookFace: player.look,
            _ItemBeginTime: holder.since,
            _i32DailyScore: Math.floor(scoreOf(r, player.id).day),
            _idGuild: guild?.id ?? 0,
            _GuildName: guild?.name ?? '',
        }),
    });
}

tells(MsgVX4, 41, (c, tell) => {
    const claim = claimOf(c, c.role.id),
        { buys, robs } = mineDay(c),
        { expelledAt, blockadedAt } = mineDeeds(c),
        blockade = kept(c).blocked[c.role.id];
    const data = MineBattleUserData.of({
        u32MineID: claim?.mine ?? 0,
        i64ItemBeginTime: claim?.since ?? 0,
        i32DailyBuyCount: buys,
        i32DailyRobCount: robs,
        i64LastExpelTime: expelledAt,
        i64LastBlockadeTime: blockadedAt,
        i64BlockedTime: blockade?.time ?? 0,
        szBlockaderName: blockade ? (findPlayer(c, blockade.by)?.name ?? '') : '',
        szBlockaderGuildName: blockade ? (guildOf(c, blockade.by)?.name ?? '') : '',
    });
    tell(data);
});

/** Tells a player how mines stand now that others may see too. */
export function sendMines(c: Connection, ...mines: number[]): void {
    for (const mine of mines) if (mine !== PERSON_MINE_ID) c.send(MsgVX4, 40, mineRecord(c, mine));
}

function tellMines(r: Realm, ...mines: number[]): void {
    for (const c of playingOn(r)) sendMines(c, ...mines);
    r.store.changed();
}

// Holding

/** Puts a player into a mine. He leaves his old one, and its holder leaves, too; what both mines have yielded comes by mail. */
export function takeMine(r: Realm, player: number, mine: number): void {
    const old = claimOf(r, player),
        rival = claimOn(r, mine);
    if (old) leaveMine(r, old);
    if (rival) leaveMine(r, rival, 1, findPlayer(r, player)!.name);
    kept(r).claims.push({ player, mine, since: r.now });
    tellMines(r, mine, ...(old && old.mine !== mine ? [old.mine] : []));
}

/**
 * @param share of the yield that its holder keeps
 * @param taker who has the mine now
 */
function leaveMine(r: Realm, claim: Claim, share = 1, taker = ''): void {
    const amount = Math.floor(yieldOf(r, claim) * share),
        name = s_mine_battle.Ins.QueryName(claim.mine),
        reason = taker ? `${escapeMarkup(taker)}佔領了你的${name}` : `你離開了${name}`;
    kept(r).claims = claimsOf(r).filter(it => it !== claim);
    if (amount)
        sendMail(
            r,
            claim.player,
            '礦場產出',
            share < 1 ? `你被驅逐出${name}，部分產出已被對手奪走，這是留下的產出。` : `${reason}，這是留下的產出。`,
            [[ITEM.mineCurrency, amount]],
        );
}

/** Collects what the own mine has yielded. */
export function emptyMine(r: Realm, claim: Claim): number {
    const amount = yieldOf(r, claim);
    claim.since = r.now;
    tellMines(r, claim.mine);
    return amount;
}

// Fighting

/** A mine's boss between two other guards. Each of the three teams has its share of the map's power. */
function guardsOf(mine: number, team: number): Fighter[] {
    const { mapID } = rowOf(mine),
        bosses = [...new Set(s_map.Ins.mapsOf(ACT_TYPE.mineFight).map(it => it.boss_show_id))],
        { battle_power, boss_show_id } = s_map.Ins.Query(mapID)!,
        first = bosses.indexOf(boss_show_id);
    return [HERO_SLOT, 1, 3].map((slot, i) => {
        const card = bosses[(first + (i && i + 2 * team)) % bosses.length];
        return { card, slot, power: battle_power / TEAMS / 3, skills: [s_card.Ins.Query(card)!.default_skill] };
    });
}

/** @param holder nobody for a mine that its boss guards */
export function mineBattles(r: Realm, attacker: Player, mine: number, holder: Player | undefined): Battle[] {
    const foes = holder ? teamsOfTroop(holder, TROOP.mine) : MINE_FORMATIONS.map((_, team) => guardsOf(mine, team));
    return fightInTurn(r, teamsOfTroop(attacker, TROOP.mine), foes);
}

/** What a fight for a mine changes. Returns the mine currency that it brings the attacker. */
export function settleFight(r: Realm, attacker: Player, mine: number, act: number, isWon: boolean): number {
    const claim = claimOn(r, mine),
        state = kept(r);
    let amount = 0;
    if (isWon && act === MINE_ACT_TYPE.occupy) takeMine(r, attacker.id, mine);
    if (isWon && claim) {
        if (act === MINE_ACT_TYPE.rob) {
            amount = MINE_ROB_ITEM_MINUTE * rowOf(mine).item_num;
            // What was mined beyond the limit is lost in any case.
            claim.since = r.now - (minedMinutes(r, claim) - MINE_ROB_ITEM_MINUTE) * 60;
        }
        if (act === MINE_ACT_TYPE.expel) {
            amount = Math.ceil(yieldOf(r, claim) * MINE_EXPEL_PERCENT);
            leaveMine(r, claim, 1 - MINE_EXPEL_PERCENT);
        }
        if (act === MINE_ACT_TYPE.block) state.blocked[claim.player] = { by: attacker.id, time: r.now };
        if (act !== MINE_ACT_TYPE.occupy) tellMines(r, mine);
    }
    if (claim) {
        const fight: Fight = {
            id: ++state.lastFight,
            time: r.now,
            mine,
            act,
            attacker: attacker.id,
            defender: claim.player,
            isWon,
            amount,
        };
        state.fights.push(fight);
        state.fights.splice(0, state.fights.length - KEPT_FIGHTS);
        for (const guild of new Set([guildOf(r, attacker.id), guildOf(r, claim.player)]))
            if (guild)
                for (const c of playingIn(r, guild))
                    c.send(MsgVX4, 53, MineChatLog.of(fightRecord(r, fight, it => guildOf(r, it) === guild)));
    }
    return amount;
}

/** The last fights, the oldest first. */
export const fightsOf = (r: Realm): readonly Fight[] => kept(r).fights;

/** A fight as the side tells it that is "ours"; else as the attacker does. */
export function fightRecord(r: Realm, fight: Fight, isOurs: (player: number) => boolean): Partial<MineLog> {
    const { id, time, mine, act, attacker, defender, isWon, amount } = fight,
        attacked = isOurs(attacker) || !isOurs(defender),
        [first, second] = attacked ? [attacker, defender] : [defender, attacker],
        nameOf = (player: number) => findPlayer(r, player)?.name ?? '',
        guild = (player: number) => guildOf(r, player);
    return {
        idLog: id,
        idMine: mine,
        i64LogTime: time,
        u8AtkType: act,
        i32ItemNum: amount,
        idUser1: first,
        szUser1Name: nameOf(first),
        idUser1Guild: guild(first)?.id ?? 0,
        szUser1GuildName: guild(first)?.name ?? '',
        idUser2: second,
        szUser2Name: nameOf(second),
        idUser2Guild: guild(second)?.id ?? 0,
        szUser2GuildName: guild(second)?.name ?? '',
        u8User1IsAtker: attacked,
        u8User1Win: attacked === isWon,
    };
}

// By the clock

/** Mines of the holder's guild in an area add to the points of each. */
function bonusOf(r: Realm, { player, mine }: Claim): number {
    const guild = guildOf(r, player),
        area = s_mine_battle.getAreaID(mine),
        count = guild ? claimsOf(r).filter(it => s_mine_battle.getAreaID(it.mine) === area && guildOf(r, it.player) === guild).length : 0;
    return parseInt(MINE_AREA_BUFF[Math.min(count, MINE_AREA_BUFF.length - 1)]) / 100;
}

/** Simulated robbers come to mines of real players that have yielded for longer than this. */
const ROB_AFTER = 180;
const ROB_CHANCE = 0.3;

eachServerMinute((r, minutes) => {
    const { claims } = kept(r),
        dayStart = r.now - r.store.clock.timeOfDay;
    for (const claim of claims) {
        const from = Math.max(claim.since, r.now - minutes * 60, dayStart),
            to = Math.min(r.now, claim.since + MINE_MINING_MAX_MINUTE * 60),
            points = (Math.max(0, to - from) / 60) * rowOf(claim.mine).score * (1 + bonusOf(r, claim)),
            score = scoreOf(r, claim.player);
        score.day += points;
        score.week += points;
    }
    const isNewHour = Math.floor(r.now / HOUR_SECONDS) !== Math.floor((r.now - minutes * 60) / HOUR_SECONDS);
    if (isNewHour) passHour(r);
});

/** Simulated players collect, move into free mines and now and then rob somebody. */
function passHour(r: Realm): void {
    const { claims } = kept(r),
        free = minesOfAll().filter(mine => !claimOn(r, mine)),
        miners = people(r.serverId).filter(it => it.level >= MINE_OPEN_LEV),
        idle = miners.filter(it => !claimOf(r, it.id) && !isBlockaded(r, it.id));
    for (const claim of claims)
        if (!findPlayer(r, claim.player)?.role && minedMinutes(r, claim) === MINE_MINING_MAX_MINUTE)
            claim.since = r.now - ((r.now - claim.since) % (MINE_MINING_MAX_MINUTE * 60));
    if (free.length > minesOfAll().length / 2 && idle.length) takeMine(r, idle.at(-1)!.id, free[0]);
    const prey = claims.find(it => findPlayer(r, it.player)?.role && it.mine !== PERSON_MINE_ID && minedMinutes(r, it) > ROB_AFTER),
        guild = prey && guildOf(r, prey.player),
        // Nobody robs a mate of his guild.
        robbers = idle.filter(it => !guild || guildOf(r, it.id) !== guild);
    if (!prey || !robbers.length || r.random() > ROB_CHANCE) return;
    const robber = pick(r.random, robbers),
        battles = mineBattles(r, robber, prey.mine, findPlayer(r, prey.player));
    settleFight(r, robber, prey.mine, MINE_ACT_TYPE.rob, isWonSeries(battles));
}

/** The time of the last occupation, from which its cool-down counts. */
export function markOccupation(c: Connection, time = c.now): void {
    setProgress(c, ACT_TYPE.mineFight, rowOf(PERSON_MINE_ID).mapID, { nLastAtkTime: time });
}
