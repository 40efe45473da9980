// The climb: nine floors in each of two runs, on which players challenge bosses and one another for a quarter of an hour.
import {
    ATTR,
    CLIMB,
    CLIMB_BOSS,
    ClimbBoss,
    DXT_CHALLENGE_CD,
    DXT_CLOSE_TIME,
    DXT_OPEN_DAY,
    DXT_OPEN_LEV,
    DXT_OPEN_TIME,
    DxtUserInfo,
    FSB_OPEN_WEEK,
    FSB_RANK_TYPE_BY_DAY,
    GAIN,
    GOAL,
    MsgML,
    MsgVX2,
    RANK_TYPE,
    s_map,
    type s_map_item,
    secondOfDay,
} from '#game';
import { s_climb_battle } from '#late';
import { TEXT } from '#texts';
import { renewGoals, takeGoals } from '../../game/achievements';
import { on } from '../../game/answers';
import { offerAward, onAward } from '../../game/battle/awards';
import { battleOn, makeBattle } from '../../game/battle/maker';
import { refuseMapBattle, refusePlayerBattle, sendMapBattle, sendPlayerBattle } from '../../game/battle/reports';
import { bossOf, teamOf, teamOfPlayer } from '../../game/battle/teams';
import { WEEKDAY } from '../../game/Clock';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { afterRequest, atNewDay, beforeLogin, eachMinute, onMapLeft, ORDER } from '../../game/hooks';
import { giftOf, grant } from '../../game/items';
import { people, personOf } from '../../game/people';
import { findPlayer, playingOn, userInfo, type Player } from '../../game/players';
import { newSeed } from '../../game/random';
import { payRankAwards, ranking, rankList } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { mailAtDayEnd } from '../../game/mail';
import { refuse } from '../../game/refuse';
import { attr } from '../../game/role';
import { daily } from '../../game/schedule';
import { dailyState, roleState, serverState, tells, weeklyState } from '../../game/state';

const FIRST_FLOOR = { [CLIMB.first]: 6800000, [CLIMB.second]: 6800100 };
const FLOORS = 9,
    BOSSES = 8,
    CROWD = 15;
/** Answers to a challenge. The client has a text for all but the first. */
const REFUSED = { other: 1, fighting: 170, beaten: 171, pause: 174 };
/** How often a challenge brings the floor's rare award as well, whether won or lost. */
const RARE_CHANCE = 0.05;
/** Seconds until a beaten boss is back, and for which the simulated players fight one. */
const BOSS_REST = 60,
    BOSS_FIGHT = 20;
/** Seconds for which nobody challenges a player after a fight: to watch one takes about a minute. */
const PEACE = 90;
/** The best simulated climber's score, and what each of the next lacks. */
const TOP_SCORE = 9000,
    SCORE_STEP = 160;

const climb = roleState('climb', () => ({ floor: 0, lastFight: 0, moveTo: 0 }));
const scoresToday = dailyState('climbScores', () => ({ [CLIMB.first]: 0, [CLIMB.second]: 0 }));
const scoreOfWeek = weeklyState('climbWeek', () => ({ sum: 0 }));
/** Ids of the other players whom a climber sees. */
const seen = roleState('climbersSeen', () => ({ ids: [] as number[] }));
/** By floor and boss: when he is back. */
const beaten = serverState('climbBosses', () => ({}) as Record<string, number>);

/** Achievement types of the scores. */
const GOALS = { [CLIMB.first]: GOAL.climb, [CLIMB.second]: FSB_RANK_TYPE_BY_DAY };

const runOf = (floor: number) => (floor >= FIRST_FLOOR[CLIMB.second] ? CLIMB.second : CLIMB.first);

const isRunDay = ({ store: { clock } }: Realm, run: number) =>
    clock.day >= DXT_OPEN_DAY && (run === CLIMB.first || FSB_OPEN_WEEK.includes(clock.weekday % 7));

/** How much of today's run is over, from 0 to 1. */
function partOfRun(r: Realm, run: number): number {
    const [begin, end] = [DXT_OPEN_TIME, DXT_CLOSE_TIME].map(secondOfDay);
    return isRunDay(r, run) ? Math.min(1, Math.max(0, (r.store.clock.timeOfDay - begin) / (end - begin))) : 0;
}

const isOpen = (c: Connection, run: number) =>
    isRunDay(c, run) &&
    attr(c, ATTR.level) >= DXT_OPEN_LEV &&
    c.store.clock.timeOfDay >= secondOfDay(DXT_OPEN_TIME) &&
    partOfRun(c, run) < 1;

// The players and bosses on a floor

const climbers = (r: Realm) => people(r.serverId).filter(it => it.level >= DXT_OPEN_LEV);

/** Simulated players leave and come every two minutes, and make room for real ones. On the next floor stand others. */
function crowdOf(r: Realm, floor: number): Player[] {
    const all = climbers(r),
        first = (floor % 100) * (CROWD + 1) + Math.floor(r.now / 120),
        real = playingOn(r)
            .filter(c => climb(c).floor === floor)
            .flatMap(c => findPlayer(r, c.role.id) ?? []);
    return [...real, ...Array.from({ length: Math.max(0, CROWD + 1 - real.length) }, (_, i) => all[(first + i) % all.length])];
}

