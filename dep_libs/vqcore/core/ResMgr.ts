import { frameLoop, getTimer, resources } from '#engine';
import { AnimationFactory, Ins, Locker, type AniClip } from '#core';

/** What can be locked: data of frame animations, resources by their key, skeletons by their name. */
export enum LOCK_KIND {
    MC,
    RES,
    DB,
}

/** Built data of a frame animation; `ani` keeps it for whoever shows it next. */
export interface AniData {
    ani?: AniClip | null;
}

const CHECK_DT = 500;
const QUOTA = 30;
const MINUTE = 60000;

type Callback = (data: any) => void;

/** Keeps loaded resources for as long as somebody uses them, and for a while after. */
export class ResMgr {
    static get Ins(): ResMgr {
        return Ins(ResMgr);
    }
    /** Time in ms that resources stay after their last use. */
    static RES_RECYCLE_DT = 30000;

    private readonly lockers = [
        new Locker<AniData>(
            () => ResMgr.RES_RECYCLE_DT,
            data => {
                const { ani } = data;
                if (!ani) return;
                this.unlockFile(LOCK_KIND.RES, ani.img, 1);
                ani.cache = null;
                data.ani = null;
            },
        ),
        // A part of a sheet keeps the whole sheet.
        new Locker<string>(
            () => ResMgr.RES_RECYCLE_DT,
            key => resources.destroy(resources.getItem(key)?.name ?? key),
            key => resources.getItem(key)?.name ?? key,
        ),
        new Locker<string>(
            name => (AnimationFactory.Ins.getBCInfo(name)?.p ? 30 : 20) * MINUTE,
            name => AnimationFactory.Ins.removeDB(name),
        ),
    ] as [Locker<AniData>, Locker<string>, Locker<string>];
    private lastCheck = 0;
    private stopped = false;

    constructor() {
        frameLoop.startTick(this.check, this);
    }

    lockFile(kind: LOCK_KIND.MC, data: AniData): void;
    lockFile(kind: LOCK_KIND.RES | LOCK_KIND.DB, name: string): void;
    lockFile(kind: LOCK_KIND, data: any): void {
        if (!this.stopped) this.lockers[kind].lockFile(data as never);
    }

    /** @param deadST engine time from which on it may go, when it is not the usual one */
    unlockFile(kind: LOCK_KIND.MC, data: AniData, deadST?: number): void;
    unlockFile(kind: LOCK_KIND.RES | LOCK_KIND.DB, name: string, deadST?: number): void;
    unlockFile(kind: LOCK_KIND, data: any, deadST?: number): void {
        if (!this.stopped) this.lockers[kind].unlockFile(data as never, deadST);
    }

    /** The loaded resource, locked once; null, without a lock, when it isn't loaded. */
    getRes(key: string): any {
        const data = resources.get(key);
        if (data) this.lockFile(LOCK_KIND.RES, key);
        return data;
    }

    /** Loads a resource, locks it once and hands it over; null when it can't be had. */
    getResAsync(key: string, callback: Callback, context: unknown, priority = 0): void {
        this.handOver(resources.load(key, priority), key, callback, context);
    }

    /** The same for a picture by its address, which is its key from then on. */
    getResByUrl(url: string, callback: Callback, context: unknown, priority = 0): void {
        this.handOver(resources.loadByUrl(url, 'image', priority), url, callback, context);
    }

    /** Frees at once all that nobody uses. */
    forceClear(): void {
        for (const locker of this.lockers) locker.doRecycle(Infinity, 9999);
    }

    /** From now on nothing is locked, and nothing released. */
    stopLock(): void {
        this.stopped = true;
        frameLoop.stopTick(this.check, this);
    }

    private handOver(load: Promise<any>, key: string, callback: Callback, context: unknown): void {
        void load.then(data => {
            if (data) this.lockFile(LOCK_KIND.RES, key);
            callback.call(context, data);
        });
    }

    private check(): void {
        const now = getTimer();
        if (now - this.lastCheck < CHECK_DT) return;
        this.lastCheck = now;
        for (const locker of this.lockers) locker.doRecycle(now, QUOTA);
    }
}
