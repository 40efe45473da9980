import { guard } from '../base/report';
import { frameLoop } from '../time/FrameLoop';
import { findEase, type EaseFunction, type EaseName } from './Ease';

export interface TweenOptions {
    /** Begins again at the end, each time with the values that it found at first. */
    loop?: boolean;
    /** Waits for `resume` or `play`. */
    paused?: boolean;
    /** Removes the target's other tweens first; without it they run side by side. */
    override?: boolean;
    /** Called after each change of the target, with the context. */
    onChange?: () => void;
    context?: unknown;
}

type Values = Record<string, any>;

interface Step {
    ms: number;
    readonly begin?: () => void;
    /** `part` of the step's time has passed, 1 at its end. */
    readonly move?: (part: number) => void;
    /** Left out when a position is jumped to. */
    readonly call?: () => void;
}

/** What the frames move. A slot is emptied at once and dropped after the walk. */
let running: (Tween<any> | null)[] = [];
let gaps = false;

/** Every tween that may still move its target, paused ones too. */
const byTarget = new WeakMap<object, Tween<any>[]>();

/**
 * Moves values of any object in steps, one after the other. Start values are read when a step begins; end values are set
 * exactly before the next step. A target's tweens go on until they end or are removed, on the stage or not.
 */
export class Tween<T extends object> {
    private readonly steps: Step[] = [];
    private total = 0;
    private index = 0;
    private passed = 0;
    /** When it began to run, or to go on. */
    private began = 0;
    /** Time that a loop still has to catch up with. */
    private missed = 0;
    private on = false;
    private alive = false;
    /** The target's values from before the first step that changed them. */
    private readonly before: Values = {};

    private constructor(
        private readonly target: T,
        private readonly options: TweenOptions,
    ) {}

    static get<T extends object>(target: T, options: TweenOptions = {}): Tween<T> {
        if (options.override) Tween.removeAll(target);
        const tween = new Tween(target, options);
        tween.join();
        if (!options.paused) tween.resume();
        return tween;
    }

    /** Stops every tween of an object where it is; nothing is called back. */
    static removeAll(target: object | null | undefined): void {
        const list = target && byTarget.get(target);
        if (list) for (const tween of list.slice()) tween.remove();
    }

    /** Moves numbers to new values; other values change at the end. */
    to(props: Partial<T>, ms = 0, ease?: EaseFunction | EaseName | null): this {
        const curve = findEase(ease),
            keys = Object.keys(props),
            ends = keys.map(k => (props as Values)[k]),
            starts: number[] = [];
        const target = this.target as Values;
        return this.add({
            ms,
            begin: () =>
                keys.forEach((k, i) => {
                    this.note(k);
                    starts[i] = typeof ends[i] === 'number' ? target[k] : NaN;
                }),
            move: part => {
                const way = part < 1 ? curve(part) : 1;
                for (let i = 0; i < keys.length; i++) {
                    if (part >= 1) target[keys[i]!] = ends[i];
                    else if (Number.isFinite(starts[i])) target[keys[i]!] = starts[i]! + (ends[i] - starts[i]!) * way;
                }
                this.options.onChange?.call(this.options.context);
            },
        });
    }

    wait(ms: number): this {
        return this.add({ ms });
    }

    set(props: Partial<T>): this {
        return this.to(props);
    }

    call<A extends unknown[]>(fn: (...args: A) => void, context?: unknown, args: A = [] as unknown as A): this {
        return this.add({ ms: 0, call: () => fn.apply(context, args) });
    }

    pause(): this {
        this.leave();
        return this;
    }

    /** Goes on after a pause; an ended or removed tween stays as it is. */
    resume(): this {
        if (!this.on && this.alive) {
            this.on = true;
            this.began = frameLoop.beginning;
            running.push(this);
        }
        return this;
    }

    /** Runs from a position, also after the end or a removal. */
    play(position = 0): this {
        this.join();
        this.setPosition(position);
        return this.resume();
    }

    /** Stops this tween where it is. */
    remove(): void {
        this.leave();
        this.alive = false;
        const list = byTarget.get(this.target);
        if (!list) return;
        const at = list.indexOf(this);
        if (at >= 0) list.splice(at, 1);
        if (!list.length) byTarget.delete(this.target);
    }

    /** Puts the target where it is at that time, counted from the start in ms; functions before it are not called. */
    setPosition(position: number): this {
        this.rewind();
        this.run(this.options.loop && this.total ? position % this.total : position, false);
        return this;
    }

    /** Length of one round in ms. */
    get duration(): number {
        return this.total;
    }

    get isPlaying(): boolean {
        return this.on;
    }

    _advance(dt: number): void {
        dt = frameLoop.timeFor(this.began, dt);
        if (this.options.loop && this.total) {
            // Nothing waits for a loop's end: it moves once a frame, and whole rounds that a long frame has missed change nothing.
            this.missed += dt;
            if (frameLoop.isCatchingUp) return;
            dt = this.missed > this.total ? this.missed % this.total : this.missed;
            this.missed = 0;
        }
        let left = this.run(dt, true);
        while (left >= 0 && this.on) {
            if (!this.options.loop || !this.total) return this.remove();
            this.rewind();
            left = this.run(left, true);
        }
    }

    /** Goes on by a time; returns what is left of it when the last step has ended, else -1. */
    private run(dt: number, calls: boolean): number {
        let left = dt;
        while (this.index < this.steps.length) {
            const step = this.steps[this.index]!;
            if (!this.passed) step.begin?.();
            const missing = step.ms - this.passed;
            if (left < missing) {
                this.passed += left;
                step.move?.(this.passed / step.ms);
                return -1;
            }
            left -= missing;
            this.passed = 0;
            this.index++;
            step.move?.(1);
            if (!calls) continue;
            step.call?.();
            if (!this.on) return -1;
        }
        return left;
    }

    private rewind(): void {
        if (this.index || this.passed) Object.assign(this.target, this.before);
        this.index = this.passed = 0;
    }

    private note(key: string): void {
        if (!Object.hasOwn(this.before, key)) this.before[key] = (this.target as Values)[key];
    }

    private add(step: Step): this {
        step.ms = Math.max(0, step.ms || 0);
        this.steps.push(step);
        this.total += step.ms;
        return this;
    }

    private join(): void {
        if (this.alive) return;
        this.alive = true;
        const list = byTarget.get(this.target);
        if (list) list.push(this);
        else byTarget.set(this.target, [this]);
    }

    private leave(): void {
        if (!this.on) return;
        this.on = false;
        running[running.indexOf(this)] = null;
        gaps = true;
    }
}

/** Number of tweens that move; for checks that nothing is left behind. */
export function runningTweens(): number {
    return running.reduce((n, t) => n + (t ? 1 : 0), 0);
}

function advanceTweens(dt: number): void {
    for (let i = 0, n = running.length; i < n; i++) {
        const tween = running[i];
        if (tween) guard(() => tween._advance(dt));
    }
    if (!gaps) return;
    running = running.filter(t => t);
    gaps = false;
}

// Timers put themselves in front of this when the first one starts.
frameLoop.advance.unshift(advanceTweens);
