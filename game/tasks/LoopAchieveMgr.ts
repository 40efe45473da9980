import { Ins } from '#core';

/** The loop achievements that run now. */
export class LoopAchieveMgr {
    static get Ins(): LoopAchieveMgr {
        return Ins(LoopAchieveMgr);
    }

    /** @stub tasks */
    hasRunning(): boolean {
        return false;
    }
}
