import { frameLoop, getTimer } from '#engine';
import { Ins } from '#core';

/** The two clocks of the device don't drift apart by so much: somebody has set one, or it stood still while the device slept. */
const JUMP_MS = 2000;

/** The wall clock. It is read once for each tick and each frame of packets, so that all who ask within one get the same time. */
export class VQTimeMgr {
    static get Ins(): VQTimeMgr {
        return Ins(VQTimeMgr);
    }

    readonly log_date = new Date();
    /** Called when the wall clock has jumped, with the ms of it. */
    onJump: (ms: number) => void = () => {};
    /** The wall clock minus the engine's. */
    private lead = NaN;

    Init(): boolean {
        frameLoop.startTick(this.OnUpdate, this);
        return true;
    }

    OnUpdate(): void {
        const now = Date.now(),
            jump = now - getTimer() - this.lead;
        this.log_date.setTime(now);
        this.lead = now - getTimer();
        if (Math.abs(jump) >= JUMP_MS) this.onJump(jump);
    }
}

/** Milliseconds since the engine started; never goes back. */
export function GetTime(): number {
    return getTimer();
}

/** Milliseconds since 1970, as of this tick. */
export function mtime(): number {
    return VQTimeMgr.Ins.log_date.getTime();
}

/** Whole seconds since 1970, as of this tick. */
export function time(): number {
    return Math.trunc(mtime() / 1000);
}

/** The shared date of this tick: to be read at once, neither kept nor changed. */
export function DateNow(): Date {
    return VQTimeMgr.Ins.log_date;
}
