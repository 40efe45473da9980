import { getTimer } from '#engine';

interface Lock<T> {
    data: T;
    count: number;
    /** Engine time from which on the data may go. */
    deadST: number;
}

/** Counts who uses a kind of data, and lets go of what nobody has used for a while. */
export class Locker<T> {
    private readonly locks = new Map<unknown, Lock<T>>();
    /** Those that nobody uses, the last released at the end. */
    private readonly idle = new Set<Lock<T>>();

    /** @param grace ms after the last unlock @param release frees the data @param idOf what two names of one thing have in common */
    constructor(
        private readonly grace: (data: T) => number,
        private readonly release: (data: T) => void,
        private readonly idOf: (data: T) => unknown = data => data,
    ) {}

    lockFile(data: T): void {
        const id = this.idOf(data),
            lock = this.locks.get(id);
        if (!lock) {
            this.locks.set(id, { data, count: 1, deadST: 0 });
            return;
        }
        lock.count++;
        lock.deadST = 0;
        this.idle.delete(lock);
    }

    unlockFile(data: T, deadST = 0): void {
        const lock = this.locks.get(this.idOf(data));
        if (!lock || !lock.count || --lock.count) return;
        lock.deadST = deadST || getTimer() + this.grace(data);
        this.idle.add(lock);
    }

    /** Frees at most so many of those that were due before a time. */
    doRecycle(now: number, quota: number): void {
        for (const lock of this.idle) {
            if (lock.deadST >= now) continue;
            if (quota-- <= 0) return;
            this.idle.delete(lock);
            this.locks.delete(this.idOf(lock.data));
            this.release(lock.data);
        }
    }
}
