// What happens by the server's clock, whoever plays.
import { DAY_SECONDS, HOUR_SECONDS, s_activity_instance } from '#game';
import { hook } from './hooks';
import type { Realm } from './Realm';
import { serverState } from './state';

interface Appointment {
    /** Seconds since the day began. */
    time: number;
    act: (r: Realm) => void;
    weekdays?: readonly number[];
}

const appointments: Appointment[] = [];
const handled = serverState('schedule', r => ({ until: r.now }));

/**
 * Something that happens daily on each server: `daily('21:15', r => payRankAwards(r, ...))`. When the clock is put forward, each
 * time that was skipped is made up for in order, and `r.now` is that time. '24:00' is the day's last second:
 * then the day's counts still stand, so pay its awards at that time.
 * @param weekdays only on these of `WEEKDAY`
 */
export function daily(time: `${number}:${number}`, act: Appointment['act'], weekdays?: readonly number[]): void {
    const [hours, minutes] = time.split(':').map(Number);
    appointments.push({ time: Math.min((hours * 60 + minutes) * 60, DAY_SECONDS - 1), act, weekdays });
}

/** Once a minute of the server's clock on each server; `minutes` is more than 1 when the clock was put forward. */
export const eachServerMinute = hook<[minutes: number], void, Realm>();

/** Does what has become due on a server. */
export function passServerTime(r: Realm): void {
    const kept = handled(r),
        { clock } = r.store,
        { now } = clock,
        from = kept.until,
        minutes = Math.floor(now / 60) - Math.floor(from / 60);
    if (minutes <= 0) return;
    kept.until = now;
    for (let day = clock.midnight - DAY_SECONDS * (2 + Math.floor((now - from) / DAY_SECONDS)); day <= now; day += DAY_SECONDS) {
        const due = appointments.filter(({ time }) => day + time > from && day + time <= now).sort((a, b) => a.time - b.time);
        for (const { time, act, weekdays } of due)
            clock.at(day + time, () => {
                if (!weekdays || weekdays.includes(clock.weekday)) act(r);
            });
    }
    eachServerMinute.run(r, minutes);
    r.store.changed();
}

/** The time of day as HHMM. */
export const timeNow = (r: Realm): number =>
    Math.floor(r.store.clock.timeOfDay / HOUR_SECONDS) * 100 + (Math.floor(r.store.clock.timeOfDay / 60) % 60);

/** Whether an activity is open on this weekday. @param type one of `ACT_TYPE` */
export const isActivityDay = (r: Realm, type: number): boolean =>
    Math.floor((s_activity_instance.Ins.Query(type)?.open_date ?? 0) / 10 ** (r.store.clock.weekday - 1)) % 10 === 1;

/** Whether an activity is open on this weekday and at this hour. */
export const isActivityTime = (r: Realm, type: number): boolean =>
    isActivityDay(r, type) && !!s_activity_instance.Ins.Query(type)!.windowAt(timeNow(r));
