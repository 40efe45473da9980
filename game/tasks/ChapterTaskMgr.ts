import { Ins } from '#core';

/** The time left of the timed chapters. */
export class ChapterTaskMgr {
    static get Ins(): ChapterTaskMgr {
        return Ins(ChapterTaskMgr);
    }

    isValid(_openLev: number): boolean {
        return false;
    }

    /** Asks for every chapter that is open to the player. */
    initTaskInfo(): void {}
}
