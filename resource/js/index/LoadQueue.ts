/** What the queue needs of the page. */
export interface QueueHost {
    now(): number;
    /** Answers false when the host has no way to fetch. */
    fetch(url: string, binary: boolean, done: (body?: any) => void): boolean;
    exec(text: string): void;
    unzip(data: Uint8Array | ArrayBuffer, onText: (text: string) => void, onFail: () => void): void;
    digest(text: string): string;
    sdkReady(): boolean;
    /** Reads the version file's results; answers the entries to append. */
    takeVersion(): LoadEntry[];
    engineReady(): void;
    sdkPassed(): void;
    startEngine(): void;
    showCount(text: string): void;
    /** A file could not be had and is asked for again, or has come at last. */
    showRetry(failed: boolean): void;
    /** Development: the file runs through a script element of its own. */
    loadByTag?(url: string, digest: string | undefined, done: () => void): void;
}

const SCRIPT = 1, MANIFEST = 2, ARCHIVE = 3, ENGINE_READY = 1000, SDK_WAIT = 1001, VERSION = 9999;
const WAITING = 0, LOADING = 1, LOADED = 3, FAILED = 4, RUNNING = 5, DONE = 6;
const RETRY_MS = 1000;

/** Fetches the start's scripts several at a time and runs them strictly in order. */
export class LoadQueue {
    /** Number of entries that are done: the index of the first one that is not. */
    private current = 0;
    private loading: LoadEntry[] = [];
    /** The archive starts the engine itself. */
    private archiveStarts = false;
    private ended = false;

    constructor(readonly entries: LoadEntry[], private host: QueueHost, private prefix: string, private maxThread = 4) {}

    /** One step; answers false once everything is done. */
    tick(): boolean {
        if (this.ended) return false;
        this.loading = this.loading.filter(e => (e.state ?? WAITING) < LOADED);
        for (let i = this.current; i < this.entries.length && this.loading.length < this.maxThread; i++) this.begin(this.entries[i]);
        for (let i = this.current, n = this.entries.length; i < n; i++) {
            const entry = this.entries[i];
            if (entry.state !== LOADED) break;
            entry.state = RUNNING;
            this.run(entry);
            if ((entry.state as number) !== DONE) break;
        }
        this.host.showCount(`(${this.current}/${this.entries.length})`);
        if (this.current < this.entries.length) return true;
        this.ended = true;
        if (!this.archiveStarts) this.host.startEngine();
        this.host.showCount('');
        return false;
    }

    private begin(entry: LoadEntry): void {
        const state = entry.state ?? WAITING;
        if (state !== WAITING && state !== FAILED) return;
        if (entry.lastST && this.host.now() - entry.lastST <= RETRY_MS) return;
        if (entry.type === ENGINE_READY || entry.type === SDK_WAIT || entry.type === VERSION) {
            entry.state = LOADED;
            return;
        }
        if (!entry.url) {
            entry.state = LOADED;
            return;
        }
        this.loading.push(entry);
        if (entry.type === SCRIPT && this.host.loadByTag) {
            entry.state = LOADING;
            this.host.loadByTag(entry.url, entry.digest, () => entry.state = LOADED);
            return;
        }
        let url = /^(\.|http)/.test(entry.url) ? entry.url : this.prefix + entry.url;
        // A copy that was spoiled on its way may have been kept there.
        if (entry.realTime || entry.lastST) url += `?vqst=${Math.floor(this.host.now() / 10000)}`;
        if (this.host.fetch(url, entry.type === ARCHIVE, body => this.arrived(entry, body))) entry.state = LOADING;
    }

    private arrived(entry: LoadEntry, body?: any): void {
        const checked = entry.type === SCRIPT && !entry.realTime;
        if (!body || (checked && !this.passes(entry, body))) return this.failed(entry);
        if (entry.lastST) this.host.showRetry(false);
        entry.content = body;
        entry.state = LOADED;
    }

    private failed(entry: LoadEntry): void {
        entry.state = FAILED;
        entry.lastST = this.host.now();
        this.host.showRetry(true);
    }

    /** Nothing that was fetched runs without the digest that the version file gave for it. */
    private passes(entry: LoadEntry, text: string): boolean {
        return !!entry.digest && this.host.digest(text) === entry.digest;
    }

    private run(entry: LoadEntry): void {
        const content = entry.content;
        switch (entry.type) {
            case SCRIPT:
                if (entry.realTime) {
                    // Without a digest, only its running tells that the version file is whole.
                    try {
                        this.host.exec(content as string);
                    } catch (e) {
                        console.error(e);
                        return this.failed(entry);
                    }
                    return this.done(entry);
                }
                this.done(entry);
                if (!this.host.loadByTag) this.host.exec(content as string);
                break;
            case MANIFEST: {
                this.done(entry);
                const scripts = (JSON.parse(content as string) as { game?: (string | LoadEntry)[] }).game ?? [];
                const at = this.entries.indexOf(entry);
                this.entries.splice(at + 1, 0, ...scripts.map(s => (typeof s === 'string' ? { url: s, type: SCRIPT } : { ...s, type: SCRIPT })));
                break;
            }
            case ARCHIVE:
                this.runArchive(entry);
                break;
            case ENGINE_READY:
                this.done(entry);
                this.host.engineReady();
                break;
            case SDK_WAIT:
                if (this.host.sdkReady()) {
                    this.done(entry);
                    this.host.sdkPassed();
                } else entry.state = LOADED;
                break;
            case VERSION:
                this.entries.push(...this.host.takeVersion());
                this.done(entry);
                break;
            default:
                console.log(`wrong type ${entry.url}`);
                this.done(entry);
        }
    }

    /** Unpacks and runs the main script; anything that goes wrong fetches the plain script of the same name instead. */
    private runArchive(entry: LoadEntry): void {
        const fallBack = () => {
            entry.url = entry.url!.replace('.jar', '.js');
            entry.type = SCRIPT;
            entry.content = undefined;
            entry.state = WAITING;
            this.archiveStarts = false;
        };
        this.archiveStarts = true;
        try {
            this.host.unzip(entry.content as Uint8Array, text => {
                try {
                    if (!this.passes(entry, text)) throw new Error(`The content of ${entry.url} does not match its digest.`);
                    this.host.exec(text);
                    this.host.startEngine();
                } catch (e) {
                    console.error(e);
                    fallBack();
                    return;
                }
                this.done(entry);
            }, fallBack);
        } catch (e) {
            console.error(e);
            fallBack();
        }
    }

    private done(entry: LoadEntry): void {
        entry.state = DONE;
        entry.content = undefined;
        this.current++;
    }
}
