import { DAY_MS, SECOND_MS, SERVER_ZONE_SECONDS } from '#game';

/** A moment whose fields read as the server's clock shows them (UTC+8), whatever zone the device is in. */
export class SerDate extends Date {
    /** @param ms since 1970 */
    setMoment(ms: number): this {
        this.setTime(ms + SERVER_ZONE_SECONDS * SECOND_MS);
        return this;
    }

    override getFullYear(): number {
        return this.getUTCFullYear();
    }
    override getMonth(): number {
        return this.getUTCMonth();
    }
    override getDate(): number {
        return this.getUTCDate();
    }
    override getDay(): number {
        return this.getUTCDay();
    }
    override getHours(): number {
        return this.getUTCHours();
    }
    override getMinutes(): number {
        return this.getUTCMinutes();
    }
    override getSeconds(): number {
        return this.getUTCSeconds();
    }
    override getMilliseconds(): number {
        return this.getUTCMilliseconds();
    }

    /** Milliseconds since midnight. */
    get sinceMidnight(): number {
        return ((this.getTime() % DAY_MS) + DAY_MS) % DAY_MS;
    }

    /** Whole days since 1970. */
    get dayNumber(): number {
        return Math.floor(this.getTime() / DAY_MS);
    }

    /** Hours, minutes and seconds as one number: 93005 is half past nine and five seconds. */
    get HHMMSS(): number {
        return this.getHours() * 10000 + this.getMinutes() * 100 + this.getSeconds();
    }
}
