import { Ins } from '#core';

/** The player's progress in tasks. */
export class TaskMgr {
    static get Ins(): TaskMgr {
        return Ins(TaskMgr);
    }

    /** 1 claimable, 2 claimed, 0 in progress. */
    GetTaskItemState(_type: number, _chapter: number, _order: number): number {
        return 0;
    }

    GetIfChapterDone(_type: number, _chapter: number): boolean {
        return false;
    }

    getTaskState(_id: number): number {
        return 0;
    }

    /** The new player's guide is over. */
    hasDoneGuideNew(): boolean {
        return false;
    }
}
