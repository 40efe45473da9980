import { clearTimeout, setTimeout } from '#engine';

/** Long enough to see where it has stopped. */
const REST_MS = 800;

interface Walk {
    /** Slots around, and the one to stop at, from 1. */
    slots: number;
    target: number;
    /** Whole rounds before the last one. */
    laps: number;
    /** Milliseconds on each slot; a function is told how many steps are left. */
    wait: number | ((left: number) => number);
    /** Milliseconds on the last one. */
    rest?: number;
}

/** The light that walks over the slots of a draw and stops at the prize. */
export class SlotLight {
    private timer = 0;
    private done: (() => void) | null = null;

    /** @param light shows it on a slot, from 1; 0 puts it out */
    constructor(private readonly light: (slot: number) => void) {}

    get isPlaying(): boolean {
        return !!this.done;
    }

    /** @param done runs once, at the end of the walk or when it is cut short by `finish` */
    start({ slots, target, laps, wait, rest = REST_MS }: Walk, done: () => void): void {
        this.stop();
        this.done = done;
        const steps = laps * slots + target;
        const step = (n: number) => {
            this.light(((n - 1) % slots) + 1);
            const left = steps - n;
            this.timer = setTimeout(
                () => (left > 0 ? step(n + 1) : this.finish()),
                null,
                left > 0 ? (typeof wait === 'number' ? wait : wait(left)) : rest,
            );
        };
        step(1);
    }

    finish(): void {
        const { done } = this;
        this.stop();
        done?.();
    }

    /** Ends the walk, and nothing follows: for a window that closes. */
    stop(): void {
        clearTimeout(this.timer);
        this.done = null;
        this.light(0);
    }
}
