// The seasons that run on the god trial's main tower: three of a new server, then one a week across servers.
import {
    ACT_TYPE,
    ACTIVITY,
    DAY_SECONDS,
    HOUR_SECONDS,
    RANK_TYPE,
    SENDAI_SIGN_UP_DAY,
    SendaiMgr,
    SLCB_GIFT,
    SLCB_RANK_GIFT,
    SLCB_TOP_GIFT,
} from '#game';
import { MsgVX2, s_pk_daypos_award, s_sendai_rank, SendaiCSOpenTime } from '#late';
import { announce } from '../../game/announcements';
import { on } from '../../game/answers';
import { progressOf } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { giftOf } from '../../game/items';
import { sendMail } from '../../game/mail';
import type { Player } from '../../game/players';
import { ranking, rankList, rankListFor } from '../../game/rankings';
import type { Realm } from '../../game/Realm';
import { daily } from '../../game/schedule';
import { roleState } from '../../game/state';

const TRIAL = ACT_TYPE.godTrial;
const DAYS_OF_NEW_SERVER = 3,
    DAYS_ACROSS_SERVERS = 7,
    SIGN_UP_DAYS = 2;
/** Entries of other servers in each tier, and the tower's last floor. */
const ROBOTS = 20,
    TOP_FLOOR = 1320;
/** On its last day a season is fought until 20:00, which is when it pays, and shown until 22:00. */
const LAST_HOURS = { battle: 20, shown: 22 };
/** The season of a new server ends an hour before its last day does. */
const NEW_SERVER_ENDS = '23:00';

// Standings

/** From this level on simulated players climb so many floors with each level. */
const CLIMB = { level: 55, floors: 8.6 };

/** Floors of the main tower that anybody has passed. */
function floorsPassed({ role, level }: Player): number {
    if (!role) return Math.min(TOP_FLOOR, Math.floor(CLIMB.floors * Math.max(0, level - CLIMB.level)));
    const record = progressOf(role, TRIAL);
    return record ? record.i64PhaseMax - SendaiMgr.Ins.getBeginId(TRIAL) - Number(!record.IsPhaseMax) : 0;
}

ranking(RANK_TYPE.godTrial, floorsPassed);

/** Pays a place, from 0, by the threshold of `SLCB_GIFT` that it reaches among all. */
function payAward(c: Connection, type: number, [place, all]: [number, number], set: number, first: number): void {
    const percent = all > 1 ? ((all - place - 1) / (all - 1)) * 100 : 100,
        index = SLCB_GIFT.findIndex(it => percent >= it),
        gift = index ? s_pk_daypos_award.Ins.getYearRankDic(type, set)[index - 1]?.gift : first;
    const result = index ? `超越了${Math.floor(percent)}%的對手` : '名列第1名';
    if (index >= 0 && gift) sendMail(c, c.role.id, '試煉爭霸獎勵', `恭喜你在試煉爭霸中${result}！`, giftOf(gift));
}

// A new server

const seasonOf = (r: Realm) => Math.ceil(r.store.clock.day / DAYS_OF_NEW_SERVER);

announce(ACTIVITY.newServerSeason, {
    days(r) {
        const last = seasonOf(r) * DAYS_OF_NEW_SERVER;
        return last < SENDAI_SIGN_UP_DAY ? [last - DAYS_OF_NEW_SERVER + 1, last] : undefined;
    },
    steps: c => [{ target: seasonOf(c), award: [] }],
});

on(MsgVX2.QueryTpzAwardAwardBaseNum, c => c.send(MsgVX2, 175, rankList(c, RANK_TYPE.godTrial).length));

daily(NEW_SERVER_ENDS, r => {
    const { day } = r.store.clock,
        season = seasonOf(r);
    if (day >= SENDAI_SIGN_UP_DAY || day % DAYS_OF_NEW_SERVER) return;
    const list = rankList(r, RANK_TYPE.godTrial);
    for (const { place, player } of list)
        if (player.role) payAward(player.role, RANK_TYPE.godTrial, [place, list.length], season, SLCB_TOP_GIFT[season]);
});

// Across servers

const signUp = roleState('trialSeason', () => ({ season: 0, tier: 0 }));

