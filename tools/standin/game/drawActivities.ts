// The draw events take turns by the day: wheel, eggs and the two dice boards.
import { DAY_SECONDS, DRAW_ACTIVITY } from '#game';
import { MsgML2 } from '#late';
import { command } from './answers';
import type { Connection } from './Connection';
import { atLogin, atNewDay } from './hooks';
import { playingOn } from './players';
import type { Realm } from './Realm';
import { serverState } from './state';

const KINDS = 4;
const chosen = serverState('drawActivity', () => ({ day: 0, kind: 0 }));

/** One of `DRAW_ACTIVITY`. */
export function openDraw(r: Realm): number {
    const { day } = r.store.clock;
    return chosen(r).day === day ? chosen(r).kind : ((day - 1) % KINDS) + 1;
}

function sendActivity(c: Connection): void {
    const end = c.store.clock.midnight;
    c.send(MsgML2, 240, openDraw(c), end - DAY_SECONDS, end);
}

atLogin(sendActivity);
atNewDay(sendActivity);

command('draw <kind>', (c, kind) => {
    if (!Object.values<number>(DRAW_ACTIVITY).includes(kind)) return;
    Object.assign(chosen(c), { day: c.store.clock.day, kind });
    for (const player of playingOn(c)) sendActivity(player);
});
