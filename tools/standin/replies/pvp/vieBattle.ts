// The vie battle: guards one after the other, altars that players hold for scores, and what they buy for it.
import {
    ACT_TYPE,
    ATTR,
    AUCTION_MENU,
    CAMP,
    ENABLE_SSJS,
    GAIN,
    GET_SSJS_BUY_FIGHT_NUM_PRICE,
    GUILD_JOB,
    ITEM,
    MsgML,
    RANK_TYPE,
    s_activity_instance,
    s_map,
    SSJS_CLOSE_TIME_LIST,
    SSJS_OPEN_TIME_LIST,
    SSJS_RANK_MONTHCARD_AWARD,
    SSJS_SD_VIP_LEV,
    SSJS_SY_TIME,
    SSJS_XZ_TIME,
    TOP_TYPE,
} from '#game';
import {
    COMMON_ALTAR,
    GUILD_ATTR,
    INSPIRED,
    MsgVX2,
    s_pk_daypos_award,
    s_toptenz_pos_auction,
    s_vie_battle,
    s_vie_battle_inspire,
    VieBattleBlood,
    VieBattlePKLog,
    VieBattlePosInfo,
} from '#late';
import { TEXT } from '#texts';
import { on } from '../../game/answers';
import { addSpoils } from '../../game/auction';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import { notePaidFights, paidFightsLeft } from '../../game/battle/attempts';
import { makeBattle, maxHpOf, posOf, type Fighter } from '../../game/battle/maker';
import { refusePlayerBattle, sendPlayerBattle } from '../../game/battle/reports';
import { teamOf, teamOfPlayer } from '../../game/battle/teams';
import { WEEKDAY } from '../../game/Clock';
import type { Connection } from '../../game/Connection';
import { guildRanking, rankedGuildsBy } from '../../game/guildRankings';
import { guildsOf, memberOf, ownGuild, tellAttr, type Guild } from '../../game/guilds';
import { atNewDay, beforeLogin, eachMinute } from '../../game/hooks';
import { giftOf, grant, pay } from '../../game/items';
import { findPeople } from '../../game/people';
import { findPlayer, playerOf, rolesOn, type Player } from '../../game/players';
import { sendMail } from '../../game/mail';
import { newSeed } from '../../game/random';
import { payRankAwards, rankGift, ranking } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { refuse } from '../../game/refuse';
import { attr, setAttr } from '../../game/role';
import { daily } from '../../game/schedule';
import { dailyState, roleState, serverState, tells, weeklyState } from '../../game/state';

const TYPE = ACT_TYPE.vieGuard,
    LOG_LENGTH = 20;
/** Why an altar may not be attacked, as the client knows it. */
const REFUSED = { closed: 150, other: 1 };

interface Holder {
    player: number;
    hp: number;
}

/** The altars but for the common one: who holds them, and their fights, the latest first. */
const altars = serverState('vieAltars', r => ({
    holders: firstHolders(r),
    logs: {} as Record<number, { szName1: string; szName2: string; u8Status: number; i64Time: number }[]>,
}));
const scores = roleState('vieScores', () => ({ today: 0, altar: 0, since: 0 }));
/** Free altars that have paid the player today. */
const paidToday = dailyState('vieFreeAltars', () => ({ altars: [] as number[] }));
const scoreOfWeek = weeklyState('vieWeek', () => ({ sum: 0 }));

/** The strongest hold the best altars; the last one is free at first. */
const firstHolders = (r: Realm): Record<number, Holder> =>
    Object.fromEntries(findPeople(r, { level: 120 }, 4).map((it, i) => [i + 1, { player: it.id, hp: 100 }]));

/** Minutes of the day at which a period begins and ends; nothing while it is closed. */
function periodNow(r: Realm): [begin: number, end: number] | undefined {
    const minute = r.store.clock.timeOfDay / 60,
        periods = [0, 2].map((i): [number, number] => [
            SSJS_OPEN_TIME_LIST[i] * 60 + SSJS_OPEN_TIME_LIST[i + 1],
            SSJS_CLOSE_TIME_LIST[i] * 60 + SSJS_CLOSE_TIME_LIST[i + 1],
        ]);
    return periods.find(([begin, end]) => minute >= begin && minute < end);
}

// Guards

const firstGuard = () => s_map.Ins.GetCopyMapIdFirst(TYPE);
const guardsOf = (c: Connection) => progressOf(c, TYPE)!;
const limit = () => s_activity_instance.Ins.GetFightNum(TYPE);

