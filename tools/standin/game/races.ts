// The race of a guild against made-up defenders: on some evenings members attack forts, each with three teams.
import {
    CARD_KIND,
    FAMILY_RACE_CFG,
    HERO_SLOT,
    JOB_STAGE,
    RANK_TYPE,
    s_activity_instance,
    s_card,
    secondOfDay,
    skillsOfStage,
    TROOP,
    TRUP_TYPE2FORM_TYPES,
    ACT_TYPE,
    BATTLE_RESULT,
} from '#game';
import {
    AttackRecord,
    FAMILY_RACE_ROBOT_FORMATION,
    FAMILY_RACE_ROBOT_INFO,
    FAMILY_RACE_SERVER_WAR_ROBOT,
    FortRecord,
    MSB_GUILD_PK_DUMMY_ID,
    MsgVXBranch,
    RaceBox,
    s_msb_guild_pk,
} from '#late';
import { makeBattle, type Battle, type Fighter } from './battle/maker';
import { resultsOf } from './battle/reports';
import { teamOfPlayer } from './battle/teams';
import type { Connection } from './Connection';
import { findGuild, playerOfMember, type Guild } from './guilds';
import { giftOf, type Amount } from './items';
import { formationsInOrder, lineup } from './lineups';
import { mailUnclaimed } from './mail';
import { personOf } from './people';
import { findPlayer, roleOf, type Player } from './players';
import { newSeed, pick } from './random';
import { payRankAwards, ranking } from './rankings';
import type { Realm } from './Realm';
import { daily, eachServerMinute, isActivityDay, isActivityTime, timeNow } from './schedule';
import { serverState } from './state';

export interface Attack {
    id: number;
    fort: number;
    /** 0 on a ruin. */
    stars: number;
    player: number;
    /** As `AttackRecord.nRes`. */
    results: number;
    seed: number;
    /** Of real players, whose teams change: as they fought, and the card types by position. */
    teams?: Fighter[][];
    cards?: number[][];
}

interface Fort {
    defender: number;
    stars: number;
    ruinAttacks: number;
}

export interface Race {
    day: number;
    guild: number;
    own: Fort[];
    rival: Fort[];
    /** On the rival's forts, and on the guild's own. */
    attacks: Attack[];
    defences: Attack[];
    /** How often others have fought. */
    rounds: number;
    winner: number;
    /** The boxes that were taken, by place: by whom, and what they held. */
    boxes: Record<number, { id: number; gain: Amount }>;
}

const { player_max_times, ruin_max_times, max_fort_star, init_skill } = FAMILY_RACE_CFG;
const FORMATIONS = TRUP_TYPE2FORM_TYPES[TROOP.guildRace]!;
const MAX_FORTS = 25;
/** Defenders stand firmer the more stars an attack aims at; ruins are easy. */
const FIRMNESS = [0.6, 0.8, 1, 1.2];
/** How strong the first fort is beside the last. */
const WEAKEST = 0.2;
const STARS_PER_SKILL_LEVEL = 5,
    SKILL_BONUS = 0.02;
const MINUTES_PER_ATTACK = 4;
/** The kinds of boxes, each with a gift. */
const BOXES = { first: 7237010, kinds: 5 };

const kept = serverState('races', () => ({ today: [] as Race[] }));

const activity = () => s_activity_instance.Ins.Query(ACT_TYPE.guildRace)!;
export const isRaceTime = (r: Realm): boolean => isActivityTime(r, ACT_TYPE.guildRace);
const ofToday = (r: Realm) => kept(r).today.filter(it => it.day === r.store.clock.day);

/** Today's race of a guild. Its strongest members hold the forts with the highest numbers. */
export function raceOf(r: Realm, guild: Guild | undefined): Race | undefined {
    const { day } = r.store.clock,
        { open_guild_lev, open_day } = FAMILY_RACE_CFG.condition;
    if (!guild || guild.level < open_guild_lev || day < open_day || !isActivityDay(r, ACT_TYPE.guildRace)) return undefined;
    const known = ofToday(r).find(it => it.guild === guild.id);
    if (known) return known;
    const members = guild.members
        .map(it => playerOfMember(r, it))
        .sort((a, b) => b.power - a.power)
        .slice(0, MAX_FORTS)
        .reverse();
    const newFort = (defender: number): Fort => ({ defender, stars: max_fort_star, ruinAttacks: 0 });
    const race: Race = {
        day,
        guild: guild.id,
        attacks: [],
        defences: [],
        rounds: 0,
        winner: 0,
        boxes: {},
        own: members.map(it => newFort(it.id)),
        rival: members.map(() => newFort(MSB_GUILD_PK_DUMMY_ID)),
    };
    kept(r).today = [...ofToday(r), race];
    catchUp(r, race);
    if (timeNow(r) >= activity().end_time) finish(race);
    return race;
}

// Fights

