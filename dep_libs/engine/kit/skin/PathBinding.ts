/** Keeps a property equal to what a path such as "data.name" leads to, or to a text with such paths in it. */
export class PathBinding {
    private stops: (() => void)[] = [];
    private root: any = null;
    private watches = false;

    /** @param paths which of the pieces are paths, by their place */
    constructor(
        private readonly target: any,
        private readonly property: string,
        private readonly pieces: readonly unknown[],
        private readonly paths: readonly number[],
        private readonly find: (name: string) => any,
    ) {}

    /** Takes the values of a component, and those that come later while it `watches`; null leaves the property as it is. */
    follow(host: object | null, watches = false): void {
        this.stop();
        this.root = host;
        this.watches = watches;
        if (host) this.update();
    }

    private stop(): void {
        for (const s of this.stops) s();
        this.stops = [];
    }

    private update(): void {
        this.stop();
        const values = this.pieces.map((p, i) => (this.paths.includes(i) ? this.read(String(p).split('.')) : p));
        this.target[this.property] = values.length === 1 ? values[0] : values.map(v => v ?? '').join('');
    }

    private read(path: string[]): any {
        let at: any = path[0] === 'hostComponent' ? this.root : this.find(path[0]!);
        for (const key of path.slice(1)) {
            if (at === null || at === undefined) return undefined;
            if (this.watches && typeof at === 'object') this.stops.push(watch(at, key, this.changed));
            at = at[key];
        }
        return at;
    }

    private readonly changed = () => this.update();
}

const watched = new WeakMap<object, Map<string, Set<() => void>>>();

/** Calls back on each change of a property, until the answered function is called. */
function watch(object: object, key: string, changed: () => void): () => void {
    let keys = watched.get(object);
    if (!keys) watched.set(object, (keys = new Map()));
    let calls = keys.get(key);
    if (!calls) {
        calls = new Set();
        if (!intercept(object, key, calls)) return () => {};
        keys.set(key, calls);
    }
    const all = calls;
    all.add(changed);
    return () => {
        all.delete(changed);
    };
}

/** Puts an accessor in front of the property; false for one that can't be changed. */
function intercept(object: any, key: string, calls: Set<() => void>): boolean {
    let holder = object;
    while (holder && !Object.hasOwn(holder, key)) holder = Object.getPrototypeOf(holder);
    const old = holder && Object.getOwnPropertyDescriptor(holder, key);
    if (holder === object ? !old.configurable : !Object.isExtensible(object)) return false;
    let value = old?.value;
    Object.defineProperty(object, key, {
        configurable: true,
        enumerable: old?.enumerable ?? true,
        get: old?.get ? () => old.get.call(object) : () => value,
        set(v) {
            if (old?.set) old.set.call(object, v);
            else value = v;
            for (const call of [...calls]) call();
        },
    });
    return true;
}
