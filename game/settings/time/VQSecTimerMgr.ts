import { guard, Timer } from '#engine';
import { CacheDelete, CacheNew, Ins } from '#core';

export class VQSecTimerData {
    callback: (() => void) | null = null;
    thisArg: unknown = null;
}

/** Calls once a second, and rests while nobody is registered. */
export class VQSecTimerMgr {
    static get Ins(): VQSecTimerMgr {
        return Ins(VQSecTimerMgr);
    }

    private readonly timer = new Timer(1000);
    /** Replaced, never changed: callbacks leave while it is walked. */
    private deqTimer: readonly VQSecTimerData[] = [];

    constructor() {
        this.timer.addEventListener(Timer.TICK, this.OnTimer, this);
    }

    Register(callback: () => void, thisArg: unknown, callNow = false): void {
        const data = CacheNew(VQSecTimerData);
        data.callback = callback;
        data.thisArg = thisArg;
        this.deqTimer = [...this.deqTimer, data];
        if (callNow) callback.call(thisArg);
        this.checkTimer();
    }

    UnRegister(callback: () => void, thisArg: unknown): void {
        const data = this.deqTimer.findLast(d => d.callback === callback && d.thisArg === thisArg);
        if (!data) return;
        this.deqTimer = this.deqTimer.filter(d => d !== data);
        data.callback = data.thisArg = null;
        CacheDelete(data);
        this.checkTimer();
    }

    private checkTimer(): void {
        if (this.deqTimer.length) this.timer.start();
        else this.timer.reset();
    }

    private OnTimer(): void {
        for (const d of this.deqTimer) guard(() => d.callback?.call(d.thisArg));
    }
}