/** A team of a made-up defender. @param stars that are fought for */
function robotTeam(fort: number, team: number, stars: number): Fighter[] {
    const { posArr, btPower } = FAMILY_RACE_ROBOT_FORMATION[fort]!,
        { szName, jobQuality } = FAMILY_RACE_SERVER_WAR_ROBOT[fort]!,
        cards = posArr[team]!,
        strength = FIRMNESS[stars] * (WEAKEST + (1 - WEAKEST) * (fort / MAX_FORTS)),
        power = (btPower[team]! * strength) / cards.filter(Boolean).length;
    return cards.flatMap((card, slot): Fighter[] => {
        if (!card) return [];
        const isHero = slot === HERO_SLOT && s_card.Ins.Query(card)?.mainType === CARD_KIND.hero;
        if (isHero) return [{ card, slot, power, skills: skillsOfStage(card, JOB_STAGE.first), name: szName, jobQuality }];
        return [{ card, slot, power, skills: [s_card.Ins.Query(card)!.default_skill] }];
    });
}

const skillLevel = (race: Race): number => Math.floor(starsTaken(race.rival) / STARS_PER_SKILL_LEVEL);
const starsTaken = (forts: Fort[]) => forts.reduce((sum, it) => sum + max_fort_star - it.stars, 0);

/** A player's three teams in their order, strengthened by the race's skill. */
function teamsOf(player: Player, race: Race): Fighter[][] {
    const bonus = 1 + skillLevel(race) * SKILL_BONUS;
    return formationsInOrder(player, TROOP.guildRace).map(type =>
        teamOfPlayer(player, type).map(it => ({ ...it, power: it.power * bonus })),
    );
}

/** The rounds of an attack, which are always the same. */
export function roundsOf(r: Realm, race: Race, { fort, stars, player, seed, teams }: Attack): Battle[] {
    const attackers = teams ?? teamsOf(findPlayer(r, player)!, race);
    return attackers.map((team, i) => makeBattle(team, robotTeam(fort, i + 1, stars), seed + i));
}

const isWon = (results: number) =>
    String(results)
        .split('')
        .filter(it => Number(it) === BATTLE_RESULT.WIN).length > 1;

export const attacksOf = (race: Race, player: number): number => race.attacks.filter(it => it.player === player).length;

export function mayAttack(race: Race, player: number, fort: number, stars: number): boolean {
    const target = race.rival[fort - 1];
    if (!target || attacksOf(race, player) >= player_max_times) return false;
    return stars ? stars <= target.stars : !target.stars && target.ruinAttacks < ruin_max_times;
}

function score(fort: Fort, attack: Attack): void {
    if (!attack.stars) fort.ruinAttacks++;
    else if (isWon(attack.results)) fort.stars -= attack.stars;
}

/** A member attacks a fort of the rival. */
export function attack(
    r: Realm,
    race: Race,
    player: Player,
    fort: number,
    stars: number,
): { entry: Attack; battles: Battle[]; isWon: boolean } {
    const entry: Attack = {
        id: race.attacks.length + 1,
        fort,
        stars,
        player: player.id,
        results: 0,
        seed: newSeed(r),
    };
    if (player.role) {
        entry.teams = teamsOf(player, race);
        entry.cards = formationsInOrder(player, TROOP.guildRace).map(type => lineup(player, type).cards);
    }
    const battles = roundsOf(r, race, entry);
    entry.results = resultsOf(battles);
    race.attacks.push(entry);
    score(race.rival[fort - 1], entry);
    return { entry, battles, isWon: isWon(entry.results) };
}

/** Simulated members attack what is left, and made-up attackers the guild's forts. */
function simulate(r: Realm, race: Race): void {
    const guild = findGuild(r, race.guild),
        rested = guild?.members.filter(it => personOf(it.id) && attacksOf(race, it.id) < player_max_times) ?? [],
        member = pick(r.random, rested),
        open = race.rival.flatMap((it, i) => (it.stars ? i + 1 : []));
    if (guild && member && open.length) {
        const fort = pick(r.random, open);
        attack(r, race, playerOfMember(r, member), fort, 1 + Math.floor(r.random() * race.rival[fort - 1].stars));
    }
    const fort = 1 + Math.floor(r.random() * race.own.length),
        target = race.own[fort - 1],
        defender = findPlayer(r, target.defender),
        stars = Math.min(target.stars, 1 + Math.floor(r.random() * max_fort_star));
    if (!defender || !stars) return;
    const chance = FAMILY_RACE_SERVER_WAR_ROBOT[fort]!.nBattlePower / (FAMILY_RACE_SERVER_WAR_ROBOT[fort]!.nBattlePower + defender.power),
        rounds = FORMATIONS.map(() => ({ isWon: r.random() < chance }));
    const entry: Attack = { id: race.defences.length + 1, fort, stars, player: MSB_GUILD_PK_DUMMY_ID, results: resultsOf(rounds), seed: 0 };
    race.defences.push(entry);
    score(target, entry);
}

