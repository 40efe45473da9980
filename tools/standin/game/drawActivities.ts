// The draw events take turns by the day: wheel, eggs and the two dice boards.
import { DAY_SECONDS, DRAW_ACTIVITY } from '#game';
import { MsgML2 } from '#late';
import { command } from './answers';
import type { Realm } from './Realm';
import { serverState, tells } from './state';

const KINDS = 4;
const chosen = serverState('drawActivity', () => ({ day: 0, kind: 0 }));

/** One of `DRAW_ACTIVITY`. */
export function openDraw(r: Realm): number {
    const { day } = r.store.clock;
    return chosen(r).day === day ? chosen(r).kind : ((day - 1) % KINDS) + 1;
}

tells(MsgML2, 240, (c, tell) => {
    const end = c.store.clock.midnight;
    tell(openDraw(c), end - DAY_SECONDS, end);
});

command('draw <kind>', (c, kind) => {
    if (Object.values<number>(DRAW_ACTIVITY).includes(kind)) Object.assign(chosen(c), { day: c.store.clock.day, kind });
});
