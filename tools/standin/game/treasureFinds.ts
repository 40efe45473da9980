// What a player has found on the treasure map and not taken yet, and the lucky boxes that still lie there.
import { ITEM, MsgVX2 as Finds, TempBackpackItem } from '#game';
import { BoxCount } from '#late';
import type { Connection } from './Connection';
import type { Amount } from './items';
import { dailyState, roleState } from './state';

interface Find {
    id: number;
    type: number;
    count: number;
}

const kept = roleState('treasureFinds', () => ({ lastId: 0, all: [] as Find[] }));
/** Boxes of a day, by the key that opens them. */
const boxes = dailyState('treasureBoxes', () => ({ [ITEM.luckyBoxKeyA]: 5, [ITEM.luckyBoxKeyB]: 5 }) as Record<number, number>);

export const findsOf = (c: Connection): Find[] => kept(c).all;

const recordOf = ({ id, type, count }: Find) => TempBackpackItem.of({ idTempItem: id, u32ItemType: type, u32Num: count });

export const sendFinds = (c: Connection): void => c.send(Finds, 61, findsOf(c).map(recordOf));

/** Notes something that was dug out, which the client shows. */
export function addFind(c: Connection, [type, count]: Amount): void {
    const state = kept(c),
        find = { id: ++state.lastId, type, count };
    state.all.push(find);
    c.send(Finds, 62, recordOf(find));
}

/** Takes a piece out of the finds. */
export function takeFind(c: Connection, id: number): boolean {
    const find = findsOf(c).find(it => it.id === id);
    if (!find) return false;
    if (--find.count) c.send(Finds, 63, id, find.count);
    else dropFind(c, id);
    return true;
}

export function dropFind(c: Connection, id: number): void {
    kept(c).all = findsOf(c).filter(it => it.id !== id);
    c.send(Finds, 64, id);
}

export const boxCounts = (c: Connection): BoxCount[] =>
    Object.entries(boxes(c)).map(([kind, count]) => BoxCount.of({ kind: Number(kind), count }));

export const boxesLeft = (c: Connection, kind: number): number => boxes(c)[kind] ?? 0;

export function openBoxes(c: Connection, kind: number, count: number): void {
    boxes(c)[kind] = boxesLeft(c, kind) - count;
}