/** All guards from the next one of today up to a map. */
const upTo = (c: Connection, map: number) => s_map.Ins.mapsOf(TYPE).filter(({ id }) => id > guardsOf(c).nPhase && id <= map);

activityRule([TYPE], {
    mayFight(c, map, sweeps) {
        const { nPhase, i64PhaseMax, IsPhaseMax } = guardsOf(c);
        if (!periodNow(c) || IsPhaseMax) return false;
        if (sweeps) return map.id === i64PhaseMax && nPhase < i64PhaseMax && attr(c, ATTR.vipLevel) >= SSJS_SD_VIP_LEV;
        return map.id === Math.max(firstGuard(), nPhase + 1);
    },
    gains: (c, map, isSweep) =>
        isSweep
            ? upTo(c, map.id).flatMap(it => giftOf(it.boss_show_gift))
            : giftOf(map.id > guardsOf(c).i64PhaseMax ? map.boss_gift : map.boss_show_gift),
    onWin: (c, map) =>
        setProgress(c, TYPE, map.id, {
            i64PhaseMax: Math.max(map.id, guardsOf(c).i64PhaseMax),
            IsPhaseMax: Number(map.id === s_map.Ins.QueryEnd(TYPE)!.id),
        }),
});

const newDay = (c: Connection, paid = 0) =>
    setProgress(c, TYPE, 0, { RemainAmount: limit() + paid, BuyAmount: 0, nLastAtkTime: 0, nLastRecoverTime: c.now, IsPhaseMax: 0 });

/** Fights against holders come back one by one. */
function recover(c: Connection): void {
    const { RemainAmount, nLastRecoverTime, nPhase } = guardsOf(c),
        every = s_activity_instance.Ins.Query(TYPE)!.recover_time,
        back = Math.min(limit() - RemainAmount, Math.floor((c.now - nLastRecoverTime) / every));
    if (back > 0) setProgress(c, TYPE, nPhase, { RemainAmount: RemainAmount + back, nLastRecoverTime: nLastRecoverTime + back * every });
}

beforeLogin(c => {
    if (!progressOf(c, TYPE)) newDay(c);
    recover(c);
});
eachMinute(recover);
atNewDay(c => {
    newDay(c, paidFightsLeft(c, TYPE, progressOf(c, TYPE)?.RemainAmount));
    setAttr(c, ATTR.vieInspireLevel, 0);
    scores(c).today = 0;
});

// Altars

const holderRecord = (r: Realm, altar: number, holder: Holder | undefined): VieBattlePosInfo => {
    const player = holder && findPlayer(r, holder.player);
    return VieBattlePosInfo.of({
        u8Pos: altar,
        idUser: player?.id ?? 0,
        u8HpPercent: holder?.hp ?? 0,
        u16UserLev: player?.level ?? 0,
        i64BattlePower: Math.round(player?.power ?? 0),
        u32Lookface: player?.look ?? 0,
        szName: player?.name ?? '',
    });
};

const ownAltars = () => s_vie_battle.Ins.VieMapArray.map(it => it.id).filter(id => id !== COMMON_ALTAR);

tells(MsgVX2, 191, (c, tell) => tell(ownAltars().map(altar => holderRecord(c, altar, altars(c).holders[altar]))));

/** Counts the time on the altar so far; what is less than a period stays. */
function settle(c: Connection): void {
    const state = scores(c),
        periods = state.altar ? Math.floor((c.now - state.since) / SSJS_SY_TIME) : 0,
        points = periods * (s_vie_battle.Ins.QueryById(state.altar)?.jifen_point ?? 0);
    state.since += periods * SSJS_SY_TIME;
    state.today += points;
    scoreOfWeek(c).sum += points;
    if (points) grant(c, [[ITEM.viePoints, points]], GAIN.toasts);
}

// The client counts the common altar by itself.
const count = (c: Connection) => scores(c).altar !== COMMON_ALTAR && settle(c);
eachMinute(count);

function scoresTold(c: Connection): [today: number, week: number, guild: number, commonSince: number] {
    const state = scores(c),
        guild = ownGuild(c);
    count(c);
    return [state.today, scoreOfWeek(c).sum, guild ? guildScore(c, guild) : 0, state.altar === COMMON_ALTAR ? state.since : 0];
}

function stopCounting(c: Connection): void {
    settle(c);
    Object.assign(scores(c), { altar: 0, since: 0 });
}

function leave(c: Connection): void {
    stopCounting(c);
    const { holders } = altars(c);
    for (const altar of ownAltars()) if (holders[altar]?.player === c.role.id) delete holders[altar];
}

