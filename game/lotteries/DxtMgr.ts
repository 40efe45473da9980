import { Ins } from '#core';

/** The climbing event. */
export class DxtMgr {
    static get Ins(): DxtMgr { return Ins(DxtMgr); }

    targetId = 0;

    ResetLastFightStamp(): void {}
}
