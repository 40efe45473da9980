// Draws whose prizes stand in a gift with weights: price, prizes, points, log and ranking, all by one table.
import { MsgML2, RRecordInfo } from '#late';
import { on } from './answers';
import type { Connection } from './Connection';
import { drawFrom } from './draws';
import { grant, pay, type Amount } from './items';
import { doneSoFar, findPeople } from './people';
import { payRankAwards, ranking } from './rankings';
import type { Realm } from './Realm';
import { Registry } from './Registry';
import { daily } from './schedule';
import { dailyState, serverState } from './state';

export interface DrawTable {
    /** Gift with the prizes; an entry's group is its weight. */
    prizes: number;
    /** How the client shows the gains, one of `GAIN`. */
    method: number;
    /** Comes with each draw, and counts for the ranking. */
    points: Amount;
    /** Record type of the public log. */
    log?: number;
    /** Type of the daily ranking by points, whose awards are paid at the day's end. */
    ranking?: number;
    /** The ranking lists players only while this holds. */
    isOpen?: (r: Realm) => boolean;
}

interface Win {
    name: string;
    prize: Amount;
}

const LOG_LENGTH = 20;
/** How many wins the log of a new server shows already. */
const FIRST_WINS = 8;
/** Points of the first simulated player in a day. */
const MOST_POINTS = 414;

const logs = new Registry<number, (r: Realm) => Win[]>(type => `The draw log ${type} is given twice`);
const wins = serverState('drawWins', () => ({}) as Record<number, Win[]>);
const points = dailyState('drawPoints', () => ({}) as Record<number, number>);

/** Registers what `QueryLuckWheelListReq` answers for a record type. */
export function drawLog(type: number, winsOf: (r: Realm) => Win[]): void {
    logs.set(type, winsOf);
}

on(MsgML2.QueryLuckWheelListReq, (c, type) => {
    const records = (logs.get(type)?.(c) ?? []).map(({ name, prize: [item, count] }) =>
        RRecordInfo.of({ sName: name, i64ItemType: item, i32Num: count }),
    );
    c.send(MsgML2, 123, type, records);
});

/**
 * Declares a draw. The result draws so many times and returns the prizes in their order, or nothing when the role can't pay.
 * The gains are sent by then: answer the request afterwards.
 */
export function drawTable(table: DrawTable) {
    const { log, ranking: rankType, isOpen = () => true } = table;
    if (log)
        drawLog(log, r => (wins(r)[log] ??= findPeople(r, {}, FIRST_WINS).map(({ name }) => ({ name, prize: drawFrom(r, table.prizes) }))));
    if (rankType) {
        ranking(rankType, (player, r) =>
            !isOpen(r) ? 0 : player.role ? (points(player.role)[rankType] ?? 0) : doneSoFar(r, player, MOST_POINTS),
        );
        daily('24:00', r => isOpen(r) && payRankAwards(r, rankType, '抽獎排行', '今日的抽獎活動'));
    }

    return {
        /** Points of the day. */
        pointsOf: (c: Connection): number => (rankType && points(c)[rankType]) || 0,

        /** @param gift and `method` replace those of the table this once */
        draw(c: Connection, count: number, price: readonly Amount[], gift = table.prizes, method = table.method): Amount[] | undefined {
            if (!pay(c, price)) return undefined;
            const prizes = Array.from({ length: count }, () => drawFrom(c, gift)),
                [pointItem, pointsEach] = table.points;
            if (rankType) points(c)[rankType] = this.pointsOf(c) + count * pointsEach;
            if (log) {
                const all = logs.get(log)!(c);
                all.push(...prizes.map(prize => ({ name: c.role.name, prize })));
                all.splice(0, Math.max(0, all.length - LOG_LENGTH));
            }
            grant(c, [...prizes, [pointItem, count * pointsEach]], method);
            return prizes;
        },
    };
}