function take(c: Connection, altar: number): void {
    const before = altars(c).holders[altar],
        loser = before && findPlayer(c, before.player)?.role;
    if (loser) leave(loser);
    leave(c);
    Object.assign(scores(c), { altar, since: c.now });
    if (altar !== COMMON_ALTAR) altars(c).holders[altar] = { player: c.role.id, hp: 100 };
    setProgress(c, TYPE, guardsOf(c).nPhase, { nLastAtkTime: c.now });
}

const awardOf = (altar: number) => giftOf(s_vie_battle.Ins.QueryById(altar)!.gift_id);

/** The team with what the player and his guild have bought for it. */
function inspired(c: Connection, team: Fighter[]): Fighter[] {
    const percentOf = (kind: number, level = 0) => s_vie_battle_inspire.Ins.QueryByTypeAndLv(kind, level)?.percent ?? 0,
        more = percentOf(INSPIRED.player, attr(c, ATTR.vieInspireLevel)) + percentOf(INSPIRED.guild, ownGuild(c)?.inspiration);
    return team.map(it => ({ ...it, power: it.power * (1 + more / 100) }));
}

const mustWait = (c: Connection) =>
    !!scores(c).altar && scores(c).altar !== COMMON_ALTAR && c.now < guardsOf(c).nLastAtkTime + SSJS_XZ_TIME;

on(MsgVX2.VieBattleRankScore, c => c.send(MsgVX2, 193, ...scoresTold(c)));
on(MsgVX2.VieBattlePKLog, (c, altar) =>
    c.send(
        MsgVX2,
        192,
        altar,
        (altars(c).logs[altar] ?? []).map(it => VieBattlePKLog.of(it)),
    ),
);
on(MsgVX2.VieBattleInspire, (c, altar) => {
    if (!s_vie_battle.Ins.QueryById(altar) || scores(c).altar === altar) return;
    if (!periodNow(c)) refuse(c, TEXT.altarOccupationClosed);
    else if (mustWait(c)) refuse(c, TEXT.waitBeforeNextStrike);
    else if (altars(c).holders[altar]) refuse(c, TEXT.altarHasHolder);
    else {
        const { altars: paid } = paidToday(c);
        take(c, altar);
        if (paid.includes(altar)) return;
        paid.push(altar);
        grant(c, awardOf(altar), GAIN.toasts);
    }
});

on(MsgML.AskVieBattle, (c, altar, holderId) => {
    const holder = altars(c).holders[altar],
        foe = holder && findPlayer(c, holder.player),
        { RemainAmount, nPhase, nLastRecoverTime } = guardsOf(c);
    if (!periodNow(c)) return refusePlayerBattle(c, TOP_TYPE.vie, REFUSED.closed);
    if (!foe || foe.id !== holderId || foe.id === c.role.id || mustWait(c) || RemainAmount <= 0)
        return refusePlayerBattle(c, TOP_TYPE.vie, REFUSED.other);
    // Earlier attackers may have left the holder only a part of his health.
    const foes = teamOfPlayer(foe).map(it => ({ ...it, hp: Math.ceil((maxHpOf(it) * holder.hp) / 100) })),
        battle = makeBattle(inspired(c, teamOf(c)), foes, newSeed(c)),
        whole = foes.reduce((sum, it) => sum + maxHpOf(it), 0),
        healthAfter = Math.ceil((100 * foes.reduce((sum, it) => sum + battle.hp[posOf(CAMP.foes, it.slot)], 0)) / whole),
        left = battle.isWon ? 0 : Math.min(holder.hp, Math.max(1, healthAfter));
    setProgress(c, TYPE, nPhase, {
        RemainAmount: RemainAmount - 1,
        nLastRecoverTime: RemainAmount === limit() ? c.now : nLastRecoverTime,
    });
    // Fights that come back with time are free ones.
    paidFightsLeft(c, TYPE, RemainAmount - 1);
    const log = (altars(c).logs[altar] ??= []);
    log.unshift({ szName1: playerOf(c).name, szName2: foe.name, u8Status: Number(battle.isWon), i64Time: c.now });
    log.splice(LOG_LENGTH);
    c.send(MsgVX2, 189, VieBattleBlood.of({ u8RemainHpPercent: left, u8DamageHpPercent: holder.hp - left, bPKWin: battle.isWon }));
    if (battle.isWon) {
        take(c, altar);
        grant(c, awardOf(altar), GAIN.silent);
    } else c.send(MsgVX2, 190, altar, (holder.hp = left));
    sendPlayerBattle(c, battle, foe.id, TOP_TYPE.vie, 0);
});

