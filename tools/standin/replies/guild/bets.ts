// The weekend's championship of the guilds: its bracket, and the players' bets on it.
import { escapeMarkup } from '#engine';
import { ATTR, FML_BET_RATE, GetBet, ITEM, s_vip_2 } from '#game';
import { BET_STAGE, GUILD_RESULT, MsgGuild } from '#late';
import { on } from '../../game/answers';
import { body, type Connection } from '../../game/Connection';
import { stagesOf } from '../../game/guildBattle';
import { powerOf, rankedGuilds } from '../../game/guilds';
import { pay } from '../../game/items';
import { sendMail } from '../../game/mail';
import { SERVERS, type Realm } from '../../game/Realm';
import { attr } from '../../game/role';
import { eachServerMinute } from '../../game/schedule';
import { serverState } from '../../game/state';
import { onCrossServer } from '../../http/crossServer';

interface Entrant {
    id: number;
    name: string;
    server: number;
    power: number;
}

interface Bet {
    player: number;
    stage: number;
    group: number;
    gpos: number;
    currency: number;
    amount: number;
    state: number;
}

const BET = { open: 0, won: 1, lost: 2 };
const MULTIPLIER_RIGHT = 71;
/** Best guilds of each server that take part, and those of the other one. One place stays empty. */
const PER_SERVER = 8;
const VISITORS = ['破曉軍', '流雲閣', '鎮海樓', '千機門', '碧落宮', '燕歸堂', '霜華谷'];
const VISITOR_ID = 500000;

const bets = serverState('guildBets', () => ({ start: 0, all: [] as Bet[] }));

function betsOf(r: Realm): Bet[] {
    const kept = bets(r),
        start = stagesOf(r)[0]?.guessBg ?? 0;
    if (kept.start !== start) Object.assign(kept, { start, all: [] });
    return kept.all;
}

/** Who takes part in the first stage; its second half comes from the other server. */
function entrants(r: Realm): (Entrant | undefined)[] {
    const own = rankedGuilds(r)
        .slice(0, PER_SERVER)
        .map((it): Entrant => ({ id: it.id, name: it.name, server: r.serverId, power: powerOf(r, it) }));
    const other = SERVERS.find(it => it.id !== r.serverId)!.id,
        visitors = VISITORS.map((name, i): Entrant => ({ id: VISITOR_ID + i, name, server: other, power: own[i].power * 0.9 }));
    return Array.from({ length: 2 * PER_SERVER }, (_, i) => (i % 2 ? visitors : own)[Math.floor(i / 2)]);
}

/** The stages that have begun: each pair's stronger guild goes on. */
function bracket(r: Realm): (Entrant | undefined)[][] {
    const stages = [entrants(r)],
        begun = stagesOf(r).filter(it => r.now >= it.guessBg).length;
    while (stages.length < begun) {
        const last = stages.at(-1)!;
        stages.push(
            Array.from({ length: last.length / 2 }, (_, i) =>
                [last[2 * i], last[2 * i + 1]].reduce((a, b) => ((b?.power ?? 0) > (a?.power ?? 0) ? b : a)),
            ),
        );
    }
    return begun ? stages : [];
}

onCrossServer(
    'cs_guild_weekend',
    r => ({
        info: bracket(r).flatMap((all, stage) =>
            all.flatMap((it, i) =>
                it
                    ? [[stage + 1, Math.floor(i / 2) + 1, (i % 2) + 1, it.name, it.id, it.server, Math.floor(it.power / 10000), it.power]]
                    : [],
            ),
        ),
    }),
    false,
);

function sendBets(c: Connection): void {
    const own = betsOf(c).filter(it => it.player === c.role.id);
    c.send(
        MsgGuild,
        206,
        own.length,
        body(w => {
            for (const { stage, group, gpos, currency, amount, state } of own) {
                for (const value of [stage, group, gpos, Number(currency === ITEM.premiumMoney)]) w.pushUint8(value);
                w.pushInt64(amount);
                w.pushUint8(state);
            }
        }),
    );
}

on(MsgGuild.AskGuessLog, sendBets);

on(MsgGuild.AskGuess, (c, stage, group, gpos, currency, amount) => {
    const times = stagesOf(c)[stage - 1],
        all = betsOf(c),
        most = s_vip_2.Ins.Query(MULTIPLIER_RIGHT, attr(c, ATTR.vipLevel)),
        unit = GetBet(currency, stage),
        pair = [0, 1].map(i => bracket(c)[stage - 1]?.[2 * (group - 1) + i]);
    const isOpen = !!times && c.now >= times.guessBg && c.now <= times.guessEd && stage <= BET_STAGE.final && !!pair[0] && !!pair[1],
        isFair = [1, 2].includes(gpos) && unit > 0 && amount > 0 && amount % unit === 0 && amount / unit <= most,
        isFirst = !all.some(it => it.player === c.role.id && it.stage === stage && it.group === group);
    const isTaken = isOpen && isFair && isFirst && pay(c, [[currency, amount]]);
    if (isTaken) all.push({ player: c.role.id, stage, group, gpos, currency, amount, state: BET.open });
    sendBets(c);
    c.send(MsgGuild, 205, isTaken ? GUILD_RESULT.done : GUILD_RESULT.failed);
});

// A stage pays when the next one has begun.
eachServerMinute(r => {
    const stages = bracket(r);
    for (const bet of betsOf(r)) {
        const winner = stages[bet.stage]?.[bet.group - 1];
        if (bet.state !== BET.open || !winner) continue;
        bet.state = stages[bet.stage - 1][2 * (bet.group - 1) + bet.gpos - 1]?.id === winner.id ? BET.won : BET.lost;
        if (bet.state === BET.won)
            sendMail(r, bet.player, '競猜獎勵', `你看好的${escapeMarkup(winner.name)}獲勝了！`, [
                [bet.currency, bet.amount * FML_BET_RATE],
            ]);
    }
});
