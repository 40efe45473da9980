// The experience ball, and experience of missed runs.
import { many, rec, u16, u8 } from '#core';
import {
    ACT_TYPE,
    ATTR,
    EXP_BALL_CFG,
    EXP_RETURN_ALL,
    EXP_RETURN_KIND,
    ExpReturnInfo,
    expReturnTerms,
    GAIN,
    GUILD_TASKS,
    ITEM,
    MsgML2,
    MsgVX2,
    s_exp_ball,
    s_map,
    s_sys_open_limit,
    s_user_rank,
    SYSTEM,
    TEAM_MAX_COUNT,
    TEAM_OPN_LEV,
    VIP_RIGHT,
} from '#game';
import { on } from '../../game/answers';
import { hasLevelFor, progressOf, progressTotal } from '../../game/battle/activities';
import { body, type Connection } from '../../game/Connection';
import { atNewDay, forVeteran, ORDER } from '../../game/hooks';
import { ownGuild } from '../../game/guilds';
import { grant, pay, type Amount } from '../../game/items';
import { people } from '../../game/people';
import { rolesOn } from '../../game/players';
import { attr, setAttr, vipRight } from '../../game/role';
import { roleState, tells } from '../../game/state';
import { currentTask, isClaimed } from '../../game/tasks';

/** The volumes that each way of taking the ball gives; the preview shows the best. */
const BALL_VOLUMES = [1, 1.5, EXP_BALL_CFG.preview_exp_mult];

/** Level of the server's best player. */
const topLevel = (c: Connection) => Math.max(people(c.serverId)[0].level, ...rolesOn(c).map(role => attr(role, ATTR.level)));
const topLevelRecord = (c: Connection) => body(w => u16.write(w, topLevel(c)));

on(MsgVX2.AskExpBallWorldLev, c => c.send(MsgVX2, 86, topLevelRecord(c)));

function takeBall(c: Connection, kind: number): boolean {
    const level = attr(c, ATTR.level),
        volume = s_exp_ball.Ins.queryByLev(topLevel(c))?.volume,
        [item = 0, count = 0] = EXP_BALL_CFG.get_cost[kind] ?? [];
    if (!volume || !BALL_VOLUMES[kind] || !attr(c, ATTR.rechargeAmount) || attr(c, ATTR.expBallTaken)) return false;
    if (
        level < s_sys_open_limit.Ins.getLev(SYSTEM.experienceBall) ||
        level >= (s_user_rank.Ins.Query(attr(c, ATTR.roleRank))?.lev_limit ?? 0)
    )
        return false;
    if (!pay(c, [[item, count]])) return false;
    const bonus = vipRight(c, VIP_RIGHT.experienceBall);
    setAttr(c, ATTR.expBallTaken, 1);
    grant(c, [[ITEM.exp, Math.floor(volume * BALL_VOLUMES[kind] * (1 + bonus / 10000))]], GAIN.toasts);
    return true;
}

on(MsgVX2.AskGetExpBall, (c, kind) => {
    const ok = takeBall(c, kind);
    c.send(
        MsgVX2,
        87,
        body(w => u8.write(w, +ok)),
    );
});

interface MissedRuns {
    u8Type: number;
    u8TimesLeft: number;
    u64ExpBackable: number;
}

/** By content type: how many runs of the day are left, and the experience that one gives back for each level of the player. */
const RUNS: { type: number; exp: number; left: (c: Connection) => number }[] = [
    { type: 1, exp: 50, left: materialRunsLeft },
    {
        type: 3,
        exp: 250,
        left: c =>
            attr(c, ATTR.level) < TEAM_OPN_LEV ? 0 : TEAM_MAX_COUNT(ACT_TYPE.teamCopy) - progressTotal(c, ACT_TYPE.teamCopy, 'nAmount'),
    },
    { type: 6, exp: 25, left: c => (ownGuild(c) ? GUILD_TASKS.filter(type => !isClaimed(c, currentTask(c, type)!)).length : 0) },
];

function materialRunsLeft(c: Connection): number {
    const maps = s_map.Ins.mapsOf(ACT_TYPE.materialCopy);
    return maps.reduce((sum, map) => sum + (hasLevelFor(c, map) ? (progressOf(c, map.activity_type, map.id)?.RemainAmount ?? 0) : 0), 0);
}

const missedRuns = roleState('missedRuns', () => [] as MissedRuns[]);

/** The client keeps the runs of a type that isn't named, so those that are gone stay with none left. */
function countMissed(c: Connection): void {
    const missed = missedRuns(c);
    for (const runs of missed) runs.u8TimesLeft = runs.u64ExpBackable = 0;
    for (const { type, exp, left } of RUNS) {
        const u8TimesLeft = Math.max(0, left(c)),
            runs = { u8Type: type, u8TimesLeft, u64ExpBackable: u8TimesLeft * exp * attr(c, ATTR.level) },
            known = missed.find(it => it.u8Type === type);
        if (known) Object.assign(known, runs);
        else missed.push(runs);
    }
}

atNewDay((c, daysPassed) => daysPassed === 1 && countMissed(c), ORDER.first);
// A player who was away yesterday has missed all of its runs.
atNewDay((c, daysPassed) => daysPassed > 1 && countMissed(c), ORDER.last);

tells(MsgML2, 90, (c, tell) => {
    const records = missedRuns(c).map(runs => ExpReturnInfo.of(runs));
    tell(body(w => many(u8, rec(ExpReturnInfo)).write(w, records)));
});

function returnExp(c: Connection, type: number, kind: number): boolean {
    const wanted = missedRuns(c).filter(runs => runs.u8TimesLeft && (type === EXP_RETURN_ALL || type === runs.u8Type)),
        { share, currency } = expReturnTerms(kind, type),
        costs = wanted.map((runs): Amount => [currency, expReturnTerms(kind, runs.u8Type).price * runs.u8TimesLeft]);
    if (!wanted.length || !Object.values<number>(EXP_RETURN_KIND).includes(kind) || !pay(c, costs)) return false;
    grant(c, [[ITEM.exp, Math.floor(share * wanted.reduce((sum, runs) => sum + runs.u64ExpBackable, 0))]], GAIN.toasts);
    for (const runs of wanted) runs.u8TimesLeft = runs.u64ExpBackable = 0;
    return true;
}

on(MsgML2.ExpReturnReq, (c, type, kind) => c.send(MsgML2, 89, returnExp(c, type, kind)));

forVeteran(c => {
    setAttr(c, ATTR.rechargeAmount, attr(c, ATTR.rechargeAmount) || 600);
    const runs = [
        [1, 2, 12000],
        [2, 1, 15000],
        [3, 1, 30000],
        [5, 3, 9000],
        [6, 2, 6000],
        [7, 1, 8000],
    ];
    missedRuns(c).splice(0, Infinity, ...runs.map(([u8Type, u8TimesLeft, u64ExpBackable]) => ({ u8Type, u8TimesLeft, u64ExpBackable })));
});
