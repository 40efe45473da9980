import { DAY_SECONDS, SERVER_ZONE_SECONDS } from '#game';

export const WEEKDAY = { monday: 1, tuesday: 2, friday: 5, saturday: 6, sunday: 7 } as const;

const dayOf = (seconds: number) => Math.floor((seconds + SERVER_ZONE_SECONDS) / DAY_SECONDS);

/** A time in seconds as some messages write it: YYMMDDhhmm. */
export const packedTime = (seconds: number): number =>
    Number(new Date((seconds + SERVER_ZONE_SECONDS) * 1000).toISOString().replace(/\D/g, '').slice(2, 12));

/** A date in seconds as some messages write it: YYMMDD. */
export const packedDate = (seconds: number): number => Math.floor(packedTime(seconds) / 10000);

/** The server's time, in seconds since 1970. Tests and console commands put it forward. */
export class Clock {
    /** While skipped times are made up for: the present one of them. */
    private moment?: number;

    /** @param kept when the servers opened, when they merged and how far the clock is ahead, all in ms */
    constructor(
        private readonly kept: { opened: number; merged?: number; ahead: number },
        private readonly time: () => number,
    ) {}

    get now(): number {
        return this.moment ?? Math.floor((this.time() + this.kept.ahead) / 1000);
    }

    /** Days since the servers opened; the first is 1. */
    get day(): number {
        return dayOf(this.now) - dayOf(this.kept.opened / 1000) + 1;
    }

    /** Days since the servers merged; the first is 1, and 0 means never. */
    get mergeDay(): number {
        return this.kept.merged === undefined ? 0 : dayOf(this.now) - dayOf(this.kept.merged / 1000) + 1;
    }

    /** As in `WEEKDAY`. */
    get weekday(): number {
        // The first day of 1970 was a Thursday.
        return ((dayOf(this.now) + 3) % 7) + 1;
    }

    /** Weeks since 1970, each from Monday to Sunday. */
    get week(): number {
        return Math.floor((dayOf(this.now) + 3) / 7);
    }

    /** Seconds since the day began. */
    get timeOfDay(): number {
        return this.now - this.midnight + DAY_SECONDS;
    }

    /** When the next day begins. */
    get midnight(): number {
        return (dayOf(this.now) + 1) * DAY_SECONDS - SERVER_ZONE_SECONDS;
    }

    advance(seconds: number): void {
        this.kept.ahead += seconds * 1000;
    }

    /** The servers merged so many days ago; a negative number means never. */
    merge(daysAgo: number): void {
        this.kept.merged = daysAgo < 0 ? undefined : (this.now - daysAgo * DAY_SECONDS) * 1000;
    }

    /** Does what was due at a moment that has been skipped. */
    at<T>(moment: number, act: () => T): T {
        const was = this.moment;
        this.moment = moment;
        try {
            return act();
        } finally {
            this.moment = was;
        }
    }
}
