import { DAY_SECONDS, MsgML2, secondOfDay } from '#game';
import { calendar } from '../../game/announcements';
import { command, on } from '../../game/answers';
import { makeVeteran, sendDay, sendRole, setAttr, skipTime } from '../../game/role';
import { sendShops } from '../../game/shops';

on(MsgML2.QuerySVRDayReq, sendDay);

command('attr <id> <value>', setAttr);
command('day [days]', (c, days = 1) => skipTime(c, c.store.clock.midnight - c.now + (days - 1) * DAY_SECONDS));
command('away <minutes>', (c, minutes) => skipTime(c, minutes * 60));
/** To the next such time of day: 1105 is five past eleven. */
command('time <hhmm>', (c, hhmm) => {
    const wait = secondOfDay(hhmm) - c.store.clock.timeOfDay;
    skipTime(c, wait > 0 ? wait : wait + DAY_SECONDS);
});
/** The servers merged so many days ago; -1 takes it back. */
command('merge [days]', (c, days = 0) => {
    c.store.clock.merge(days);
    for (const player of c.standIn.players()) {
        sendDay(player);
        sendShops(player);
    }
});
/** Every activity of the calendar runs at once; 0 takes it back. */
command('activities [on]', (c, on = 1) => void (calendar(c).isFull = !!on));
command('veteran', c => {
    makeVeteran(c);
    sendRole(c);
});
