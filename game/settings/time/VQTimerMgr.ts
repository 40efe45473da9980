import { frameLoop, reportFault } from '#engine';
import { CacheDelete, CacheNew, ClearArrNull, GetTime, Ins, Observer, RhythmMgr, type IUpdate } from '#core';
import { EVT_RELOGIN } from '#game';

type Callback = (passed: number) => void;

/** Loop count of a timer that never ends. */
const ENDLESS = 999;

export class VQTimerData {
    cbFunc: Callback | null = null;
    cbObj: unknown = null;
    /** Period in ms. */
    dt = 0;
    passTime = 0;
    began = 0;
    loop = ENDLESS;

    Reset(callback: Callback, context: unknown, dt: number, loop: number): void {
        this.cbFunc = callback;
        this.cbObj = context;
        this.dt = dt;
        this.passTime = 0;
        this.began = GetTime();
        this.loop = loop;
    }

    _onDelete(): void {
        this.cbFunc = this.cbObj = null;
    }

    /** True when it fired. The callback may end, restart or replace its own timer, so the state is settled before the call. */
    Update(dt: number): boolean {
        this.passTime += frameLoop.timeFor(this.began, dt);
        if (this.passTime < this.dt) return false;
        const passed = this.passTime,
            { cbFunc, cbObj } = this;
        this.passTime = this.dt > 0 ? passed % this.dt : 0;
        if (this.loop !== ENDLESS) this.loop--;
        try {
            cbFunc!.call(cbObj, passed);
        } catch (e) {
            reportFault(e);
        }
        return true;
    }
}

/**
 * Repeating timers, known by their callback and its object, and keyed timeouts. They move with the frame tick, fire at
 * most once a frame with the time that has passed, and are all dropped at relogin.
 */
export class VQTimerMgr implements IUpdate {
    static get Ins(): VQTimerMgr {
        return Ins(VQTimerMgr);
    }

    private readonly deqTimer: (VQTimerData | null)[] = [];
    private readonly mapTimeOut = new Map<number | string, VQTimerData>();

    constructor() {
        RhythmMgr.Ins.Register(this);
        Observer.addEventListener(EVT_RELOGIN, this.OnRelogin, this);
    }

    /** @param loop how often it fires; 999 is without end */
    Register(callback: Callback, context: unknown, dt: number, loop = ENDLESS): void {
        this.UnRegister(callback, context);
        const data = CacheNew(VQTimerData);
        data.Reset(callback, context, dt, loop);
        this.deqTimer.push(data);
    }

    UnRegister(callback: Callback, context: unknown): void {
        const at = this.indexOf(callback, context);
        if (at >= 0) this.drop(at);
    }

    UpdateDuration(callback: Callback, context: unknown, dt: number): void {
        const data = this.deqTimer[this.indexOf(callback, context)];
        if (data) data.dt = Math.max(1, dt);
    }

    GetDuration(callback: Callback, context: unknown): number | undefined {
        return this.deqTimer[this.indexOf(callback, context)]?.dt;
    }

    /** Begins the period anew. */
    Reset(callback: Callback, context: unknown): void {
        const data = this.deqTimer[this.indexOf(callback, context)];
        if (data) data.passTime = 0;
    }

    IsHasRegister(callback: Callback, context: unknown): boolean {
        return this.indexOf(callback, context) >= 0;
    }

    /** Calls once after a time; a timeout that waits under the same key is replaced. */
    setTimeOut(key: number | string, delay: number, callback: Callback, context: unknown): void {
        let data = this.mapTimeOut.get(key);
        if (!data) this.mapTimeOut.set(key, (data = CacheNew(VQTimerData)));
        data.Reset(callback, context, delay, 1);
    }

    delTimeOut(key: number | string): void {
        CacheDelete(this.mapTimeOut.get(key));
        this.mapTimeOut.delete(key);
    }

    OnUpdate(dt: number): void {
        const list = this.deqTimer;
        let empty = false;
        for (let i = list.length - 1; i >= 0; i--) {
            const data = list[i];
            if (!data) empty = true;
            else if (data.Update(dt) && data.loop <= 0 && list[i] === data) this.drop(i);
        }
        if (empty) ClearArrNull(list);
        if (this.mapTimeOut.size) this.updateTimeOuts(dt);
    }

    private updateTimeOuts(dt: number): void {
        for (const [key, data] of [...this.mapTimeOut]) {
            if (this.mapTimeOut.get(key) !== data) continue;
            const passed = frameLoop.timeFor(data.began, dt);
            if (data.passTime + passed < data.dt) {
                data.passTime += passed;
                continue;
            }
            // Off the list first: the callback may set the same key again.
            this.mapTimeOut.delete(key);
            data.Update(dt);
            CacheDelete(data);
        }
    }

    private indexOf(callback: Callback, context: unknown): number {
        return this.deqTimer.findIndex(d => d !== null && d.cbFunc === callback && d.cbObj === context);
    }

    private drop(at: number): void {
        CacheDelete(this.deqTimer[at]);
        this.deqTimer[at] = null;
    }

    private OnRelogin(): void {
        for (let i = 0; i < this.deqTimer.length; i++) this.drop(i);
        for (const key of [...this.mapTimeOut.keys()]) this.delTimeOut(key);
    }
}

/** Repeats until `delTimer`. */
export function setTimer(callback: Callback, context: unknown, dt: number): void {
    VQTimerMgr.Ins.Register(callback, context, dt);
}

export function delTimer(callback: Callback, context: unknown): void {
    VQTimerMgr.Ins.UnRegister(callback, context);
}

/** Calls once after a time. */
export function setLocTimeOut(callback: Callback, context: unknown, dt: number): void {
    VQTimerMgr.Ins.Register(callback, context, dt, 1);
}
