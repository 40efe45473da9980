import { Event, frameLoop, getTimer, reportFault, type Stage } from '#engine';
import { ClearArrNull, Ins, type TimeOutData } from '#core';

/** Wants the milliseconds of every frame. */
export interface IUpdate {
    OnUpdate(dt: number): void;
}

const FIRST_DT = 33;
const MAX_DT = 1000;
const RELEASE_DT = 3000;

/**
 * The game's heartbeat. Each frame it updates all who registered: priority 2 first, and within a priority the last
 * registered first; then the timeouts that are due. Slots are emptied at once and dropped after the walk.
 */
export class RhythmMgr {
    static get Ins(): RhythmMgr {
        return Ins(RhythmMgr);
    }
    /** Speed of priority 1. */
    static SPD_STD = 1;

    stage: Stage | null = null;
    private readonly arrData: (IUpdate | null)[][] = [[], [], []];
    private readonly timeoutDeq: (TimeOutData | null)[] = [];
    private lastTime = 0;
    private releaseLog = 0;

    Init(stage: Stage): boolean {
        stage.addEventListener(Event.RENDER, this.GrelmTick, this);
        this.stage = stage;
        return true;
    }

    Register(updater: IUpdate, priority: 0 | 1 | 2 = 0): boolean {
        const list = this.arrData[priority];
        if (!list.includes(updater)) list.push(updater);
        return true;
    }

    UnRegister(updater: IUpdate): boolean {
        for (let p = 2; p >= 0; p--) {
            const at = this.arrData[p].indexOf(updater);
            if (at < 0) continue;
            this.arrData[p][at] = null;
            return true;
        }
        return false;
    }

    /** Starts a timeout, or starts it anew while it waits. */
    setTimeOut(data: TimeOutData): void {
        data.passT = 0;
        data.began = getTimer();
        if (!this.timeoutDeq.includes(data)) this.timeoutDeq.push(data);
    }

    delTimeOut(data: TimeOutData): boolean {
        const at = this.timeoutDeq.indexOf(data);
        if (at < 0) return false;
        this.timeoutDeq[at] = null;
        return true;
    }

    OnUpdate(dt: number): void {
        for (let p = 2; p >= 0; p--) this.updateList(this.arrData[p], Math.trunc(p === 1 ? dt * RhythmMgr.SPD_STD : dt));
        const waiting = this.timeoutDeq;
        for (let i = 0, n = waiting.length; i < n; i++) {
            const t = waiting[i];
            if (!t) continue;
            t.passT += frameLoop.timeFor(t.began, dt);
            if (t.passT < t.delay) continue;
            waiting[i] = null;
            try {
                t.cbFunc.call(t.cbObj);
            } catch (e) {
                reportFault(e);
            }
        }
        this.releaseLog += dt;
        if (this.releaseLog < RELEASE_DT) return;
        this.releaseLog = 0;
        ClearArrNull(waiting);
    }

    private GrelmTick(): void {
        const now = getTimer();
        const dt = this.lastTime ? now - this.lastTime : FIRST_DT;
        if (dt < 1) return;
        this.lastTime = now;
        this.OnUpdate(Math.min(dt, MAX_DT));
    }

    private updateList(list: (IUpdate | null)[], dt: number): void {
        let empty = false;
        for (let i = list.length - 1; i >= 0; i--) {
            const it = list[i];
            if (!it) {
                empty = true;
                continue;
            }
            // One that fails must not stop the others, now and in every frame to come.
            try {
                it.OnUpdate(dt);
            } catch (e) {
                reportFault(e);
            }
        }
        if (empty) ClearArrNull(list);
    }
}
