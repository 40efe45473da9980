import { Ins } from '#core';
import { s_task, TaskMgr } from '#game';

/** The claim of a finished guided task. */
export class WndGuideAward {
    static get Ins(): WndGuideAward {
        return Ins(WndGuideAward);
    }

    /** Claims at once. @stub tasks */
    OpenFor(taskId: number, _delay = 200): void {
        const task = s_task.Ins.Query(taskId);
        if (task) TaskMgr.Ins.reqGet(task);
    }
}
