import { Ins, Observer, type InBuffer } from '#core';
import {
    AchieveMgr,
    EVT_RELOGIN,
    GUIDE_CHAPTER_MAP,
    MainCommon,
    MsgML,
    s_map,
    s_task,
    s_task_chapter_award,
    TASK_STATE,
    TASK_TYPE,
    TaskObserver,
    UIFlyWndMgr,
    USER_DATA,
    USER_TASK_UNORDER_GOT_FLAG_U64_COLUMN_NUM,
    UserDataMgr,
    WndLevGet,
    type s_task_item,
    ACT_TYPE,
    ui,
} from '#game';
import { TEXT } from '#texts';

const MAX_LISTED = 6;
const GUIDE_MAP_TYPES: readonly number[] = [ACT_TYPE.guideCollect, ACT_TYPE.guideTarget, ACT_TYPE.guidePerson, ACT_TYPE.guideStage];

export const CHAPTER_STATE = { inProgress: 0, claimable: 1, claimed: 2 } as const;

/** What the server keeps of a chain of tasks, or of one chapter of tasks that are done in any order. */
export interface TaskRecord {
    readonly taskType: number;
    readonly chapter: number;
    /** A chain: chapter and order name its current task. */
    readonly isOrder: boolean;
    readonly taskOrder: number;
    /** Bit k: the chapter's task of order k is claimed. */
    readonly utgotFlags: readonly number[];
    /** The chapter's award is claimed. */
    readonly ucgotFlag: boolean;
    /** The current task is claimed, so the chain is over. */
    readonly igot: boolean;
    readonly resetCount: number;
}

/** The player's tasks. They have no counters: a task is finished when its achievement has reached the goal. */
export class TaskMgr {
    static get Ins(): TaskMgr {
        return Ins(TaskMgr);
    }

