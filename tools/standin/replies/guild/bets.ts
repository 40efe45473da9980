// The weekend's championship of the guilds: its bracket, and the players' bets on it.
import { escapeMarkup } from '#engine';
import { FML_BET_RATE, GetBet, GetWFmlGift, ITEM, MINUTE_MS, SECOND_MS, VIP_RIGHT, VQComStr } from '#game';
import { BET_STAGE, GUILD_RESULT, MsgGuild } from '#late';
import { TEXT } from '#texts';
import { on, wordCommand } from '../../game/answers';
import { beginChampionship, bracket, endChampionship, isBetting, stagesOf } from '../../game/championship';
import { WEEKDAY } from '../../game/Clock';
import { body, type Connection } from '../../game/Connection';
import { findGuild } from '../../game/guilds';
import { giftOf, pay } from '../../game/items';
import { sendMail } from '../../game/mail';
import { personOf } from '../../game/people';
import type { Realm } from '../../game/Realm';
import { vipRight } from '../../game/role';
import { daily, eachServerMinute } from '../../game/schedule';
import { serverState } from '../../game/state';
import { onCrossServer } from '../../http/crossServer';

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
/** The bets on this championship, and how many of its stages have paid. */
const bets = serverState('guildBets', () => ({ all: [] as Bet[], paidStages: 0 }));

onCrossServer(
    'cs_guild_weekend',
    r => ({
        info: bracket(r).flatMap((all, stage) =>
            all.flatMap((it, i) =>
                it ? [[stage + 1, Math.floor(i / 2) + 1, (i % 2) + 1, it.name, it.id, it.server, it.points, it.power]] : [],
            ),
        ),
    }),
    false,
);

function sendBets(c: Connection): void {
    const own = bets(c).all.filter(it => it.player === c.role.id);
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
        { all } = bets(c),
        most = vipRight(c, VIP_RIGHT.betMultiplier),
        unit = GetBet(currency, stage),
        pair = [0, 1].map(i => bracket(c)[stage - 1]?.[2 * (group - 1) + i]);
    const isOpen = !!times && c.now >= times.guessBg && c.now <= times.guessEd && stage <= BET_STAGE.final && !!pair[0] && !!pair[1],
        isFair = [1, 2].includes(gpos) && unit > 0 && amount > 0 && amount % unit === 0 && amount / unit <= most,
        isFirst = !all.some(it => it.player === c.role.id && it.stage === stage && it.group === group);
    const isTaken = isOpen && isFair && isFirst && pay(c, [[currency, amount]]);
    if (isTaken) all.push({ player: c.role.id, stage, group, gpos, currency, amount, state: BET.open });
    c.send(MsgGuild, 205, isTaken ? GUILD_RESULT.done : GUILD_RESULT.failed);
});

/** A guild's members are paid for the last stage that it has reached. */
function payMembers(r: Realm, id: number, stage: number): void {
    for (const member of findGuild(r, id)?.members ?? [])
        if (!personOf(member.id))
            sendMail(
                r,
                member.id,
                '週末公會戰獎勵',
                `公會在週末公會戰中的成績：${VQComStr.Ins.Get(TEXT.weekendStageMatch + stage)}`,
                giftOf(GetWFmlGift(stage)),
            );
}

/** A stage pays when the next one has begun: bets, and the guilds that are out. */
function payStages(r: Realm): void {
    const stages = bracket(r),
        kept = bets(r);
    while (kept.paidStages < stages.length - 1) {
        const stage = ++kept.paidStages,
            [guilds, winners] = stages.slice(stage - 1);
        for (const it of guilds) if (it && !winners.some(one => one?.id === it.id)) payMembers(r, it.id, stage);
        if (stage === BET_STAGE.final) payMembers(r, winners[0]!.id, BET_STAGE.champion);
        for (const bet of kept.all.filter(it => it.stage === stage)) {
            const chosen = guilds[2 * (bet.group - 1) + bet.gpos - 1]!,
                isWon = chosen.id === winners[bet.group - 1]!.id,
                name = escapeMarkup(chosen.name);
            bet.state = isWon ? BET.won : BET.lost;
            if (isWon) sendMail(r, bet.player, '競猜獎勵', `你看好的${name}獲勝了！`, [[bet.currency, bet.amount * FML_BET_RATE]]);
            else sendMail(r, bet.player, '競猜結果', `你看好的${name}落敗了，這次投注沒有獎勵。`);
        }
    }
}
eachServerMinute(payStages);

function begin(r: Realm, start = r.now): void {
    beginChampionship(r, start);
    Object.assign(bets(r), { all: [], paidStages: 0 });
}

function end(r: Realm): void {
    payStages(r);
    endChampionship(r);
}

daily(
    '10:00',
    r => {
        if (!isBetting(r)) begin(r);
    },
    [WEEKDAY.saturday],
);
// On Sunday the champion is celebrated.
daily('24:00', end, [WEEKDAY.sunday]);

wordCommand('guildwar <bet|off>', (c, mode) => {
    // The stage has begun a minute ago, also by the clocks of the clients.
    if (mode === 'bet') begin(c, c.now - MINUTE_MS / SECOND_MS);
    else end(c);
});