function bossStatus(r: Realm, floor: number, id: number): number {
    if (r.now < (beaten(r)[`${floor} ${id}`] ?? 0)) return CLIMB_BOSS.beaten;
    return (Math.floor(r.now / BOSS_FIGHT) + floor + id) % 5 ? CLIMB_BOSS.free : CLIMB_BOSS.fighting;
}

tells(MsgVX2, 250, (c, tell) => {
    const { floor } = climb(c);
    if (floor)
        tell(
            floor,
            Array.from({ length: BOSSES }, (_, i) => ClimbBoss.of({ id: i + 1, status: bossStatus(c, floor, i + 1) })),
        );
});

/** Players who have left the floor go out of a climber's sight. */
function tellLeavers(c: Connection): void {
    const { floor } = climb(c),
        others = seen(c),
        here = floor ? crowdOf(c, floor).map(it => it.id) : [];
    if (floor) for (const id of others.ids) if (!here.includes(id)) c.send(MsgVX2, 248, id, floor);
    others.ids = others.ids.filter(id => here.includes(id));
}
eachMinute(tellLeavers);

function putOn(c: Connection, floor: number): void {
    Object.assign(climb(c), { floor, moveTo: 0 });
    seen(c).ids = [];
    playingOn(c).forEach(tellLeavers);
    if (floor) c.send(MsgVX2, 246, c.role.id, floor);
}

on(MsgVX2.AskEnterClimb, (c, run) => {
    if ((run === CLIMB.first || run === CLIMB.second) && isOpen(c, run)) putOn(c, FIRST_FLOOR[run]);
});
const leave = (c: Connection) => putOn(c, 0);
beforeLogin(leave);
onMapLeft((c, map) => void (map === climb(c).floor && leave(c)));

on(MsgVX2.QueryClimbBattleUserReq, (c, wanted, floor, known) => {
    if (!floor || floor !== climb(c).floor) return;
    const newcomers = crowdOf(c, floor)
        .filter(it => it.id !== c.role.id && !known.includes(it.id))
        .slice(0, wanted);
    seen(c).ids = [...known, ...newcomers.map(it => it.id)];
    c.send(
        MsgVX2,
        247,
        0,
        newcomers.map(it =>
            DxtUserInfo.of({
                idUser: it.id,
                szName: it.name,
                u32Lookface: it.look,
                u32Gsid: it.server,
                trainCard: userInfo(c, it).trainCard,
            }),
        ),
    );
});

// Challenges

/** Why the role may not begin a challenge now; 0 if it may. */
function refusal(c: Connection): number {
    const { floor, lastFight } = climb(c);
    if (!floor || !isOpen(c, runOf(floor))) return REFUSED.other;
    return c.now - lastFight < DXT_CHALLENGE_CD ? REFUSED.pause : 0;
}

interface ClimbResult {
    isWon: boolean;
    against: 'boss' | 'player';
}

/** A win leads one floor up, a defeat one down; both bring points. */
function awardOf(c: Connection, { isWon, against }: ClimbResult): number {
    const row = s_climb_battle.Ins.Query(climb(c).floor)!,
        gift = against === 'boss' ? (isWon ? row.npc_win_gift : row.npc_loss_gift) : isWon ? row.player_win_gift : row.player_loss_gift;
    return offerAward(c, { gains: [], climb: { isWon, gift, score: isWon ? row.win_score : row.lost_score } });
}

on(MsgML.AskClimbingBossBattle, (c, _map, boss, isSkipped) => {
    const { floor } = climb(c),
        map = s_map.Ins.Query(floor) as s_map_item | undefined,
        status = map && bossStatus(c, floor, boss),
        code = refusal(c) || (status === CLIMB_BOSS.fighting ? REFUSED.fighting : status === CLIMB_BOSS.beaten ? REFUSED.beaten : 0);
    if (!map || code || boss < 1 || boss > BOSSES) {
        if (code === REFUSED.other) refuse(c, TEXT.lotteryEventOver);
        return refuseMapBattle(c, floor, code || REFUSED.other);
    }
    climb(c).lastFight = c.now;
    const battle = battleOn(c, map, teamOf(c), bossOf(map));
    if (battle.isWon) beaten(c)[`${floor} ${boss}`] = c.now + BOSS_REST;
    sendMapBattle(c, map, [battle], awardOf(c, { isWon: battle.isWon, against: 'boss' }), !isSkipped);
});