/** Days since the season began, from 0. */
const dayOfSeason = (r: Realm) => (r.store.clock.day - SENDAI_SIGN_UP_DAY) % DAYS_ACROSS_SERVERS;
const startOfSeason = (r: Realm) => r.store.clock.midnight - (dayOfSeason(r) + 1) * DAY_SECONDS;
const isAcross = (r: Realm) => r.store.clock.day >= SENDAI_SIGN_UP_DAY;
const hasSignedUp = (c: Connection) => isAcross(c) && signUp(c).season === startOfSeason(c);

function timesOf(r: Realm): SendaiCSOpenTime {
    const start = startOfSeason(r),
        battle = start + SIGN_UP_DAYS * DAY_SECONDS,
        lastDay = start + (DAYS_ACROSS_SERVERS - 1) * DAY_SECONDS,
        battleEnd = lastDay + LAST_HOURS.battle * HOUR_SECONDS,
        end = lastDay + LAST_HOURS.shown * HOUR_SECONDS;
    return SendaiCSOpenTime.of({
        nBeginTime: start,
        nSignUpBeginTime: start,
        nSignUpEndTime: battle,
        nBattleBeginTime: battle,
        nBattleEndTime: battleEnd,
        nAwardTime: battleEnd,
        nClearDataTime: end,
        nEndTime: end,
        nNextSignUpBegin: start + DAYS_ACROSS_SERVERS * DAY_SECONDS,
    });
}

const tierFloors = () => s_sendai_rank.Ins.views(s_sendai_rank.Ins.GetArr()).map(tier => tier.floorId - SendaiMgr.Ins.getBeginId(TRIAL));
/** The highest tier whose floor has been reached. */
const tierAt = (floor: number) => tierFloors().filter(it => it <= floor).length;
const tierOf = (c: Connection) => tierAt((progressOf(c, TRIAL)?.i64PhaseMax ?? 0) - SendaiMgr.Ins.getBeginId(TRIAL));

const ownTier = (c: Connection) => (hasSignedUp(c) ? signUp(c).tier : tierOf(c));

// A player who has signed up competes with the others of his tier.
ranking(RANK_TYPE.godTrialSeason, player => (player.role && !hasSignedUp(player.role) ? 0 : floorsPassed(player)), {
    isShared: true,
    places: 300,
    among: (c, player) => (player.role ? signUp(player.role).tier : tierAt(floorsPassed(player) + 1)) === ownTier(c),
});

/** Entries of servers that don't exist here, by their floors: they stand between the tier's floor and the next one's. */
function robotsOf(tier: number): number[] {
    const [first = 0, next = TOP_FLOOR] = tierFloors().slice(Math.max(0, tier - 1));
    return Array.from({ length: ROBOTS }, (_, i) => first + Math.floor(((next - first) * i) / ROBOTS));
}

function sendSeason(c: Connection): void {
    const isIn = hasSignedUp(c),
        type = isIn ? RANK_TYPE.godTrialSeason : 0;
    c.send(MsgVX2, 173, timesOf(c), isIn, type, RANK_TYPE.godTrialSeason, ownTier(c));
}

on(MsgVX2.QueryUserSendaiCSTopType, sendSeason);
on(MsgVX2.QuerySendaiCSTopFakeLines, c => c.send(MsgVX2, 174, robotsOf(ownTier(c))));

on(MsgVX2.SendaiCSBattleSignUp, c => {
    if (isAcross(c) && !hasSignedUp(c) && dayOfSeason(c) < SIGN_UP_DAYS && tierOf(c))
        Object.assign(signUp(c), { season: startOfSeason(c), tier: tierOf(c) });
    c.send(MsgVX2, 172, hasSignedUp(c));
});

daily(`${LAST_HOURS.battle}:00`, r => {
    if (!isAcross(r) || dayOfSeason(r) !== DAYS_ACROSS_SERVERS - 1) return;
    for (const { player, value } of rankList(r, RANK_TYPE.godTrialSeason)) {
        const { role } = player;
        if (!role || player.server !== r.serverId) continue;
        const { tier } = signUp(role),
            list = rankListFor(role, RANK_TYPE.godTrialSeason),
            ahead = [
                ...list.slice(
                    0,
                    list.findIndex(it => it.player.id === player.id),
                ),
                ...robotsOf(tier).filter(it => it >= value),
            ].length;
        payAward(role, RANK_TYPE.godTrialSeason, [ahead, list.length + ROBOTS], tier, SLCB_RANK_GIFT[tier - 1]);
    }
});