    /** 1 from the claim of a biography chapter until its book has been turned. */
    needGo = 0;
    /** The guide has sent the player on his way; the server ends it when he arrives. */
    hasLocalDoneNew = false;
    private readonly taskDicEx = new Map<number, TaskRecord[]>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.taskDicEx.clear();
            this.needGo = 0;
            this.hasLocalDoneNew = false;
        });
    }

    SetTaskDicEx(r: InBuffer): void {
        const record: TaskRecord = {
            taskType: r.popInt32(),
            chapter: r.popUint8(),
            isOrder: r.popUint8() === 1,
            taskOrder: r.popInt32(),
            utgotFlags: Array.from({ length: 2 * USER_TASK_UNORDER_GOT_FLAG_U64_COLUMN_NUM }, () => r.popUint32()),
            ucgotFlag: r.popUint8() === 1,
            igot: r.popUint8() === 1,
            resetCount: r.popUint8(),
        };
        const records = record.isOrder ? [] : (this.taskDicEx.get(record.taskType) ?? []),
            at = records.findIndex(it => it.chapter === record.chapter);
        records[at < 0 ? records.length : at] = record;
        this.taskDicEx.set(record.taskType, records);
        TaskObserver.dispatchEvent(record.taskType);
    }

    // One task

    /** One of `TASK_STATE`. */
    getTaskState(id: number): number {
        return this.stateOf(s_task.Ins.Query(id));
    }

    GetTaskItemState(type: number, chapter: number, order: number): number {
        return this.stateOf(s_task.Ins.QueryByCO(type, chapter, order));
    }

    IfHasGet(type: number, chapter: number, order: number): boolean {
        const chain = this.GetCurItem(type);
        if (chain?.isOrder && isBehind(chain, chapter, order)) return true;
        const word = this.recordOf(type, chapter)?.utgotFlags[order >> 5] ?? 0;
        return ((word >>> (order & 31)) & 1) === 1;
    }

    // The tasks of a type

    GetCurItem(type: number): TaskRecord | null {
        return this.taskDicEx.get(type)?.[0] ?? null;
    }

    /** The current task of a chain; null once it is over. */
    GetTaskData(type: number): s_task_item | null {
        return this.GetTaskDataEx(type)?.[0] ?? null;
    }

    /** What there is to do: the current task of a chain, else the first open ones. */
    GetTaskDataEx(type: number): s_task_item[] | null {
        return this.GetCurItem(type)?.isOrder && this.ThsHasGot(type) ? null : this.GetTaskDataEx2(type);
    }

    /** The same, with the last task of a chain that is over. */
    GetTaskDataEx2(type: number): s_task_item[] | null {
        const record = this.GetCurItem(type);
        if (!record) return null;
        if (record.isOrder) {
            const task = s_task.Ins.QueryByCO(type, record.chapter, record.taskOrder);
            return task ? [task] : null;
        }
        const open: s_task_item[] = [];
        for (let chapter = 1, tasks; open.length < MAX_LISTED && (tasks = s_task.Ins.QueryByChapater(type, chapter)).length; chapter++) {
            if (type === TASK_TYPE.biography && !MainCommon.CheckOpen(s_task_chapter_award.Ins.GetLevMin(type, chapter))) continue;
            open.push(...tasks.filter(task => MainCommon.CheckOpen(task.open_lev) && !this.isClaimed(task)));
        }
        return open.slice(0, MAX_LISTED);
    }

    ThsHasGot(type: number): boolean {
        return this.GetCurItem(type)?.igot ?? false;
    }

    GetResetCount(type: number): number {
        return this.GetCurItem(type)?.resetCount ?? 0;
    }

    IfTaskDone(type: number): boolean {
        return s_task.Ins.QueryTasks(type).every(task => this.isClaimed(task));
    }

    // Chapters

    GetDoneInChapter(type: number, chapter: number): number {
        return s_task.Ins.QueryByChapater(type, chapter).filter(task => this.isClaimed(task)).length;
    }

    /** The tasks of a chapter allow the claim of its award, which may have been made. */
    IfCanGetChapter(type: number, chapter: number): boolean {
        const record = this.GetCurItem(type);
        if (!record) return false;
        if (!record.isOrder) return s_task.Ins.QueryByChapater(type, chapter).length === this.GetDoneInChapter(type, chapter);
        return (
            record.chapter === chapter &&
            s_task.Ins.IsLastInChapter(type, chapter, record.taskOrder) &&
            !!s_task.Ins.QueryByCO(type, chapter, record.taskOrder)?.IsDone()
        );
    }

    HasGetByChapter(type: number, chapter: number): boolean {
        return this.recordOf(type, chapter)?.ucgotFlag ?? false;
    }

    /** A chapter is finished with the claim of its award. */
    GetIfChapterDone(type: number, chapter: number): boolean {
        return this.HasGetByChapter(type, chapter);
    }

    /** One of `CHAPTER_STATE`. */
    GetChapterState(type: number, chapter: number): number {
        if (this.HasGetByChapter(type, chapter)) return CHAPTER_STATE.claimed;
        return this.IfCanGetChapter(type, chapter) ? CHAPTER_STATE.claimable : CHAPTER_STATE.inProgress;
    }

    GetDoneChapter(type: number): number {
        return chaptersOf(type).filter(chapter => this.HasGetByChapter(type, chapter)).length;
    }

    /** No chapter is left to go on to. They may be claimed in any order. */
    reachLastChapter(type: number): boolean {
        return chaptersOf(type).every(chapter => this.HasGetByChapter(type, chapter));
    }

    /** Index of the chapter that the player is at: the first not claimed, or the last. @param needGo 1 for the one just claimed */
    GetFirstDoChIndex(type: number, needGo = 0): number {
        const chapters = chaptersOf(type),
            next = chapters.findIndex(chapter => !this.HasGetByChapter(type, chapter));
        return Math.max(0, next < 0 ? chapters.length - 1 : next - needGo);
    }

    GetFirstDoChapter(type: number, needGo = 0): number {
        return chaptersOf(type)[this.GetFirstDoChIndex(type, needGo)] ?? 1;
    }

    // The biography

    /** Whether its next book can be opened. */
    canGo(showTip = false): boolean {
        const refusal = this.getGoTip();
        if (refusal && showTip) UIFlyWndMgr.Ins.openErrorTipWindow(refusal);
        return !refusal;
    }

    /** What its next book still asks for; empty for nothing. */
    getGoTip(): string {
        const type = TASK_TYPE.biography,
            chapter = this.GetFirstDoChapter(type),
            level = s_task_chapter_award.Ins.GetOpenLev(type, chapter),
            map = s_map.Ins.Query(s_task_chapter_award.Ins.GetMapId(type, chapter));
        if (!MainCommon.CheckOpen(level)) return ui.text(TEXT.nextBiographyNeedsLevel, level);
        return map && !MainCommon.checkMapId(map.id) ? ui.text(TEXT.nextBiographyNeedsMap, map.name) : '';
    }

    /** Whether it has anything to offer. */
    canShow(showTip = false): boolean {
        return MainCommon.checkNewUserGuidePassed(showTip) && !this.reachLastChapter(TASK_TYPE.biography);
    }

    // The new player's guide

    hasDoneGuideNew(): boolean {
        return this.hasLocalDoneNew || (this.GetCurItem(TASK_TYPE.newPlayer)?.igot ?? true);
    }

    IsInNewrMap(activityType: number): boolean {
        return GUIDE_MAP_TYPES.includes(activityType);
    }

    GetGuideMap(chapter: number): number {
        return GUIDE_CHAPTER_MAP[chapter] ?? 0;
    }

    /** -1 for a map that is not the guide's. */
    GetMapChapter(mapId: number): number {
        return GUIDE_CHAPTER_MAP.indexOf(mapId);
    }

    // Gifts

    /** Claims a level gift that is due, once however often it is asked for. */
    SendLevGet(task: s_task_item | null | undefined): boolean {
        if (!task?.IsDone() || task.ach_val1 <= UserDataMgr.Ins.GetData(USER_DATA.lastLevelGift)) return false;
        if (task.task_type === TASK_TYPE.levelShow) WndLevGet.Ins.CheckOpen();
        // This request is never repeated, so it must outlive a lost connection.
        MsgML.createGetTaskReward(task.task_type, task.chapter, task.task_order).sendReliably();
        UserDataMgr.Ins.SetData(USER_DATA.lastLevelGift, task.ach_val1);
        return true;
    }

    canShowSendGM(): boolean {
        const task = this.GetTaskData(TASK_TYPE.godMercenaryGift);
        return !!task && MainCommon.CheckOpen(task.open_lev);
    }

    reqGetSendGM(): boolean {
        const task = this.GetTaskData(TASK_TYPE.godMercenaryGift);
        if (!task || this.stateOf(task) !== TASK_STATE.claimable) return false;
        this.reqGet(task);
        return true;
    }

    /** Asks for a task's reward; the caller has checked its state. */
    reqGet(task: s_task_item): void {
        MsgML.createGetTaskReward(task.task_type, task.chapter, task.task_order).send();
    }

    private recordOf(type: number, chapter: number): TaskRecord | undefined {
        return this.taskDicEx.get(type)?.find(record => record.chapter === chapter);
    }

    private isClaimed(task: s_task_item): boolean {
        return this.IfHasGet(task.task_type, task.chapter, task.task_order);
    }

    private stateOf(task: s_task_item | undefined): number {
        if (!task || !MainCommon.CheckOpen(task.open_lev)) return TASK_STATE.open;
        if (this.isClaimed(task)) return TASK_STATE.claimed;
        return AchieveMgr.Ins.IsOk(task.ach_id1, task.ach_val1) ? TASK_STATE.claimable : TASK_STATE.open;
    }
}

/** The claim bits may tell nothing of a chain: its own record says how far the player has come. */
function isBehind(chain: TaskRecord, chapter: number, order: number): boolean {
    if (chapter !== chain.chapter) return chapter < chain.chapter;
    return order < chain.taskOrder + Number(chain.igot);
}

function chaptersOf(type: number): number[] {
    return s_task_chapter_award.Ins.GetChArr(type);
}
