/** What an object may offer to the pool of its class. */
export interface Pooled {
    _invqpool?: boolean;
    _onNew?(): void;
    _onDelete?(): void;
}

type Maker<T> = new () => T;

const pools = new Map<unknown, Pooled[]>();

/** Pools of released objects, one for each exact class, last in, first out. */
export class CacheMgr {
    static get Ins(): typeof CacheMgr {
        return CacheMgr;
    }

    /** How many objects lie in all pools. */
    static get pooledCount(): number {
        return [...pools.values()].reduce((sum, pool) => sum + pool.length, 0);
    }

    static New<T extends object>(type: Maker<T>): T {
        const pool = pools.get(type);
        const obj: Pooled = pool?.length ? pool.pop()! : new type();
        obj._invqpool = false;
        obj._onNew?.();
        return obj as T;
    }

    /** Releases an object; one that already lies in its pool stays there once. */
    static Delete(object: object | null | undefined): void {
        const obj = object as Pooled | null | undefined;
        if (!obj || obj._invqpool) return;
        let pool = pools.get(obj.constructor);
        if (!pool) pools.set(obj.constructor, (pool = []));
        obj._invqpool = true;
        obj._onDelete?.();
        pool.push(obj);
    }

    /** Releases every element and empties the list. */
    static Clear(list: (object | null | undefined)[]): void {
        for (let i = 0; i < list.length; i++) CacheMgr.Delete(list[i]);
        list.length = 0;
    }

    /** Releases every value and removes its key. */
    static ClearObj(map: Record<string | number, any>): void {
        for (const key of Object.keys(map)) {
            CacheMgr.Delete(map[key]);
            delete map[key];
        }
    }
}

export const CacheNew = CacheMgr.New;
export const CacheDelete = CacheMgr.Delete;
export const CacheClear = CacheMgr.Clear;
export const CacheClearObj = CacheMgr.ClearObj;
