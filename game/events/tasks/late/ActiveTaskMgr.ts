import { Ins } from '#core';
import { ACTIVE_TASK_TITLE, BsnsSerInfoMgr } from '#game';

/** Several activities of tasks take turns, and share a window. */
export class ActiveTaskMgr {
    static get Ins(): ActiveTaskMgr {
        return Ins(ActiveTaskMgr);
    }

    /** The activity that runs, 0 for none. */
    get ActType(): number {
        return (
            Object.keys(ACTIVE_TASK_TITLE)
                .map(Number)
                .find(type => BsnsSerInfoMgr.Ins.IsValid(type)) ?? 0
        );
    }
}
