import { getTimer } from '../time/FrameLoop';

/** Priority of what nobody waits for yet. It starts only while less than two loads run. */
export const LOAD_AHEAD = -3;
const BUSY = 2;
/** A load that took so long says that the line is slow, and for how long that counts. */
const SLOW = { loadMs: 2000, countsMs: 30_000 };
/**
 * A browser opens up to six connections to a host, and asks in the order in which it was told. On a slow line one connection is kept for
 * what has a higher priority than pictures: a window then opens while those of the last one are still loading.
 */
const SPARING = 5;

/** What waits to be loaded: the highest priority first, the newest first within it. */
export class LoadQueue<T> {
    /** Loads under way. The program that starts the loads may reset a count that no longer moves. */
    running = 0;

    private slowAt = -Infinity;
    private lists = new Map<number, T[]>();
    private priorities = new Map<T, number>();

    /** Number of entries that wait. */
    get size(): number {
        return this.priorities.size;
    }

    /** Queues an entry, or moves a waiting one up; never down. */
    add(entry: T, priority: number): void {
        const old = this.priorities.get(entry);
        if (old !== undefined) {
            if (old >= priority) return;
            this.drop(entry, old);
        }
        this.priorities.set(entry, priority);
        const list = this.lists.get(priority);
        if (list) list.push(entry);
        else this.lists.set(priority, [entry]);
    }

    /** A load has ended. */
    end(ms: number): void {
        this.running = Math.max(0, this.running - 1);
        if (ms >= SLOW.loadMs) this.slowAt = getTimer();
    }

    /** Takes out the entry whose turn it is; none while that one should wait. */
    take(): T | undefined {
        if (!this.lists.size) return undefined;
        const priority = Math.max(...this.lists.keys());
        if (this.running >= this.limitFor(priority)) return undefined;
        const entry = this.lists.get(priority)!.at(-1)!;
        this.drop(entry, priority);
        return entry;
    }

    private limitFor(priority: number): number {
        if (priority <= LOAD_AHEAD) return BUSY;
        return priority <= 0 && getTimer() - this.slowAt < SLOW.countsMs ? SPARING : Infinity;
    }

    private drop(entry: T, priority: number): void {
        const list = this.lists.get(priority)!;
        list.splice(list.lastIndexOf(entry), 1);
        if (!list.length) this.lists.delete(priority);
        this.priorities.delete(entry);
    }
}
