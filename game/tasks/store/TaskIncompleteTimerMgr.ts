import { Ins, Observer } from '#core';
import { EVT_RELOGIN, EVT_TASK_REMINDER, FLAG, Flag, SerTimeMgr, TASK_INCOMPLETE_TIMER_INTERVAL, VQTimerMgr } from '#game';

const CHECK_MS = 1500;

/** Reminds the player now and then of ring tasks that wait for him. */
export class TaskIncompleteTimerMgr {
    static get Ins(): TaskIncompleteTimerMgr {
        return Ins(TaskIncompleteTimerMgr);
    }

    /** Server time of the last reminder, or of the start. */
    private lastUpdTime = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.clearCache, this);
    }

    initTimer(): void {
        this.lastUpdTime = SerTimeMgr.Ins.NowRelSec;
        this.startTimer();
    }

    startTimer(): void {
        VQTimerMgr.Ins.Register(this.onTimerUpdateCD, this, CHECK_MS);
    }

    clearTimer(): void {
        VQTimerMgr.Ins.UnRegister(this.onTimerUpdateCD, this);
    }

    clearCache(): void {
        this.clearTimer();
        this.lastUpdTime = 0;
    }

    private onTimerUpdateCD(): void {
        const now = SerTimeMgr.Ins.NowRelSec;
        if (now - this.lastUpdTime < TASK_INCOMPLETE_TIMER_INTERVAL || !Flag.Get(FLAG.ringTask)) return;
        this.lastUpdTime = now;
        Observer.dispatchEvent(EVT_TASK_REMINDER);
    }
}
