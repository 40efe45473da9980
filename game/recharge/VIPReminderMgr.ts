import type { Stage } from '#engine';
import { Ins } from '#core';

/** Reminds of what a higher VIP level would bring. @stub recharge */
export class VIPReminderMgr {
    static get Ins(): VIPReminderMgr {
        return Ins(VIPReminderMgr);
    }

    Init(_stage: Stage): void {}
}
