import { clearTimeout, Ease, setTimeout, Tween, type DisplayObject } from '#engine';
import { AMDynInfoMgr, ReconnetMgr } from '#game';

const TICK_MS = 12;
/** Steps in which the pointer gathers speed, keeps it, and slows down; it may stop from the landing step on. */
const CRUISE_FROM = 30,
    CRUISE_TO = 56,
    LANDING = 65;
const MIN_TWEEN_MS = 40;

/** Time that a step takes. */
function stepMs(step: number): number {
    if (step < 6) return 10 * TICK_MS;
    if (step < CRUISE_FROM) return (9 - Math.floor((step - 6) / 3)) * TICK_MS;
    return (step <= CRUISE_TO ? 1 : step - CRUISE_TO + 1) * TICK_MS;
}

/** The pointer of a wheel: it turns from place to place until the prize is known, slows down and stops on it. */
export class WheelPointer {
    private timer = 0;
    private step = 0;
    private turns = 0;
    private slot = 0;
    private target = -1;
    private done: (() => void) | null = null;

    /** @param angles rotation by place, from 0 */
    constructor(private readonly angles: readonly number[]) {}

    get isTurning(): boolean {
        return !!this.done;
    }

    /** Turns from where it stands, once the draw is asked for. @param done runs once, when it stops on the prize or `finish` is called */
    start(pointer: DisplayObject | null | undefined, done: () => void): void {
        this.stop();
        this.done = done;
        // Money that was won would tell the prize too early.
        AMDynInfoMgr.Ins.LockLuky = true;
        this.step = 0;
        this.target = -1;
        this.next(pointer);
        // A request that was lost or refused brings no prize.
        ReconnetMgr.Ins.whenAnswered(() => this.done === done && this.target < 0 && this.finish());
    }

    /** @param slot the prize's place; without one the run ends at once */
    land(slot: number): void {
        if (slot >= 0 && slot < this.angles.length) this.target = slot;
        else this.finish();
    }

    finish(): void {
        const { done } = this;
        this.stop();
        done?.();
    }

    /** Ends the run, and nothing follows. */
    stop(): void {
        clearTimeout(this.timer);
        if (this.done) AMDynInfoMgr.Ins.LockLuky = false;
        this.done = null;
    }

    /** For a window that opens: back to the first place. */
    reset(pointer: DisplayObject | null | undefined): void {
        this.stop();
        this.slot = this.turns = 0;
        Tween.removeAll(pointer);
        if (pointer) pointer.rotation = this.angles[0];
    }

    private next(pointer: DisplayObject | null | undefined): void {
        if (this.step >= LANDING && this.slot === this.target) return this.finish();
        // The pointer keeps its speed until the answer has come.
        if (this.step === CRUISE_TO && this.target < 0) this.step = CRUISE_FROM;
        const ms = stepMs(++this.step);
        this.slot = (this.slot + 1) % this.angles.length;
        if (!this.slot) this.turns++;
        const rotation = this.angles[this.slot] + 360 * this.turns;
        if (pointer) Tween.get(pointer, { override: true }).to({ rotation }, Math.max(ms, MIN_TWEEN_MS), Ease.quadOut);
        this.timer = setTimeout(() => this.next(pointer), null, ms);
    }
}
