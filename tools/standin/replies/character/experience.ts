// The experience ball, and experience of missed runs.
import { many, rec, u16, u8 } from '#core';
import {
    ATTR,
    EXP_BALL_CFG,
    EXP_BALL_VIP_RIGHT,
    EXP_RETURN_ALL,
    EXP_RETURN_KIND,
    ExpReturnInfo,
    expReturnTerms,
    GAIN,
    ITEM,
    MsgML2,
    MsgVX2,
    s_exp_ball,
    s_sys_open_limit,
    s_user_rank,
    s_vip_2,
    SYSTEM,
} from '#game';
import { on } from '../../game/answers';
import { body, type Connection } from '../../game/Connection';
import { atLogin, forVeteran } from '../../game/hooks';
import { grant, pay, type Amount } from '../../game/items';
import { people } from '../../game/people';
import { rolesOn } from '../../game/players';
import { attr, setAttr } from '../../game/role';
import { roleState, tells } from '../../game/state';

/** The volumes that each way of taking the ball gives; the preview shows the best. */
const BALL_VOLUMES = [1, 1.5, EXP_BALL_CFG.preview_exp_mult];

/** Level of the server's best player. */
const topLevel = (c: Connection) => Math.max(people(c.serverId)[0].level, ...rolesOn(c).map(role => attr(role, ATTR.level)));
const topLevelRecord = (c: Connection) => body(w => u16.write(w, topLevel(c)));

tells(MsgVX2, 86, (c, tell) => tell(topLevelRecord(c)));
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
    const bonus = s_vip_2.Ins.Query(EXP_BALL_VIP_RIGHT, attr(c, ATTR.vipLevel));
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

/** Missed runs are not counted here: only the veteran has some. */
const missedRuns = roleState('missedRuns', () => [] as { u8Type: number; u8TimesLeft: number; u64ExpBackable: number }[]);

function sendMissedRuns(c: Connection): void {
    const records = missedRuns(c).map(runs => ExpReturnInfo.of(runs));
    c.send(
        MsgML2,
        90,
        body(w => many(u8, rec(ExpReturnInfo)).write(w, records)),
    );
}

atLogin(sendMissedRuns);

function returnExp(c: Connection, type: number, kind: number): boolean {
    const wanted = missedRuns(c).filter(runs => runs.u8TimesLeft && (type === EXP_RETURN_ALL || type === runs.u8Type)),
        { share, currency } = expReturnTerms(kind, type),
        costs = wanted.map((runs): Amount => [currency, expReturnTerms(kind, runs.u8Type).price * runs.u8TimesLeft]);
    if (!wanted.length || !Object.values<number>(EXP_RETURN_KIND).includes(kind) || !pay(c, costs)) return false;
    grant(c, [[ITEM.exp, Math.floor(share * wanted.reduce((sum, runs) => sum + runs.u64ExpBackable, 0))]], GAIN.toasts);
    for (const runs of wanted) runs.u8TimesLeft = runs.u64ExpBackable = 0;
    sendMissedRuns(c);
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
