// The draws that the server runs by one rule, each with its counters, free draws and a log of notable wins.
import { AwardItemInfo, DrawResult, GAIN, GeneralLotteryItem, GeneralLotteryLog, LOTTERY_FIELD } from '#game';
import { MsgVX } from '#late';
import { on } from './answers';
import type { Connection } from './Connection';
import { atLogin, atNewDay } from './hooks';
import { grant, pay, type Amount } from './items';
import { Registry } from './Registry';
import { dailyState, serverState } from './state';

export interface GeneralLottery {
    /** The kind of result (`DRAW`) for each count that may be drawn at once. */
    kinds: Readonly<Record<number, number>>;
    /** Free draws a day; each pays for one draw. */
    freeDraws: number;
    /** What so many draws take; nothing to refuse them. */
    price: (c: Connection, count: number, withMoney: boolean) => readonly Amount[] | undefined;
    prize: (c: Connection) => Amount;
    /** Items that come with the prizes, as a toast. */
    extras?: (count: number) => readonly Amount[];
    /** Whether other players read of the prize. */
    isNotable?: (prize: Amount) => boolean;
    /** The wins in the log of a new server. */
    firstWins?: readonly { userName: string; itemType: number; itemNum: number }[];
    /** Called when so many draws were made. */
    onDraw?: (c: Connection, count: number) => void;
}

interface Draws {
    lotteryNum: number;
    /** Today. */
    freeNum: number;
    DailyLotteryNum: number;
}

const LOG_LENGTH = 20,
    LOG_CHUNK = 8;
const lotteries = new Registry<number, GeneralLottery>(type => `The general lottery ${type} is given twice`);
const beginDay = (type: number, lotteryNum = 0): Draws => ({
    lotteryNum,
    freeNum: lotteries.get(type)?.freeDraws ?? 0,
    DailyLotteryNum: 0,
});
const state = dailyState<Record<number, Draws>>('generalLotteries', (_, last = {}) =>
    Object.fromEntries(Object.entries(last).map(([type, { lotteryNum }]) => [type, beginDay(Number(type), lotteryNum)])),
);
const wins = serverState('generalLotteryWins', () => ({}) as Record<number, { userName: string; itemType: number; itemNum: number }[]>);

export function generalLottery(type: number, lottery: GeneralLottery): void {
    lotteries.set(type, lottery);
}

/** A role's draws in a lottery. */
export const drawsIn = (c: Connection, type: number): Draws => (state(c)[type] ??= beginDay(type));
const winsIn = (c: Connection, type: number) => (wins(c)[type] ??= [...(lotteries.get(type)!.firstWins ?? [])]);

function sendLotteries(c: Connection): void {
    const records = [...lotteries.keys()].map(lotteryType => {
        const draws = drawsIn(c, lotteryType);
        // A free draw that waits has come back.
        return GeneralLotteryItem.of({ lotteryType, freeNumRecoverTime: draws.freeNum ? c.now : c.store.clock.midnight, ...draws });
    });
    c.send(MsgVX, 125, records);
}

atLogin(sendLotteries);
atNewDay(sendLotteries);

function change(c: Connection, type: number, field: 'lotteryNum' | 'freeNum' | 'DailyLotteryNum', by: number): void {
    c.send(MsgVX, 126, type, LOTTERY_FIELD[field], (drawsIn(c, type)[field] += by));
}

function payFor(c: Connection, type: number, count: number, withMoney: boolean): boolean {
    const draws = drawsIn(c, type);
    if (count === 1 && draws.freeNum && !withMoney) {
        change(c, type, 'freeNum', -1);
        if (!draws.freeNum) c.send(MsgVX, 126, type, LOTTERY_FIELD.freeNumRecoverTime, c.store.clock.midnight);
        return true;
    }
    const price = lotteries.get(type)!.price(c, count, withMoney);
    return !!price && pay(c, price);
}

on(MsgVX.AskGeneralLottery, (c, type, count, withMoney) => {
    const lottery = lotteries.get(type),
        kind = lottery?.kinds[count];
    if (!lottery || !kind || !payFor(c, type, count, withMoney)) return c.send(MsgVX, 123, false, DrawResult.of({ kind: 0, entries: [] }));
    const prizes = Array.from({ length: count }, () => lottery.prize(c)),
        log = winsIn(c, type);
    change(c, type, 'lotteryNum', count);
    change(c, type, 'DailyLotteryNum', count);
    for (const [itemType, itemNum] of prizes)
        if (lottery.isNotable?.([itemType, itemNum])) log.push({ userName: c.role.name, itemType, itemNum });
    log.splice(0, Math.max(0, log.length - LOG_LENGTH));
    grant(c, prizes, GAIN.silent);
    grant(c, lottery.extras?.(count) ?? [], GAIN.toasts);
    lottery.onDraw?.(c, count);
    const entries = prizes.map(([itemType, itemNum]) => AwardItemInfo.of({ itemType, itemNum, extraType: 0, extraNum: 0 }));
    c.send(MsgVX, 123, true, DrawResult.of({ kind, entries }));
});

on(MsgVX.AskGeneralLotteryLog, (c, type) => {
    const log = lotteries.has(type) ? winsIn(c, type).map(it => GeneralLotteryLog.of(it)) : [];
    c.send(MsgVX, 124, type);
    for (let i = 0; i === 0 || i < log.length; i += LOG_CHUNK) c.send(MsgVX, 127, log.slice(i, i + LOG_CHUNK));
});