/** Others fight from the race's beginning to its end, also while nobody looks and when the clock is put forward. */
function catchUp(r: Realm, race: Race): void {
    const { begin_time, end_time } = activity(),
        minutes = (Math.min(r.store.clock.timeOfDay, secondOfDay(end_time)) - secondOfDay(begin_time)) / 60;
    for (; race.rounds < Math.floor(minutes / MINUTES_PER_ATTACK); race.rounds++) simulate(r, race);
}
eachServerMinute(r => {
    for (const race of ofToday(r)) catchUp(r, race);
});

/** Points that a player has won in today's race. */
const pointsOf = (r: Realm, id: number): number =>
    ofToday(r)
        .flatMap(it => it.attacks)
        .reduce((sum, it) => (it.player === id ? sum + s_msb_guild_pk.Ins.getScore(it.fort, it.stars, isWon(it.results)) : sum), 0);
ranking(RANK_TYPE.guildRace, (player, r) => pointsOf(r, player.id));

// The end

function finish(race: Race): void {
    if (race.winner) return;
    race.winner = starsTaken(race.rival) >= starsTaken(race.own) ? race.guild : FAMILY_RACE_ROBOT_INFO.guildid;
}
daily('22:00', r => {
    const races = ofToday(r);
    for (const race of races) {
        catchUp(r, race);
        finish(race);
    }
    if (races.length) payRankAwards(r, RANK_TYPE.guildRace, '公會賽獎勵', '今日的公會賽');
});

/** The guilds that have a race today. */
export const guildsInRace = (r: Realm): number[] => ofToday(r).map(it => it.guild);

const entitled = (race: Race) => [...new Set(race.attacks.map(it => it.player))];

/** Opens a box for a member who has attacked; nothing when he may not. */
export function openRaceBox(r: Realm, race: Race, id: number, place: number): Amount | null {
    const all = entitled(race),
        isFree = place >= 1 && place <= all.length && !race.boxes[place];
    if (!race.winner || !isFree || !all.includes(id) || Object.values(race.boxes).some(it => it.id === id)) return null;
    const gain = giftOf(BOXES.first + Math.floor(r.random() * BOXES.kinds))[0];
    race.boxes[place] = { id, gain: race.winner === race.guild ? gain : [gain[0], Math.ceil(gain[1] / 2)] };
    return race.boxes[place].gain;
}

/** The last one that nobody has opened. */
const freeBox = (race: Race): number => entitled(race).findLastIndex((_, i) => !race.boxes[i + 1]) + 1;

/** What a real player hasn't opened by midnight comes by mail. */
daily('24:00', r => {
    for (const race of ofToday(r))
        for (const id of entitled(race).filter(it => !personOf(it))) {
            const gain = openRaceBox(r, race, id, freeBox(race));
            if (gain) mailUnclaimed(roleOf(r, id)!, '公會賽', [gain]);
        }
});

/** Simulated members open theirs within minutes. */
eachServerMinute(r => {
    for (const race of ofToday(r).filter(it => it.winner)) {
        const next = entitled(race).find(id => personOf(id) && !Object.values(race.boxes).some(it => it.id === id));
        if (next) openRaceBox(r, race, next, freeBox(race));
    }
});

// Telling the clients

export const sendRival = (c: Connection, race: Race | undefined): void =>
    c.send(MsgVXBranch, 10, race ? FAMILY_RACE_ROBOT_INFO.guildid : 0, race?.winner ?? 0);

export const sendRaceForts = (c: Connection, race: Race | undefined, isOwn: boolean): void =>
    c.send(
        MsgVXBranch,
        12,
        Number(!isOwn),
        race?.[isOwn ? 'own' : 'rival'].map((it, i) =>
            FortRecord.of({ leftStarNum: it.stars, fortID: i + 1, nRecordNum: it.ruinAttacks, idUser: it.defender }),
        ) ?? [],
    );

export const attackRecord = ({ id, fort, stars, player, results }: Attack): AttackRecord =>
    AttackRecord.of({ nRes: results, fortID: fort, nStar: stars, nRecordId: id, idAtkUser: player, recordIndex: id });

export const sendSkill = (c: Connection, race: Race | undefined): void =>
    c.send(MsgVXBranch, 25, init_skill + (race ? skillLevel(race) : 0));

export function sendRaceBoxes(c: Connection, race: Race | undefined): void {
    const places = race?.winner ? entitled(race).map((_, i) => i + 1) : [];
    const records = places.map(nPos => {
        const { id = 0, gain = [0, 0] } = race!.boxes[nPos] ?? {};
        return RaceBox.of({ nPos, nItemType: gain[0], nNum: gain[1], idUser: id, nTime: c.store.clock.midnight });
    });
    c.send(MsgVXBranch, 21, records);
}

/** The guild of a player as the web service asks for it, on any server. */
export const raceOfGuild = (r: Realm, id: number): Race | undefined => raceOf(r, findGuild(r, id));
