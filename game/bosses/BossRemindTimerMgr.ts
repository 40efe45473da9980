import { Ins } from '#core';

/** Reminds of bosses that come back. @stub bosses */
export class BossRemindTimerMgr {
    static get Ins(): BossRemindTimerMgr {
        return Ins(BossRemindTimerMgr);
    }

    StartTimer(): void {}
}
