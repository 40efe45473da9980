import { EventDispatcher, Timer, getTimer, type Event, type Listener } from '#engine';

const FLUSH_DT = 30;
const FLUSH_MAX = 500;

/**
 * Events by number. One that carries data reaches its listeners at once; one without data waits for the next flush,
 * however often it is fired until then.
 */
export class EventBus {
    private readonly dispatcher = new EventDispatcher();
    private readonly queue: string[] = [];
    private readonly waiting = new Set<string>();
    private timer: Timer | null = null;

    /** @param batched false delivers events without data at once as well */
    constructor(private readonly batched = true) {}

    addEventListener(id: number | string, callback: (e: Event) => void, context?: unknown, useCapture = false, priority = 0): void {
        this.dispatcher.addEventListener(String(id), callback as Listener, context, useCapture, priority);
    }

    removeEventListener(id: number | string, callback: (e: Event) => void, context?: unknown, useCapture = false): void {
        this.dispatcher.removeEventListener(String(id), callback as Listener, context, useCapture);
    }

    hasEventListener(id: number | string): boolean {
        return this.dispatcher.hasEventListener(String(id));
    }

    /** 0, false and an empty text count as no data. */
    dispatchEvent(id: number | string, data?: unknown): void {
        const type = String(id);
        if (data || !this.batched) {
            this.dispatcher.dispatchEventWith(type, false, data);
            return;
        }
        if (this.waiting.has(type)) return;
        if (!this.timer) {
            this.timer = new Timer(FLUSH_DT);
            this.timer.addEventListener(Timer.TICK, this.OnTimerUpdateCD, this);
            this.timer.start();
        }
        this.waiting.add(type);
        this.queue.push(type);
    }

    /** Delivers what waits, the last fired first; after half a second the rest waits for the next flush. */
    OnTimerUpdateCD(): void {
        const begin = getTimer();
        for (let n = this.queue.length; n > 0 && this.queue.length && getTimer() - begin < FLUSH_MAX; n--) {
            const type = this.queue.pop()!;
            this.waiting.delete(type);
            this.dispatcher.dispatchEventWith(type, false, null);
        }
    }
}
