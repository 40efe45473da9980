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
    /** Starts the engine. */
    VQMain(): void;
    showCount(text: string): void;
    /** A file could not be had and is asked for again, or has come at last. */
    showRetry(failed: boolean): void;
    /** Development: the file runs through a script element of its own. */
    LoadScriptDebug?(url: string, digest: string | undefined, done: () => void): void;
}

const SCRIPT = 1,
    MANIFEST = 2,
    ARCHIVE = 3,
    ENGINE_READY = 1000,
    SDK_WAIT = 1001,
    VERSION = 9999;
const WAITING = 0,
    LOADING = 1,
    LOADED = 3,
    FAILED = 4,
    RUNNING = 5,
    DONE = 6;
const RETRY_MS = 1000;

/** Fetches the start's scripts several at a time and runs them strictly in order. */
export class ScriptQueue {
    /** Number of entries that are done: the index of the first one that is not. */
    private curIdx = 0;
    private loadingCache: LoadEntry[] = [];
    /** The archive starts the engine itself. */
    private autoEnterMain = false;
    private ended = false;

    constructor(
        readonly entries: LoadEntry[],
        private host: QueueHost,
        private prefix: string,
        private MAX_THREAD = 4,
    ) {}

    /** One step; answers false once everything is done. */
    tick(): boolean {
        if (this.ended) return false;
        this.loadingCache = this.loadingCache.filter(e => (e.state ?? WAITING) < LOADED);
        for (let i = this.curIdx; i < this.entries.length && this.loadingCache.length < this.MAX_THREAD; i++) this.begin(this.entries[i]);
        for (let i = this.curIdx, n = this.entries.length; i < n; i++) {
            const entry = this.entries[i];
            if (entry.state !== LOADED) break;
            entry.state = RUNNING;
            this.run(entry);
            if ((entry.state as number) !== DONE) break;
        }
        this.host.showCount(`(${this.curIdx}/${this.entries.length})`);
        if (this.curIdx < this.entries.length) return true;
        this.ended = true;
        if (!this.autoEnterMain) this.host.VQMain();
        this.host.showCount('');
        return false;
    }

    // Fetching

    private begin(entry: LoadEntry): void {
        const state = entry.state ?? WAITING;
        if (state !== WAITING && state !== FAILED) return;
        if (entry.lastST && this.host.now() - entry.lastST <= RETRY_MS) return;
        // Marks in the queue have nothing to fetch.
        if (!entry.url) {
            entry.state = LOADED;
            return;
        }
        this.loadingCache.push(entry);
        if (entry.type === SCRIPT && this.host.LoadScriptDebug) {
            entry.state = LOADING;
            this.host.LoadScriptDebug(entry.url, entry.digest, () => (entry.state = LOADED));
        } else this.LoadCommon(entry, entry.url);
    }

    private LoadCommon(entry: LoadEntry, url: string): void {
        if (!/^(\.|http)/.test(url)) url = this.prefix + url;
        // A cache may have kept a copy that was spoiled on its way, so another try has another address.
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

    // Running

    private run(entry: LoadEntry): void {
        switch (entry.type) {
            case SCRIPT:
                return this.ParseScript(entry, entry.content as string);
            case MANIFEST:
                return this.ParseManifest(entry, entry.content as string);
            case ARCHIVE:
                return this.ParseJar(entry, entry.content as Uint8Array);
            case ENGINE_READY:
                return this.onEngineDone(entry);
            case SDK_WAIT:
                return this.DetectAllSDK(entry);
            case VERSION:
                return this.CheckLastVer(entry);
        }
        console.log(`wrong type ${entry.url}`);
        this.doParseDone(entry);
    }

    private ParseScript(entry: LoadEntry, text: string): void {
        if (!entry.realTime) {
            this.doParseDone(entry);
            if (!this.host.LoadScriptDebug) this.host.exec(text);
            return;
        }
        // Without a digest, only its running tells that the version file is whole.
        try {
            this.host.exec(text);
        } catch (e) {
            console.error(e);
            return this.failed(entry);
        }
        this.doParseDone(entry);
    }

    private ParseManifest(entry: LoadEntry, text: string): void {
        this.doParseDone(entry);
        const scripts = (JSON.parse(text) as { game?: (string | LoadEntry)[] }).game ?? [];
        const at = this.entries.indexOf(entry);
        this.entries.splice(at + 1, 0, ...scripts.map(s => (typeof s === 'string' ? { url: s, type: SCRIPT } : { ...s, type: SCRIPT })));
    }

    /** Unpacks and runs the main script; anything that goes wrong fetches the plain script of the same name instead. */
    private ParseJar(entry: LoadEntry, data: Uint8Array): void {
        const onParseJarError = () => {
            entry.url = entry.url!.replace('.jar', '.js');
            entry.type = SCRIPT;
            entry.content = undefined;
            entry.state = WAITING;
            this.autoEnterMain = false;
        };
        this.autoEnterMain = true;
        try {
            this.host.unzip(
                data,
                text => {
                    try {
                        if (!this.passes(entry, text)) throw new Error(`The content of ${entry.url} does not match its digest.`);
                        this.host.exec(text);
                        this.host.VQMain();
                    } catch (e) {
                        console.error(e);
                        return onParseJarError();
                    }
                    this.doParseDone(entry);
                },
                onParseJarError,
            );
        } catch (e) {
            console.error(e);
            onParseJarError();
        }
    }

    private onEngineDone(entry: LoadEntry): void {
        this.doParseDone(entry);
        this.host.engineReady();
    }

    /** The channel's script may take any time. */
    private DetectAllSDK(entry: LoadEntry): void {
        if (!this.host.sdkReady()) {
            entry.state = LOADED;
            return;
        }
        this.doParseDone(entry);
        this.host.sdkPassed();
    }

    private CheckLastVer(entry: LoadEntry): void {
        this.entries.push(...this.host.takeVersion());
        this.doParseDone(entry);
    }

    private doParseDone(entry: LoadEntry): void {
        entry.state = DONE;
        entry.content = undefined;
        this.curIdx++;
    }
}
