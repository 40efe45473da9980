import { EventDispatcher } from '../events/EventDispatcher';
import { guard } from '../base/report';
import { frameLoop } from './FrameLoop';

/** What the clock moves on each frame. A slot is emptied at once and dropped after the walk. */
let running: (Timer | Timeout | null)[] = [];
let joined = false;

function join(t: Timer | Timeout): void {
    if (!joined) {
        joined = true;
        frameLoop.advance.unshift(advanceTimers);
    }
    t.began = frameLoop.beginning;
    running.push(t);
}

function leave(t: Timer | Timeout): void {
    const at = running.indexOf(t);
    if (at >= 0) running[at] = null;
}

function advanceTimers(dt: number): void {
    for (let i = 0, n = running.length; i < n; i++) {
        const t = running[i];
        if (t) guard(() => t._advance(frameLoop.timeFor(t.began, dt)));
    }
    if (running.includes(null)) running = running.filter(t => t);
}

/** Number of timers and timeouts that wait. */
export function runningTimers(): number {
    return running.reduce((n, t) => n + (t ? 1 : 0), 0);
}

/**
 * Fires once for each full period that has passed, at most three times a call: a period shorter than a frame keeps its
 * pace, and a long pause causes no burst. Starting a finished timer begins a new run.
 */
export class Timer extends EventDispatcher {
    static readonly TICK = 'timer';
    static readonly COMPLETE = 'timerComplete';

    began = 0;
    private passed = 0;
    private on = false;
    private count = 0;

    /** @param repeatCount how often it fires; 0 is without end */
    constructor(
        public delay: number,
        public repeatCount = 0,
    ) {
        super();
    }

    get currentCount(): number {
        return this.count;
    }

    get running(): boolean {
        return this.on;
    }

    start(): void {
        if (this.on) return;
        if (this.repeatCount && this.count >= this.repeatCount) this.count = 0;
        this.on = true;
        this.passed = 0;
        join(this);
    }

    stop(): void {
        if (!this.on) return;
        this.on = false;
        leave(this);
    }

    reset(): void {
        this.stop();
        this.count = 0;
    }

    _advance(dt: number): void {
        const delay = Math.max(1, this.delay);
        this.passed += dt;
        let times = Math.floor(this.passed / delay);
        this.passed -= times * delay;
        for (times = Math.min(3, times); times > 0 && this.on; times--) {
            this.count++;
            const last = this.repeatCount > 0 && this.count >= this.repeatCount;
            if (last) this.stop();
            this.dispatchEventWith(Timer.TICK);
            if (last) {
                this.dispatchEventWith(Timer.COMPLETE);
                return;
            }
        }
    }
}

const timeouts = new Map<number, Timeout>();
let timeoutCount = 0;

class Timeout {
    began = 0;

    constructor(
        readonly id: number,
        private call: (...args: any[]) => void,
        readonly context: unknown,
        private left: number,
        private args: unknown[],
    ) {}

    _advance(dt: number): void {
        this.left -= dt;
        if (this.left > 0) return;
        clearTimeout(this.id);
        this.call.apply(this.context, this.args);
    }
}

/** Calls a function once after a time of the engine's clock; returns the number that cancels it. */
export function setTimeout(call: (...args: any[]) => void, context: unknown, delay: number, ...args: unknown[]): number {
    const t = new Timeout(++timeoutCount, call, context, delay, args);
    timeouts.set(t.id, t);
    join(t);
    return t.id;
}

/** Cancels those whose context fits. */
export function clearTimeoutsOf(fits: (context: unknown) => boolean): void {
    for (const [id, { context }] of [...timeouts]) if (fits(context)) clearTimeout(id);
}

export function clearTimeout(id: number): void {
    const t = timeouts.get(id);
    if (!t) return;
    timeouts.delete(id);
    leave(t);
}
