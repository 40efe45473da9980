// The guilds' battle: teams break nodes, the opponent breaks those of the guild, and its beasts are hurt and healed.
import {
    ACT_TYPE,
    AUCTION_MENU,
    BitTest,
    FB_HP_RECOVERY_COST,
    FB_HP_RECOVERY_SINGLE,
    FML_BATTLE_BUY_COST_ITEM,
    GetFmlBattleBuyCost,
    GOAL,
    ITEM,
    RANK_TYPE,
    ROOM_SEATS,
    s_activity_instance,
    s_map,
    TOP_TYPE,
} from '#game';
import {
    BATTLE_LINE,
    BattlePosInfo,
    BEAST,
    BEASTS,
    DOOR_MAP,
    DoorGuards,
    DOORS,
    FBHPInfo,
    GetTypeByDoorType,
    GUILD_RESULT,
    GUILD_SIDE,
    GuildBattleLine,
    GuildBattleState,
    MsgGuild,
    nodesOf,
    NorthGuards,
    s_fb_levup,
    s_guild_battle,
    s_guild_battle_map,
    type s_guild_battle_item,
} from '#late';
import { rec, type OutBuffer } from '#core';
import { TEXT } from '#texts';
import { setProgress as setGoal, takeGoals } from '../../game/achievements';
import { on } from '../../game/answers';
import { addSpoils } from '../../game/auction';
import { notePaidFights, paidFightsLeft } from '../../game/battle/attempts';
import { setProgress } from '../../game/battle/activities';
import { offerAward } from '../../game/battle/awards';
import { countChallenge } from '../../game/battle/challenges';
import { battleOn, type Fighter } from '../../game/battle/maker';
import { sendMapBattle, sendPlayerBattle } from '../../game/battle/reports';
import { bossOf } from '../../game/battle/teams';
import { guildsInStage, isBetting, stagesOf } from '../../game/championship';
import { WEEKDAY } from '../../game/Clock';
import { body, type Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import {
    battleOf,
    breakNode,
    guardsOf,
    holdersOf,
    isBattleDay,
    isFightOver,
    isFightTime,
    isLastOfDoor,
    minutesFought,
    opponentOf,
    scoreOf,
    standingNodes,
} from '../../game/guildBattle';
import { beastsOf, changeHealth, fullHealth, healthOf, mayCareForBeasts } from '../../game/guildBeasts';
import { guildRanking, rankedGuildsBy } from '../../game/guildRankings';
import { findGuild, guildOf, guildsOf, ownGuild, playingIn, powerOf, type Guild } from '../../game/guilds';
import { atLogin, atNewDay } from '../../game/hooks';
import { giftOf, pay } from '../../game/items';
import { mailAtDayEnd, sendMail } from '../../game/mail';
import { personOf } from '../../game/people';
import { findPlayer, playingOn, type Player } from '../../game/players';
import { rankGift, ranking } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { refuse } from '../../game/refuse';
import { isGuildMate, otherRooms, teamOfRoom } from '../../game/rooms';
import { daily, eachServerMinute } from '../../game/schedule';
import { dailyState } from '../../game/state';

const R = GUILD_RESULT;
const WEEKDAYS = [1, 2, 3, 4, 5];
/** How often the opponent breaks a node, and how many at most. */
const RAID_MINUTES = 75,
    MAX_RAIDS = 9;
/** How often the simulated members of a guild break one, the strongest guild first. */
const ADVANCE_MINUTES = 80;
const WEEKEND: readonly number[] = [WEEKDAY.saturday, WEEKDAY.sunday];

// The state of the battle

function stateFor(c: Connection): GuildBattleState {
    const guild = ownGuild(c);
    if (!guild) return GuildBattleState.of({ isBetting: isBetting(c), stages: stagesOf(c) });
    const battle = battleOf(c, guild),
        rival = opponentOf(c, guild),
        [score, defenseScore] = scoreOf(battle, c.role.id);
    return GuildBattleState.of({
        pveFlag: battle.monsters,
        pvpFlag: battle.players,
        score,
        defenseScore,
        guildScore: battle.points,
        rivalScore: rival ? battleOf(c, rival).points : 0,
        guildPower: powerOf(c, guild),
        rivalPower: rival ? powerOf(c, rival) : 0,
        updated: battle.updated,
        isBetting: isBetting(c),
        stages: stagesOf(c),
    });
}

function sendSide(c: Connection, side: number): void {
    const guild = ownGuild(c),
        who = guild && (side === GUILD_SIDE.own ? guild : opponentOf(c, guild));
    if (!who) return;
    const { teams, seats } = guardsOf(c, who),
        door = (i: number) => DoorGuards.of({ first: teams[i][0] ?? [], second: teams[i][1] ?? [] });
    const { lost, players } = battleOf(c, guild);
    const info = {
        guildId: who.id,
        guildName: who.name,
        guildLev: who.level,
        guildDel: false,
        gsId: c.serverId,
        door1: door(0),
        door2: door(1),
        door3: door(2),
        door4: NorthGuards.of({ first: teams[3][0] }),
        breakFlag: side === GUILD_SIDE.own ? lost : players,
        jobFlag: seats,
    };
    c.send(
        MsgGuild,
        201,
        body(w => {
            w.pushUint8(side);
            rec(BattlePosInfo).write(w, BattlePosInfo.of(info));
        }),
    );
}

/** 1 for an opponent, whom the guild keeps when members leave; -1 for a guild that is too small to get one. */
function armyFor(c: Connection): number {
    const guild = ownGuild(c);
    if (!guild || battleOf(c, guild).rival > 0) return Number(!!guild);
    return guild.members.length < ROOM_SEATS && isBattleDay(c) ? -1 : 0;
}

on(MsgGuild.CheckBattleJoin, c => c.send(MsgGuild, 172, armyFor(c)));
on(MsgGuild.AskkBattleInfo, c => c.send(MsgGuild, 200, stateFor(c)));
on(MsgGuild.AskkBattleDetail, sendSide);

on(MsgGuild.AskBattleLog, (c, _id, after) => {
    const guild = ownGuild(c),
        lines = guild ? battleOf(c, guild).log.map((line, i) => GuildBattleLine.of({ ...line, key: i + 1 })) : [];
    c.send(
        MsgGuild,
        203,
        lines.filter(it => it.key > after),
    );
});

// Fights

const freeFights = () => s_activity_instance.Ins.GetFightNum(ACT_TYPE.guildBattle);
const fights = dailyState<{ fought: number; bought: number }>('guildBattleFights', (c, last) => ({
    fought: -paidFightsLeft(c, ACT_TYPE.guildBattle, last && freeFights() + last.bought - last.fought),
    bought: 0,
}));
const fightsLeft = (c: Connection) => freeFights() + fights(c).bought - fights(c).fought;

function sendFights(c: Connection): void {
    const { fought, bought } = fights(c);
    setProgress(c, ACT_TYPE.guildBattle, 1, { nAmount: Math.max(0, fought), RemainAmount: fightsLeft(c), BuyAmount: bought });
}

on(MsgGuild.AskBuyBattleTime, c => {
    const price = GetFmlBattleBuyCost(fights(c).bought),
        isOffered = price > 0 && armyFor(c) > 0 && !isFightOver(c),
        isPaid = isOffered && pay(c, [[FML_BATTLE_BUY_COST_ITEM, price]]);
    if (isPaid) {
        fights(c).bought++;
        notePaidFights(c, ACT_TYPE.guildBattle);
    }
    sendFights(c);
    c.send(MsgGuild, 204, isPaid ? R.done : isOffered ? R.notEnough : R.failed);
});

/** A node that the guild may attack now. */
function isOpen(r: Realm, guild: Guild, node: s_guild_battle_item): boolean {
    const battle = battleOf(r, guild),
        standing = standingNodes(node.ptype, node.ptype === DOOR_MAP.monsters ? battle.monsters : battle.players);
    // The north door opens when the others have fallen.
    return standing.some(it => it.id === node.id) && (node.door < DOORS.length || standing[0].door === node.door);
}

/** Why a guild can't attack a node now, as the id of a text; 0 when it can. */
function refusalOf(r: Realm, guild: Guild | undefined, node: s_guild_battle_item): number {
    if (!guild || battleOf(r, guild).rival <= 0) return TEXT.guildHasNoOpponentToday;
    if (!isFightTime(r)) return TEXT.guildBattleNotOpen;
    return isOpen(r, guild, node) ? 0 : TEXT.outpostAlreadyBroken;
}

/** The beasts that attack from the door of the same number help. */
function strengthened(r: Realm, guild: Guild, door: number, team: Fighter[]): Fighter[] {
    const type = GetTypeByDoorType(door, BEAST.attack),
        share = s_fb_levup.Ins.QueryEffectNum(type, healthOf(r, guild, type)) / 10000;
    return team.map(it => ({ ...it, power: it.power * (1 + share) }));
}

function attack(r: Realm, node: s_guild_battle_item, members: Player[]): boolean {
    const guild = guildOf(r, members[0].id),
        fighters = playingOn(r).filter(c => members.some(it => it.id === c.role.id)),
        refusal = refusalOf(r, guild, node);
    if (refusal) for (const c of fighters) refuse(c, refusal);
    if (!guild || refusal || !fighters.length) return false;
    const team = strengthened(r, guild, node.door, teamOfRoom(members)),
        guards = holdersOf(r, guild, node).map(id => findPlayer(r, id)!),
        level = node.ptype === DOOR_MAP.monsters ? guild.level : (opponentOf(r, guild)?.level ?? 1),
        map = s_map.Ins.Query(s_guild_battle_map.Ins.mapAt(node.nodeId, level))!;
    const battle = battleOn(r, map, team, guards.length ? teamOfRoom(guards) : bossOf(map));
    if (battle.isWon) {
        takeNode(r, guild, node);
        // A lot shows the first item of its gift: at the weekend that is premium money.
        if (!isBetting(r)) addSpoils(r, guild, AUCTION_MENU.guildBattle, node.giftId, 1);
    }
    for (const c of fighters) {
        const isPaid = battle.isWon && fightsLeft(c) > 0;
        fights(c).fought++;
        countChallenge(c, ACT_TYPE.guildBattle);
        if (battle.isWon) {
            scoreOf(battleOf(r, guild), c.role.id)[0] += node.score;
            did(c, 'guildBattleWon');
        }
        sendFights(c);
        const award = isPaid ? offerAward(c, { gains: giftOf(isBetting(r) ? node.wgiftId : node.giftId), rounds: battle.rounds }) : 0;
        if (guards.length) sendPlayerBattle(c, battle, guards[0].id, TOP_TYPE.guildBattle, award);
        else sendMapBattle(c, map, [battle], award);
    }
    return true;
}

otherRooms(id => {
    const node = s_guild_battle.Ins.Query(id);
    return (
        node && {
            seats: ROOM_SEATS,
            waiting: 0,
            mayJoin: c => fightsLeft(c) > 0 && !refusalOf(c, ownGuild(c), node),
            sees: (c, room) => isGuildMate(c, c.role.id, room.members[0]),
            suits: (r, person, other) => isGuildMate(r, person.id, other),
            start: (r, _room, members) => attack(r, node, members),
        }
    );
});

// The beasts' health

function sendHealth(c: Connection, isOwn: boolean): void {
    const guild = ownGuild(c),
        who = guild && (isOwn ? guild : opponentOf(c, guild));
    if (!who) return;
    c.send(
        MsgGuild,
        207,
        body(w => {
            w.pushUint8(Number(isOwn));
            for (let type = 1; type <= BEASTS; type++) w.pushInt32(healthOf(c, who, type));
        }),
    );
}

function writeBeast(w: OutBuffer, c: Connection, guild: Guild, type: number): void {
    const health = { u32HpTopLimit: fullHealth(c, guild, type), u32Hp: healthOf(c, guild, type) };
    rec(FBHPInfo).write(w, FBHPInfo.of({ u8idType: type, u16Lev: beastsOf(c, guild).levels[type - 1], ...health }));
}

on(MsgGuild.QueryFBHPReq, sendHealth);
on(MsgGuild.QueryFBHPListReq, c => {
    const guild = ownGuild(c);
    if (!guild) return;
    c.send(
        MsgGuild,
        208,
        body(w => {
            w.pushUint8(1);
            w.pushInt64(guild.id);
            w.pushUint8(BEASTS);
            for (let type = 1; type <= BEASTS; type++) writeBeast(w, c, guild, type);
        }),
    );
});

const healings = dailyState('guildHealings', () => ({ count: 0 }));
ranking(RANK_TYPE.guildHealings, player => (player.role ? healings(player.role).count : 0), {
    among: (c, player) => player.id === c.role.id || isGuildMate(c, c.role.id, player.id),
});

on(MsgGuild.QueryFBReHPReq, (c, type) => {
    const guild = ownGuild(c);
    const answer = () => {
        if (!guild) return R.notInGuild;
        if (!mayCareForBeasts(c) || (WEEKEND.includes(c.store.clock.weekday) && !battleOf(c, guild).rival)) return R.failed;
        if (healthOf(c, guild, type) >= fullHealth(c, guild, type)) return R.failed;
        if (!pay(c, [[ITEM.giftMoney, FB_HP_RECOVERY_COST]]) && !pay(c, [[ITEM.premiumMoney, FB_HP_RECOVERY_COST]])) return R.notEnough;
        changeHealth(c, guild, type, FB_HP_RECOVERY_SINGLE);
        healings(c).count++;
        return R.done;
    };
    const code = answer();
    c.send(
        MsgGuild,
        209,
        code,
        body(w => code || writeBeast(w, c, guild!, type)),
    );
});

// What happens by the clock

/** The opponent takes a node of the guild, whose beasts are hurt. */
function loseNode(r: Realm, guild: Guild, node: s_guild_battle_item): void {
    const battle = battleOf(r, guild),
        before = battle.lost,
        isLast = isLastOfDoor(node, before);
    battle.lost += 2 ** node.nodeId;
    for (const kind of Object.values(BEAST)) changeHealth(r, guild, GetTypeByDoorType(node.door, kind), -FB_HP_RECOVERY_SINGLE);
    const standing = standingNodes(DOOR_MAP.players, battle.lost).filter(it => it.door === node.door).length;
    battle.log.push(
        isLast
            ? { kind: BATTLE_LINE.doorLost, door: node.door }
            : { kind: BATTLE_LINE.nodesLost, door: node.door, value1: nodesOf(node.door) - standing },
    );
    for (const c of playingIn(r, guild)) c.send(MsgGuild, 202, before, battle.lost);
}

/** A node falls to the guild. What the opponent's members held is lost to them; a third guild may have taken it before. */
function takeNode(r: Realm, guild: Guild, node: s_guild_battle_item): void {
    const rival = node.ptype === DOOR_MAP.players && findGuild(r, battleOf(r, guild).rival);
    breakNode(r, guild, node);
    if (rival && !BitTest(battleOf(r, rival).lost, node.nodeId)) loseNode(r, rival, node);
}

/** The opponent's simulated members take the next node, also when their guild has another opponent itself. */
function raid(r: Realm, guild: Guild, opponent: Guild): void {
    const [node] = standingNodes(DOOR_MAP.players, battleOf(r, guild).lost);
    if (battleOf(r, opponent).rival === guild.id) takeNode(r, opponent, node);
    else loseNode(r, guild, node);
}

const hasSimulated = (guild: Guild) => guild.members.some(it => personOf(it.id));
const count = (flags: number) => flags.toString(2).replaceAll('0', '').length;

eachServerMinute(r => {
    if (!isBattleDay(r)) return;
    const minutes = minutesFought(r),
        isWeekend = isBetting(r),
        [map, field] = isWeekend ? ([DOOR_MAP.players, 'players'] as const) : ([DOOR_MAP.monsters, 'monsters'] as const);
    for (const [place, guild] of (isWeekend ? guildsInStage(r) : guildsOf(r)).entries()) {
        const battle = battleOf(r, guild),
            opponent = isWeekend ? undefined : findGuild(r, battle.rival);
        if (!battle.rival) continue;
        while (opponent && hasSimulated(opponent) && count(battle.lost) < Math.min(MAX_RAIDS, Math.floor(minutes / RAID_MINUTES)))
            raid(r, guild, opponent);
        if (!hasSimulated(guild)) continue;
        const due = Math.floor(minutes / (ADVANCE_MINUTES + 10 * place)) - count(battle[field]);
        if (due <= 0) continue;
        for (const node of standingNodes(map, battle[field]).slice(0, due)) takeNode(r, guild, node);
        battle.log.push({ kind: BATTLE_LINE.nodesBroken, value1: count(battle.monsters) + count(battle.players), value2: battle.points });
    }
});

guildRanking(
    RANK_TYPE.guildBattle,
    (r, guild) => battleOf(r, guild).points,
    (r, guild) => ({ val2: powerOf(r, guild) }),
);

// Doors that have held pay their points, then the places pay.
daily(
    '21:00',
    r => {
        for (const guild of guildsOf(r)) {
            const battle = battleOf(r, guild),
                held = DOORS.filter(door => standingNodes(DOOR_MAP.players, battle.lost).some(it => it.door === door)),
                { teams } = guardsOf(r, guild);
            if (!battle.rival) continue;
            for (const door of held) {
                const points = s_guild_battle.Ins.GetDefPoint(door);
                battle.points += points;
                for (const id of teams[door - 1].flat()) scoreOf(battle, id)[1] += points;
            }
            battle.log.push({ kind: BATTLE_LINE.defended, doorMask: held.reduce((mask, door) => mask + 2 ** door, 0) });
        }
        for (const { guild, place, value } of rankedGuildsBy(r, RANK_TYPE.guildBattle)) {
            const gift = rankGift(RANK_TYPE.guildBattle, place, value);
            for (const { id } of guild.members)
                if (gift && !personOf(id)) sendMail(r, id, '公會戰獎勵', `公會在今日的公會戰中名列第${place + 1}名！`, giftOf(gift));
        }
    },
    WEEKDAYS,
);

// By the next battle the simulated members have healed what was left hurt.
daily('09:00', r => {
    for (const guild of guildsOf(r)) if (hasSimulated(guild)) beastsOf(r, guild).wounds.fill(0);
});

atLogin(sendFights);
// The fights of the guilds' battle may have been bought.
mailAtDayEnd('公會戰', c => takeGoals(c, GOAL.guildBattleWins));
atNewDay(c => {
    setGoal(c, GOAL.guildBattleWins, { reached: 0, claimed: 0 });
    sendFights(c);
});
