import { Ins, Observer, type InBuffer } from '#core';
import {
    ATTR,
    CHAPTER_TASK_TYPE,
    ChapterTaskInfo,
    ENABLE_SHEN_CHONG_CI_BAO,
    EVT_RELOGIN,
    LEVEL_PERIOD,
    MsgQOLM,
    s_task,
    s_task_chapter_award,
    s_task_chapter_award_item,
    TASK_STATE,
    TaskMgr,
    VQAttrObserver,
} from '#game';

/** When the player reached the levels at which timed chapters and offers begin. */
export class ChapterTaskMgr {
    static get Ins(): ChapterTaskMgr {
        return Ins(ChapterTaskMgr);
    }

    private readonly ctDicInfo = new Map<number, ChapterTaskInfo>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
        VQAttrObserver.addEventListener(ATTR.level, this.initTaskInfo, this);
    }

    getIndex(lev: number, kind: number): number {
        return 100 * lev + kind;
    }

    getTaskInfo(lev: number, kind: number): ChapterTaskInfo | undefined {
        return this.ctDicInfo.get(this.getIndex(lev, kind));
    }

    QueryTaskInfosByType(kind: number): ChapterTaskInfo[] {
        return [...this.ctDicInfo.values()].filter(info => info.uType === kind);
    }

    parseCTInfo(r: InBuffer): void {
        const lev = r.popUint32(),
            timestamp = r.popInt64(),
            kind = r.popUint8(),
            info = this.getTaskInfo(lev, kind) ?? new ChapterTaskInfo(lev, kind);
        info.timestamp = timestamp;
        this.ctDicInfo.set(this.getIndex(lev, kind), info);
    }

    /** Asks for a start moment that is not known yet. */
    queryTaskInfoBase(lev: number, kind: number): void {
        if (lev && !this.getTaskInfo(lev, kind)) MsgQOLM.queryLevUpTimestamp(lev, kind).send();
    }

    /** Asks for every chapter that is open to the player. */
    initTaskInfo(): void {
        for (const chapter of this.openChapters) this.queryTaskInfoBase(chapter.open_lev, LEVEL_PERIOD.chapter);
    }

    clearCache(): void {
        this.ctDicInfo.clear();
    }

    // Timed chapters, by their open level

    get openChapters(): s_task_chapter_award_item[] {
        return s_task_chapter_award.Ins.chapterArr.map(row => new s_task_chapter_award_item(row));
    }

    isShow(): boolean {
        return !!ENABLE_SHEN_CHONG_CI_BAO && this.openChapters.length > 0;
    }

    getLeftTime(lev: number): number {
        return this.getTaskInfo(lev, LEVEL_PERIOD.chapter)?.left_time ?? 0;
    }

    /** Seconds until the next chapter runs out; -1 when none runs. */
    getLeftTimeEx(includeFinished = false): number {
        const running = this.openChapters
            .filter(it => includeFinished || !TaskMgr.Ins.GetIfChapterDone(it.taskType, it.chapter))
            .map(it => this.getLeftTime(it.open_lev))
            .filter(left => left > 0);
        return running.length ? Math.min(...running) : -1;
    }

    isValid(lev: number): boolean {
        return this.getLeftTime(lev) > 0;
    }

    canGetAward(lev: number): boolean {
        const row = this.isValid(lev) && s_task_chapter_award.Ins.queryItemByLev(CHAPTER_TASK_TYPE, lev);
        const tasks = row ? s_task.Ins.QueryByChapater(CHAPTER_TASK_TYPE, row.chapter) : [];
        return tasks.some(task => TaskMgr.Ins.getTaskState(task.id) === TASK_STATE.claimable);
    }
}