// With each period the altars are open to all again; at its end the scores are counted, and whoever holds one is shown until the next.

for (const [i, hour] of SSJS_OPEN_TIME_LIST.entries())
    if (i % 2 === 0) {
        daily(`${hour}:${SSJS_OPEN_TIME_LIST[i + 1]}`, r => {
            Object.assign(altars(r), { holders: firstHolders(r), logs: {} });
            for (const guild of guildsOf(r)) if (guild.inspiration) tellAttr(r, guild, GUILD_ATTR.inspiration, (guild.inspiration = 0));
        });
        daily(`${SSJS_CLOSE_TIME_LIST[i]}:${SSJS_CLOSE_TIME_LIST[i + 1]}`, r => rolesOn(r).forEach(stopCounting));
    }

const weekScore = (player: Player) => (player.role ? scoreOfWeek(player.role).sum : player.level >= 60 ? 4 * (player.level - 50) : 0);
ranking(RANK_TYPE.vieBattle, weekScore);
/** The score of a guild is that of its members. */
const guildScore = (r: Realm, guild: Guild) =>
    guild.members.reduce((sum, { id }) => {
        const player = findPlayer(r, id);
        return sum + (player ? weekScore(player) : 0);
    }, 0);
guildRanking(RANK_TYPE.vieGuilds, guildScore);

function payPlaces(r: Realm): void {
    payRankAwards(r, RANK_TYPE.vieBattle, '祭壇排行', '本週的祭壇之爭');
    for (const { guild, place, value } of rankedGuildsBy(r, RANK_TYPE.vieGuilds)) {
        const gift = rankGift(RANK_TYPE.vieGuilds, place, value),
            bracket = s_pk_daypos_award.Ins.getNItemByPos(RANK_TYPE.vieGuilds, place + 1),
            spoils = gift ? s_toptenz_pos_auction.Ins.QueryAwardIdNum(RANK_TYPE.vieGuilds, place + 1) : [];
        for (let i = 0; i < spoils.length; i += 2) if (spoils[i]) addSpoils(r, guild, AUCTION_MENU.guildContest, spoils[i], spoils[i + 1]);
        for (const { id } of guild.members) {
            const role = findPlayer(r, id)?.role,
                more = role && attr(role, ATTR.monthCardEnd) > r.now ? SSJS_RANK_MONTHCARD_AWARD[bracket?.high_pos ?? 0] : 0;
            if (gift && role)
                sendMail(r, id, '祭壇公會排行', `公會在本週祭壇之爭中名列第${place + 1}名！`, [...giftOf(gift), ...giftOf(more ?? 0)]);
        }
    }
}
if (ENABLE_SSJS) daily('23:00', payPlaces, [WEEKDAY.sunday]);

// What is bought for it

on(MsgVX2.VieBattleBuyNum, c => {
    const { RemainAmount, BuyAmount, nPhase } = guardsOf(c);
    if (!periodNow(c) || !pay(c, [[ITEM.premiumMoney, GET_SSJS_BUY_FIGHT_NUM_PRICE(BuyAmount)]])) return;
    notePaidFights(c, TYPE);
    setProgress(c, TYPE, nPhase, { RemainAmount: RemainAmount + 1, BuyAmount: BuyAmount + 1 });
});

/** Premium money makes up for what is lacking. */
function buyInspiration(c: Connection, kind: number, level: number): boolean {
    const next = s_vie_battle_inspire.Ins.QueryByTypeAndLv(kind, level + 1);
    if (!next || !periodNow(c)) return false;
    const held = Math.min(next.cost_num, attr(c, next.cost_type));
    return pay(c, [
        [next.cost_type, held],
        [ITEM.premiumMoney, next.cost_num - held],
    ]);
}

on(MsgVX2.VieBattleBuyInspire, c => {
    const level = attr(c, ATTR.vieInspireLevel);
    if (buyInspiration(c, INSPIRED.player, level)) setAttr(c, ATTR.vieInspireLevel, level + 1);
});
on(MsgVX2.VieBattleBuyCopyInspire, c => {
    const guild = ownGuild(c),
        job = guild && memberOf(guild, c.role.id)?.job;
    if (!guild || (job !== GUILD_JOB.leader && job !== GUILD_JOB.viceLeader)) return;
    const level = guild.inspiration ?? 0;
    if (buyInspiration(c, INSPIRED.guild, level)) tellAttr(c, guild, GUILD_ATTR.inspiration, (guild.inspiration = level + 1));
});