on(MsgML.AskClimbingPlayerBattle, (c, _map, id, isSkipped) => {
    const { floor } = climb(c),
        target = crowdOf(c, floor).find(it => it.id === id),
        code = refusal(c);
    if (!target || code || id === c.role.id) {
        if (!code || code === REFUSED.other) refuse(c, code ? TEXT.lotteryEventOver : TEXT.climbRivalLeftFloor);
        return refusePlayerBattle(c, RANK_TYPE.climb, code || REFUSED.other);
    }
    climb(c).lastFight = c.now;
    const battle = makeBattle(teamOf(c), teamOfPlayer(target), newSeed(c));
    sendPlayerBattle(c, battle, id, RANK_TYPE.climb, awardOf(c, { isWon: battle.isWon, against: 'player' }), !isSkipped);
});

/** Now and then somebody challenges the player, who isn't moved by it, since it isn't his challenge. */
eachMinute(c => {
    const { floor, lastFight } = climb(c),
        rival = crowdOf(c, floor).find(it => personOf(it.id) && it.power < attr(c, ATTR.battlePower));
    if (!rival || refusal(c) || c.now - lastFight < PEACE) return;
    climb(c).lastFight = c.now;
    const battle = makeBattle(teamOfPlayer(rival), teamOf(c), newSeed(c)),
        { win_score, lost_score } = s_climb_battle.Ins.Query(floor)!;
    const award = offerAward(c, {
        gains: [],
        climb: { isWon: !battle.isWon, gift: 0, score: battle.isWon ? lost_score : win_score, stays: true },
    });
    sendPlayerBattle(c, battle, c.role.id, RANK_TYPE.climb, award);
});

onAward((c, { climb: result }) => {
    const state = climb(c);
    if (!result || !state.floor) return;
    const { isWon, gift, score, stays } = result,
        run = runOf(state.floor),
        place = state.floor - FIRST_FLOOR[run],
        next = FIRST_FLOOR[run] + Math.min(FLOORS - 1, Math.max(0, place + (isWon ? 1 : -1)));
    scoresToday(c)[run] += score;
    if (run === CLIMB.first) scoreOfWeek(c).sum += score;
    did(c, 'climbScore', run === CLIMB.first ? GOALS[CLIMB.first] : GOALS[CLIMB.second][c.store.clock.weekday % 7], score);
    c.send(MsgVX2, 251, score);
    if (gift) {
        const rare = c.random() < RARE_CHANCE ? giftOf(s_climb_battle.Ins.Query(state.floor)!.super_gift) : [];
        grant(c, [...giftOf(gift), ...rare], GAIN.climb);
    }
    // A win on the top floor tells nothing, since the same floor counts as a fall.
    if (!stays && !(isWon && place === FLOORS - 1)) state.moveTo = next;
});

afterRequest(c => {
    const { moveTo } = climb(c);
    if (moveTo) putOn(c, moveTo);
});

// Rankings

/** What a simulated player scores in a whole run. */
const scoreOf = (player: Player) => {
    const n = personOf(player.id)?.number;
    return n === undefined || player.level < DXT_OPEN_LEV ? 0 : TOP_SCORE - n * SCORE_STEP;
};
/** In how many runs a simulated player has been this week: today's and half of those before. */
const runsOfWeek = (r: Realm) => {
    const { day, weekday } = r.store.clock;
    return Math.max(0, Math.min(weekday - 1, day - DXT_OPEN_DAY)) / 2 + partOfRun(r, CLIMB.first);
};
ranking(RANK_TYPE.climb, (player, r) =>
    player.role ? scoresToday(player.role)[CLIMB.first] : Math.round(scoreOf(player) * partOfRun(r, CLIMB.first)),
);
ranking(RANK_TYPE.climbWeek, (player, r) => (player.role ? scoreOfWeek(player.role).sum : Math.round(scoreOf(player) * runsOfWeek(r))));
ranking(RANK_TYPE.secondClimb, (player, r) =>
    player.role ? scoresToday(player.role)[CLIMB.second] : Math.round(2 * scoreOf(player) * partOfRun(r, CLIMB.second)),
);

const bestOf = (r: Realm, run: number) => rankList(r, run === CLIMB.second ? RANK_TYPE.secondClimb : RANK_TYPE.climb)[0]?.player.id ?? 0;
on(MsgVX2.AskRankBestPlayer, (c, run) => c.send(MsgVX2, 249, bestOf(c, run)));

daily('21:15', r => payRankAwards(r, RANK_TYPE.climb, '登仙台排名獎勵', '今日的登仙台'));
daily('21:15', r => payRankAwards(r, RANK_TYPE.climbWeek, '登仙台本週排名獎勵', '本週的登仙台'), [WEEKDAY.sunday]);
for (const day of [1, 3, 5, 7]) daily('21:15', r => payRankAwards(r, RANK_TYPE.secondClimb, '封神台排名獎勵', '今日的封神台', day), [day]);

// A player who leaves right after the run finds the gifts for his score in his mail.
const goalTypes = (): number[] => [GOALS[CLIMB.first], ...Object.values(GOALS[CLIMB.second])];
mailAtDayEnd('登仙台', c => goalTypes().flatMap(type => takeGoals(c, type)));
atNewDay(c => renewGoals(c, goalTypes()), ORDER.items);
