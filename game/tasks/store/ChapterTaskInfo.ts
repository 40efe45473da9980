import { CHAPTER_TASK_TYPE, EIGHT_OPENFUNC_HOURS, HOUR_SECONDS, LEVEL_PERIOD, s_task_chapter_award, SerTimeMgr } from '#game';

/** A period that began when the player reached a level. */
export class ChapterTaskInfo {
    /** Its start, in seconds of the server's clock. */
    timestamp = 0;

    /** @param uType one of `LEVEL_PERIOD` */
    constructor(
        readonly lev: number,
        readonly uType: number,
    ) {}

    /** Seconds. */
    get left_time(): number {
        return Math.max(0, this.limit - (SerTimeMgr.Ins.NowRelSec - this.timestamp));
    }

    get is_valid(): boolean {
        return this.left_time > 0;
    }

    private get limit(): number {
        if (this.uType === LEVEL_PERIOD.twoDays) return HOUR_SECONDS * EIGHT_OPENFUNC_HOURS;
        if (this.uType !== LEVEL_PERIOD.chapter) return 0;
        return s_task_chapter_award.Ins.queryItemByLev(CHAPTER_TASK_TYPE, this.lev)?.limit_time ?? 0;
    }
}
