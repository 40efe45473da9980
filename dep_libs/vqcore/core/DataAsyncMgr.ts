/*
 * Collects listeners by resource key and answers them together. `GetRes` enters a listener and
 * starts a load, and `onAnswer` either plans another try or hands out the result. A key's entry
 * lasts from the first request to the final answer or `OnClearCache`, through the pauses between
 * tries too.
 */
import { clearTimeout, guard, resources, setTimeout } from '#engine';
import { CacheDelete, CacheNew, Ins, RandGet } from '#core';

/** Waits for resources. */
export interface IDataAsync {
    /** Gets the resource, or null when it can't be had. */
    OnRCLoadedAsync(data: any, key: string): void;
}

const MAX_TRIES = 99;
const RETRY_DT = 5000;
const MAX_RETRY_DT = 60000;
const RETRY_PRIORITY = -2;

class DataAsncCBSet {
    hasTryTimes = 0;
    readonly cbs: IDataAsync[] = [];
    /** Pause before the next try; 0 while one is under way. */
    retry = 0;

    _onNew(): void {
        this.hasTryTimes = this.retry = 0;
    }

    _onDelete(): void {
        this.cbs.length = 0;
    }
}

/** Lets objects wait for resources: one load for each key, whoever waits, and patience while it can't be had. */
export class DataAsyncMgr {
    static get Ins(): DataAsyncMgr {
        return Ins(DataAsyncMgr);
    }

    private readonly cbSet = new Map<string, DataAsncCBSet>();

    GetRes(key: string, listener: IDataAsync | null | undefined, priority = 0): void {
        if (!listener) return;
        // An unknown key is answered with null at once, before `GetRes` returns.
        if (!resources.has(key)) return listener.OnRCLoadedAsync(null, key);
        let wait = this.cbSet.get(key);
        if (wait?.cbs.includes(listener)) return;
        const underWay = wait && !wait.retry;
        if (!wait) this.cbSet.set(key, (wait = CacheNew(DataAsncCBSet)));
        wait.cbs.push(listener);
        // Only passes on the priority: the first load's answer serves this listener too. During a
        // pause, a new listener starts the next try at once.
        if (underWay) void resources.load(key, priority);
        else this.load(key, wait, priority);
    }

    DelCBObj(key: string, listener: IDataAsync): void {
        const cbs = this.cbSet.get(key)?.cbs,
            at = cbs?.indexOf(listener) ?? -1;
        // The entry stays even when nobody is left; a failed load then ends without another try.
        if (at >= 0) cbs!.splice(at, 1);
    }

    IsWaitingFor(key: string): boolean {
        return this.cbSet.has(key);
    }

    /** Forgets all who wait. */
    OnClearCache(): void {
        for (const wait of this.cbSet.values()) {
            clearTimeout(wait.retry);
            CacheDelete(wait);
        }
        this.cbSet.clear();
    }

    private load(key: string, wait: DataAsncCBSet, priority: number): void {
        // Timeout numbers begin at 1, so a 0 cancels nothing.
        clearTimeout(wait.retry);
        wait.retry = 0;
        void resources.load(key, priority).then(data => {
            // After `OnClearCache` the key has no entry, and a late answer is dropped.
            if (this.cbSet.get(key) === wait) this.onAnswer(key, wait, data);
        });
    }

    private onAnswer(key: string, wait: DataAsncCBSet, data: any): void {
        // Listeners get null at the 99th failure.
        if (!data && wait.cbs.length && ++wait.hasTryTimes < MAX_TRIES) {
            // The third failure waits 15000 ms, the twelfth and later ones 60000, each plus the
            // random part.
            const pause = Math.min(MAX_RETRY_DT, RETRY_DT * wait.hasTryTimes) + RandGet(2500);
            wait.retry = setTimeout(() => this.load(key, wait, RETRY_PRIORITY), null, pause);
            return;
        }
        // Copied because the release empties `cbs`. The entry goes first, so a listener that asks
        // again from its callback starts a new wait.
        const listeners = wait.cbs.slice();
        this.cbSet.delete(key);
        CacheDelete(wait);
        for (const listener of listeners) guard(() => listener.OnRCLoadedAsync(data, key));
    }
}
