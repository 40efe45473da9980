import { guard } from '../base/report';

type Tick = (time: number) => boolean | void;

interface TickEntry {
    call: Tick;
    context: unknown;
}

/** A long frame passes in so many parts at most. */
const MOST_PARTS = 100;
const started = now();
let clock = () => 1 + Math.floor(now() - started);

function now(): number {
    return performance.now();
}

/** Whole milliseconds since the engine started; begins at 1 and never goes back. */
export function getTimer(): number {
    return clock();
}

/** Tests drive the engine with a clock of their own. */
export function setClock(read: () => number): void {
    clock = read;
}

/**
 * The one loop behind everything that moves. Each frame, in this order: tick callbacks, timers, tweens and clips;
 * "enter frame"; the texture pass; layout and the game's "render"; layout once more; drawing.
 */
export class FrameLoop {
    frameRate = 30;

    /**
     * Called in this order between the tick callbacks and "enter frame", with the milliseconds that have passed: several times in a
     * frame that took as long as several, so that what ends first also ends first then.
     */
    readonly advance: ((dt: number) => void)[] = [];
    enterFrame: () => void = () => {};
    texturePass: (time: number) => void = () => {};
    validate: () => void = () => {};
    render: () => void = () => {};
    draw: () => void = () => {};

    private ticks: TickEntry[] = [];
    private nextFrame: (() => void)[] = [];
    private afterLayout: (() => void)[] = [];
    private onceDrawn: (() => void)[] = [];
    private last = 0;
    /** Milliseconds from the frame before to this one. */
    private span = 0;
    /** When the last frame was done. */
    private rested = Infinity;
    private due = 0;
    private handle = 0;
    private paused = false;
    /** Further parts of a long frame follow before it is drawn. */
    isCatchingUp = false;

    /** Calls a function on every tick with the engine time, ahead of everything else of the frame. */
    startTick(call: Tick, context?: unknown): void {
        if (!this.ticks.some(t => t.call === call && t.context === context)) this.ticks = [...this.ticks, { call, context }];
    }

    stopTick(call: Tick, context?: unknown): void {
        this.ticks = this.ticks.filter(t => t.call !== call || t.context !== context);
    }

    /** Calls a function once, at the beginning of the next frame, or so many later. */
    callLater(call: () => void, frames = 1): void {
        this.nextFrame.push(frames > 1 ? () => this.callLater(call, frames - 1) : call);
    }

    /** Calls a function for each item in order, so many in a frame, from this one on. */
    spread<T>(items: readonly T[], perFrame: number, call: (item: T) => void): void {
        const rest = items.slice(perFrame);
        if (rest.length) this.callLater(() => this.spread(rest, perFrame, call));
        for (const item of items.slice(0, perFrame)) guard(() => call(item));
    }

    /** Calls a function once, when the layout of this frame, or else of the next one, is done: new windows have begun by then. */
    callAfterLayout(call: () => void): void {
        this.afterLayout.push(call);
    }

    /** Calls a function once, when this frame, or else the next one, is drawn: the player sees what has changed so far. */
    callOnceDrawn(call: () => void): void {
        this.onceDrawn.push(call);
    }

    /** Paused: no ticks, timers, tweens or frames; the clock goes on. */
    pause(): void {
        this.paused = true;
    }

    resume(): void {
        if (!this.paused) return;
        this.paused = false;
        this.last = 0;
    }

    /**
     * How much of a frame's time passes for what began at a time. What was running sees all of it, also the minutes that a
     * hidden page was without frames; what has begun since the last frame sees a usual frame at most.
     */
    timeFor(began: number, dt: number): number {
        if (began <= this.rested) return dt;
        return this.isCatchingUp ? 0 : Math.min(this.span, 1000 / this.frameRate);
    }

    /** When something begins to move, for `timeFor`. What a part of a long frame has begun sees all parts that follow. */
    get beginning(): number {
        return this.isCatchingUp ? 0 : getTimer();
    }

    get isPaused(): boolean {
        return this.paused;
    }

    /** Follows the screen's refresh, at the frame rate asked for. */
    start(): void {
        if (this.handle) return;
        const loop = (time: number) => {
            this.handle = requestAnimationFrame(loop);
            const span = 1000 / this.frameRate;
            if (time < this.due - 1) return;
            this.due = Math.max(this.due + span, time + span / 2);
            this.step();
        };
        this.handle = requestAnimationFrame(loop);
    }

    stop(): void {
        cancelAnimationFrame(this.handle);
        this.handle = 0;
    }

    /** One frame, now. */
    step(): void {
        if (this.paused) return;
        const time = getTimer();
        this.span = this.last ? time - this.last : 1000 / this.frameRate;
        this.last = time;
        for (const t of this.ticks) guard(() => t.call.call(t.context, time));
        const later = this.nextFrame;
        if (later.length) {
            this.nextFrame = [];
            for (const call of later) guard(call);
        }
        this.pass(this.span);
        const before = getTimer();
        guard(this.enterFrame);
        guard(() => this.texturePass(before));
        guard(this.validate);
        guard(this.render);
        guard(this.validate);
        for (const call of this.afterLayout.splice(0)) guard(call);
        guard(this.draw);
        this.rested = getTimer();
        for (const call of this.onceDrawn.splice(0)) guard(call);
    }

    /**
     * A frame that is merely late passes in one part. Of one that is too long for all parts the middle goes by at once: what moved when
     * the page was hidden is over by then, and what its return shows has passed in order.
     */
    private pass(dt: number): void {
        // Whole milliseconds: sums of fractions would fall short of an end.
        const usual = Math.floor(1000 / this.frameRate),
            parts = Math.min(MOST_PARTS, Math.floor(dt / usual)) || 1,
            began = getTimer();
        let left = dt;
        for (let n = parts; n > 0; n--) {
            // A phone for which the parts are too much takes the rest at once, or the next frame would be as long.
            if (getTimer() - began > dt / 2) n = 1;
            const part = n > (parts + 1) / 2 ? usual : left - (n - 1) * usual;
            left -= part;
            this.isCatchingUp = n > 1;
            for (const run of this.advance) guard(() => run(part));
        }
    }
}

export const frameLoop = new FrameLoop();
