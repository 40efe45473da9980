import { Ins, Observer } from '#core';
import { EVT_RELOGIN, SerTimeMgr } from '#game';

/** Envelopes that one rain brings. */
export const RAIN_ENVELOPES = 5;

/** The rain of red envelopes, and how many envelopes the player has had. */
export class HbyDataMgr {
    static get Ins(): HbyDataMgr {
        return Ins(HbyDataMgr);
    }

    /** When each rain ends, by its kind of gift; the server tells of one as it begins. */
    private readonly rains = new Map<number, number>();
    private readonly counts = new Map<number, { ncurtimes: number; ndaytimes: number }>();
    /** Kind of gift of the current rain, 0 for none. */
    private rainType = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.rains.clear();
            this.counts.clear();
            this.rainType = 0;
        });
    }

    setRain(type: number, endTime: number): void {
        this.rains.set(type, endTime);
        this.rainType = type;
    }

    setCounts(type: number, ncurtimes: number, ndaytimes: number): void {
        this.counts.set(type, { ncurtimes, ndaytimes });
    }

    /** Opened in this rain. */
    GetCurNum(type: number): number {
        return this.counts.get(type)?.ncurtimes ?? 0;
    }

    GetDayNum(type: number): number {
        return this.counts.get(type)?.ndaytimes ?? 0;
    }

    GetCurGiftType(): number {
        return this.rainType;
    }

    /** Kind of gift that counts the envelopes of the server. */
    GetDropGiftType(): number {
        return 2;
    }

    /** Seconds that the rain goes on; 0 when there is none. */
    getLeftTime(): number {
        return Math.max(0, (this.rains.get(this.rainType) ?? 0) - SerTimeMgr.Ins.NowRelSec);
    }

    /** The player can still open envelopes of this rain. */
    isRaining(): boolean {
        return this.getLeftTime() > 0 && this.GetCurNum(this.rainType) < RAIN_ENVELOPES;
    }
}
