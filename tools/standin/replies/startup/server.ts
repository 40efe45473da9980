import { DAY_SECONDS, MsgML2 } from '#game';
import { sendAnnounced } from '../../game/announcements';
import { command, on } from '../../game/answers';
import type { Connection } from '../../game/Connection';
import { makeVeteran, sendRole, sendTime, setAttr } from '../../game/role';
import { sendShops } from '../../game/shops';

const sendDay = (c: Connection) => c.send(MsgML2, 1, c.store.clock.day, c.store.clock.mergeDay);

/** Puts the server's clock forward, for everybody. */
function skip(c: Connection, seconds: number): void {
    c.standIn.passTime(Math.max(0, seconds));
    for (const player of c.standIn.players()) sendTime(player);
}

on(MsgML2.QuerySVRDayReq, sendDay);

command('attr <id> <value>', setAttr);
command('day [days]', (c, days = 1) => skip(c, c.store.clock.midnight - c.now + (days - 1) * DAY_SECONDS));
command('away <minutes>', (c, minutes) => skip(c, minutes * 60));
/** To the next such time of day: 1105 is five past eleven. */
command('time <hhmm>', (c, hhmm) => {
    const time = (Math.floor(hhmm / 100) * 60 + (hhmm % 100)) * 60,
        wait = time - c.store.clock.timeOfDay;
    skip(c, wait > 0 ? wait : wait + DAY_SECONDS);
});
/** The servers merged so many days ago; -1 takes it back. */
command('merge [days]', (c, days = 0) => {
    c.store.clock.merge(days);
    for (const player of c.standIn.players()) {
        sendDay(player);
        sendAnnounced(player);
        sendShops(player);
    }
});
command('veteran', c => {
    makeVeteran(c);
    sendRole(c);
});
