import { CacheDelete } from '#core';

type Key = number | string;
type Node = { [key: Key]: any };

/**
 * Records in the order of their arrival, found by one field or by a path of several. A record that comes again takes the
 * place of the old one. The list owns its records: those it drops go back to their pool. With a value field it keeps only
 * that field of each record, and owns nothing.
 */
export class KeyValueList<T extends object, E = T> {
    private readonly keys: string[];
    private readonly infos: E[] = [];
    private key2info: Node = {};

    constructor(
        keys: string | string[],
        private readonly valueKey = '',
    ) {
        this.keys = (typeof keys === 'string' ? [keys] : keys).filter(Boolean);
    }

    set(record: T | null | undefined): void {
        if (!record) return;
        const fields = record as Record<string, any>;
        const entry: E = this.valueKey ? fields[this.valueKey] : record;
        const path = this.keys.map(key => fields[key] as Key);
        const last = path.pop();
        if (last === undefined) {
            this.infos.push(entry);
            return;
        }
        let node = this.key2info;
        for (const key of path) node = node[key] ??= {};
        const old = node[last] as E | undefined,
            at = old === undefined ? -1 : this.infos.indexOf(old);
        node[last] = entry;
        if (at < 0) this.infos.push(entry);
        else this.infos[at] = entry;
        if (at >= 0 && old !== entry) this.release(old!);
    }

    /** The entry at a path of key values; for a shorter path the map of what lies below it. */
    get<R = E>(...path: Key[]): R | undefined {
        let node: any = this.key2info;
        for (const key of path) {
            if (node === undefined) return undefined;
            node = node[key];
        }
        return node;
    }

    /** Removes the entry at a path, or all below a shorter one. */
    del(...path: Key[]): void {
        const found = this.get<any>(...path),
            last = path.pop();
        if (found === undefined || last === undefined) return;
        delete this.get<Node>(...path)![last];
        const drop = (it: any, depth: number) => {
            if (depth < this.keys.length) return Object.values(it).forEach(below => drop(below, depth + 1));
            const at = this.infos.indexOf(it);
            if (at >= 0) this.infos.splice(at, 1);
            this.release(it);
        };
        drop(found, path.length + 1);
    }

    /** The list itself, to be read. */
    getAll(): E[] {
        return this.infos;
    }

    reset(): void {
        this.key2info = {};
        this.infos.forEach(it => this.release(it));
        this.infos.length = 0;
    }

    get empty(): boolean {
        return !this.infos.length;
    }

    get length(): number {
        return this.infos.length;
    }

    private release(entry: E): void {
        if (!this.valueKey) CacheDelete(entry as object);
    }
}
