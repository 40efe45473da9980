import type { Stage } from '#engine';
import { Ins } from '#core';

/** The guide of a new player, step by step. */
export class GuideNewMgr2 {
    static get Ins(): GuideNewMgr2 {
        return Ins(GuideNewMgr2);
    }

    init(_stage: Stage): void {}
}
