import { SerTimeMgr, type BsnsSerInfoItem } from '#game';

/** The length of an activity that runs for good. */
export const ENDLESS = 0xffffffff;

/** One announced activity. Times are seconds of the server. */
export class BsnsSerInfo {
    /** Its steps in the server's order; they may belong to several activity types. */
    vecItem: BsnsSerInfoItem[] = [];
    startTime = 0;
    totalTime = 0;
    endTime = 0;
    /** The gift on show, if it has one. */
    giftId = 0;
    curPrg1 = 0;
    curPrg2 = 0;
    curPrg3 = 0;

    /** Seconds, `Infinity` without an end. */
    get LeftTime(): number {
        return this.totalTime === ENDLESS ? Infinity : Math.max(0, this.totalTime - (SerTimeMgr.Ins.NowRelSec - this.startTime));
    }

    get RemainTime(): number {
        return this.totalTime === ENDLESS ? Infinity : Math.max(0, this.endTime - SerTimeMgr.Ins.NowRelSec);
    }

    /** Index of the first step to claim or still to be claimed, else the last one; -1 without steps. */
    get FirstGet(): number {
        const first = this.vecItem.findIndex(it => it.canGet || !it.hasGet);
        return first >= 0 ? first : this.vecItem.length - 1;
    }

    ClearItems(): void {
        this.vecItem.length = 0;
    }
}
