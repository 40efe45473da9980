import { DAY_SECONDS, SERVER_ZONE_SECONDS } from '#game';

const dayOf = (seconds: number) => Math.floor((seconds + SERVER_ZONE_SECONDS) / DAY_SECONDS);

/** The server's time, in seconds since 1970. Tests and console commands put it forward. */
export class Clock {
    /** @param kept when the servers opened and how far the clock is ahead, both in ms */
    constructor(
        private readonly kept: { opened: number; ahead: number },
        private readonly time: () => number,
    ) {}

    get now(): number {
        return Math.floor((this.time() + this.kept.ahead) / 1000);
    }

    /** Days since the servers opened; the first is 1. */
    get day(): number {
        return dayOf(this.now) - dayOf(this.kept.opened / 1000) + 1;
    }

    /** When the next day begins. */
    get midnight(): number {
        return (dayOf(this.now) + 1) * DAY_SECONDS - SERVER_ZONE_SECONDS;
    }

    advance(seconds: number): void {
        this.kept.ahead += seconds * 1000;
    }
}
