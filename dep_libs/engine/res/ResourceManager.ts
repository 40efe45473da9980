import { guard, reportOnce } from '../base/report';
import { EventDispatcher } from '../events/EventDispatcher';
import { getTimer } from '../time/FrameLoop';
import { clearTimeout, setTimeout } from '../time/Timer';
import { loadFile } from './files';
import { spoiled } from './HttpRequest';
import { LoadQueue } from './LoadQueue';
import { ResourceError } from './ResourceError';
import { ResourceEvent } from './ResourceEvent';
import {
    typeOfFile,
    type ResourceConfig,
    type ResourceHost,
    type ResourceItem,
    type ResourceProcessor,
    type VersionController,
} from './ResourceItem';
import { standardProcessors } from './standardProcessors';

/** One load and everyone who waits for it. */
interface Load {
    item: ResourceItem;
    priority: number;
    failures: number;
    state: 'queued' | 'loading' | 'pausing';
    pause?: Pause;
    done: Promise<Answer>;
    answer: (answer: Answer) => void;
}

/** The loaded value, or null when it could not be had. */
type Answer = { value: any } | null;

/** Before the next try. */
interface Pause {
    since: number;
    ms: number;
    timer: number;
    end: () => void;
}

/** A file that the server does not have is tried this often, and then not for a minute. */
const ABSENT = { tries: 3, ms: 60_000 };
const FIRST_PAUSE_MS = 500;
/** Fights ask for their effects all the time, so a file that has failed often isn't tried sooner, whoever wants it. */
const ASKED_PAUSE_MS = 2000;
/**
 * After so many failures in a row a file that comes tells that the line is back. It may only be the browser's own copy, so
 * this counts once in a while.
 */
const LINE_IS_BACK = { failures: 3, everyMs: 10_000 };

/** A screen asks for its files in waves: skins, then their pictures. So many looks in a row must find nothing loading. */
const QUIET = { looks: 5, everyMs: 100, atMostLooks: 80 };

const listOf = (keys: string[] | string | undefined): string[] =>
    typeof keys === 'string'
        ? keys
              .split(',')
              .map(k => k.trim())
              .filter(Boolean)
        : (keys ?? []);

/**
 * Resources by name, single or in groups, from merged configurations. A key is loaded once at a time, every asker gets
 * exactly one answer, and always later, never inside the call. Sends the events of `ResourceEvent`.
 */
export class ResourceManager extends EventDispatcher {
    /** Loads that wait. With `setMaxThreads(0)` the program starts them itself, by `startNext`. */
    readonly queue = new LoadQueue<Load>();
    /** How often a load is tried again. Only the server's word that there is no such file ends it sooner. */
    maxRetryTimes = 3;
    /** The program can't go on without what it loads now: also a file that the server lacks is tried again as often. */
    isPatient = false;
    versionController: VersionController | null = null;

    private threads = 4;
    private items = new Map<string, ResourceItem>();
    /** From the name of a part to "file#part". */
    private aliases = new Map<string, string>();
    private groups = new Map<string, Set<string>>();
    /** Items that were only asked for by address. */
    private unnamed = new Set<string>();
    private processors = new Map<string, ResourceProcessor>();

    private values = new Map<string, any>();
    private loads = new Map<string, Load>();
    /** Files that the server lacked, and until when that counts. */
    private missing = new Map<string, number>();
    private pauses = new Set<Pause>();
    private failuresInRow = 0;
    private wokenAt = -Infinity;
    private groupLoads = new Map<string, Promise<boolean>>();
    private requested = new Set<string>();
    private pumping = false;
    private loadsBegun = 0;
    private quiet: Promise<void> | null = null;

    private readonly host: ResourceHost = {
        read: (item: ResourceItem, as: 'text' | 'json' | 'bin') => this.read(this.addressOf(item), as),
        load: async (item: ResourceItem) => this.processorOf(item).onLoadStart(this.host, item),
        addressOf: (item: ResourceItem, url?: string) => this.addressOf(item, url),
        get: (item: ResourceItem) => this.values.get(item.name) ?? null,
    } as ResourceHost;

    // Configuration

    /** Loads a configuration file and merges it. The folder of the file is the root of its items unless another is given. */
    async loadConfig(url: string, root = url.slice(0, url.lastIndexOf('/') + 1)): Promise<boolean> {
        for (let failures = 1; ; failures++) {
            let address = url;
            try {
                await this.versionController?.init();
                address = this.versionController?.getVirtualUrl(url) ?? url;
                const config = await this.read(address, 'json');
                this.addConfig(config, root);
                this.tell(ResourceEvent.CONFIG_COMPLETE);
                return true;
            } catch (e) {
                spoiled.add(address);
                if (failures >= this.triesFor(isAbsent(e))) {
                    reportOnce(`Resource configuration ${url}: ${messageOf(e)}`);
                    this.tell(ResourceEvent.CONFIG_LOAD_ERROR);
                    return false;
                }
                this.tell(ResourceEvent.ITEM_RETRY);
                await this.pause(failures);
            }
        }
    }

    /** Merges a configuration; of two items with one name the later one counts. */
    addConfig(config: ResourceConfig, root = ''): void {
        for (const { type, folder, file, ending, names } of config.folders ?? [])
            for (const name of listOf(names)) this.addResource({ name: name + ending, type, url: folder + name + file, root });
        for (const item of config.resources ?? []) this.addResource({ ...item, subkeys: listOf(item.subkeys), root });
        for (const group of config.groups ?? []) {
            const keys = this.groups.get(group.name) ?? new Set();
            for (const key of listOf(group.keys)) keys.add(key);
            this.groups.set(group.name, keys);
        }
    }

    addResource(item: Omit<ResourceItem, 'root'> & { root?: string }): void {
        const it: ResourceItem = { ...item, root: item.root ?? '' };
        this.items.set(it.name, it);
        this.missing.delete(it.name);
        for (const part of it.subkeys ?? []) this.aliases.set(part, `${it.name}#${part}`);
    }

    /** False, and nothing changes, when there is a group of that name. */
    createGroup(name: string, keys: string[]): boolean {
        if (this.groups.has(name)) return false;
        this.groups.set(name, new Set(keys));
        return true;
    }

    setProcessor(type: string, processor: ResourceProcessor): void {
        this.processors.set(type, processor);
    }

    hasProcessor(type: string): boolean {
        return this.processors.has(type) || type in standardProcessors;
    }

    /** Number of loads that run side by side. The program may replace this operation. */
    setMaxThreads(count: number): void {
        this.threads = count;
        this.pump();
    }

    // By key

    /** Whether the configuration knows the key, as a resource or as a part of one. */
    has(key: string): boolean {
        return this.items.has(key) || this.aliases.has(key);
    }

    /** The resource that holds a key: the one of that name, or the one that has it as a part. */
    getItem(key: string): ResourceItem | null {
        return this.items.get(key) ?? this.items.get(this.aliasOf(key).split('#')[0]!) ?? null;
    }

    /** "file#part" for the name of a part, else nothing. */
    aliasOf(key: string): string {
        return this.aliases.get(key) ?? '';
    }

    /** Address under which a file of an item is published. */
    addressOf(item: ResourceItem, url = item.url): string {
        const path = item.root + url;
        return this.versionController?.getVirtualUrl(path) ?? path;
    }

    /** The loaded value of a key or address; null when it is not there. */
    get(key: string): any {
        const item = this.items.get(key);
        if (item) return this.values.get(item.name) ?? null;
        const owner = this.getItem(key);
        return owner && this.values.has(owner.name) ? this.partOf(owner, key) : null;
    }

    isLoaded(key: string): boolean {
        return this.values.has(this.getItem(key)?.name ?? '');
    }

    /** The server had no such file a moment ago; asking for it again gives null without a request. */
    private isMissing(key: string): boolean {
        return (this.missing.get(this.getItem(key)?.name ?? key) ?? 0) > getTimer();
    }

    /** It isn't there yet, and the server hasn't just said that it lacks it. */
    mayCome(key: string): boolean {
        return this.has(key) && !this.isLoaded(key) && !this.isMissing(key);
    }

    /** Lets the next request ask the server again for a file that it lacked. */
    forgetMissing(key: string): void {
        this.missing.delete(this.getItem(key)?.name ?? key);
    }

    /** The value of a key, loaded when it is not there yet; null when it cannot be had. */
    async load(key: string, priority = 0): Promise<any> {
        const item = this.getItem(key);
        if (!item) {
            reportOnce(`No resource is named "${key}"`);
            return null;
        }
        const answer = await this.request(item, priority);
        if (!answer) return null;
        return item.name === key ? answer.value : this.partOf(item, key);
    }

    /** The same for a file that no configuration names; its address is its key from then on. */
    loadByUrl(url: string, type = '', priority = 0): Promise<any> {
        if (!this.items.has(url)) {
            this.unnamed.add(url);
            this.addResource({ name: url, url, type: type || typeOfFile(url) });
        }
        return this.load(url, priority);
    }

    /** Frees a loaded resource. Without force one that a loaded group refers to stays. */
    destroy(key: string, force = false): boolean {
        const item = this.items.get(key);
        if (!item || !this.values.has(key)) return false;
        if (!force) for (const name of this.requested) if (this.groups.get(name)?.has(key)) return false;
        guard(() => this.processorOf(item).onRemoveStart(this.host, item));
        this.values.delete(key);
        if (this.unnamed.delete(key)) this.items.delete(key);
        return true;
    }

    // By group

    getGroup(name: string): ResourceItem[] {
        return [...new Set([...(this.groups.get(name) ?? [])].map(key => this.getItem(key)).filter(item => item !== null))];
    }

    hasGroup(name: string): boolean {
        return this.groups.has(name);
    }

    isGroupLoaded(name: string): boolean {
        return this.groups.has(name) && this.getGroup(name).every(item => this.values.has(item.name));
    }

    /** Whether the group was asked for and not destroyed since. */
    isGroupRequested(name: string): boolean {
        return this.requested.has(name);
    }

    /** Loads all members; true when none failed. */
    loadGroup(name: string, priority = 0): Promise<boolean> {
        const items = this.getGroup(name),
            running = this.groupLoads.get(name);
        if (running) {
            for (const item of items) void this.request(item, priority);
            return running;
        }
        const load = this.runGroup(name, items, priority);
        this.groupLoads.set(name, load);
        return load;
    }

    private async runGroup(groupName: string, items: ResourceItem[], priority: number): Promise<boolean> {
        this.requested.add(groupName);
        for (const key of this.groups.get(groupName) ?? [])
            if (!this.has(key)) reportOnce(`Group ${groupName} lists ${key}, which no configuration names`);
        let itemsLoaded = 0;
        const itemsTotal = items.length;
        const results = await Promise.all(
            items.map(async item => {
                const ok = !!(await this.request(item, priority));
                if (ok) this.tell(ResourceEvent.GROUP_PROGRESS, { groupName, itemsLoaded: ++itemsLoaded, itemsTotal });
                return ok;
            }),
        );
        const known = this.groups.has(groupName),
            ok = known && !results.includes(false);
        if (!known) {
            reportOnce(`No resource group is named "${groupName}"`);
            this.requested.delete(groupName);
        }
        this.groupLoads.delete(groupName);
        this.tell(ok ? ResourceEvent.GROUP_COMPLETE : ResourceEvent.GROUP_LOAD_ERROR, { groupName, itemsLoaded, itemsTotal });
        return ok;
    }

    /** Frees the members of a group. Without force those stay that another loaded group refers to. */
    destroyGroup(name: string, force = false): void {
        this.requested.delete(name);
        for (const item of this.getGroup(name)) this.destroy(item.name, force);
    }

    // Loading

    /** Resolves once nothing has loaded for half a second, or after 8 s. What can wait loads then, behind all that is on the screen. */
    whenQuiet(): Promise<void> {
        return (this.quiet ??= new Promise(done => {
            const look = (looks: number, quietLooks: number, begun: number) => {
                if (this.loads.size || begun !== this.loadsBegun) quietLooks = 0;
                if (quietLooks < QUIET.looks && looks < QUIET.atMostLooks) {
                    setTimeout(look, null, QUIET.everyMs, looks + 1, quietLooks + 1, this.loadsBegun);
                    return;
                }
                this.quiet = null;
                done();
            };
            look(0, 0, this.loadsBegun);
        }));
    }

    /** Starts the load whose turn it is; false when none waits. */
    startNext(): boolean {
        const load = this.queue.take();
        if (!load) return false;
        this.queue.running++;
        this.loadsBegun++;
        void this.run(load);
        return true;
    }

    private request(item: ResourceItem, priority: number): Promise<Answer> {
        if (this.values.has(item.name)) return Promise.resolve({ value: this.values.get(item.name) });
        if (this.isMissing(item.name)) return Promise.resolve(null);
        let load = this.loads.get(item.name);
        if (!load) {
            let answer!: Load['answer'];
            const done = new Promise<Answer>(r => (answer = r));
            this.loads.set(item.name, (load = { item, priority, failures: 0, state: 'queued', done, answer }));
        }
        load.priority = Math.max(load.priority, priority);
        if (load.state === 'queued') {
            this.queue.add(load, priority);
            this.pump();
        }
        if (load.pause) this.shorten(load.pause);
        return load.done;
    }

    /** The line may be back: what pauses is tried again at once. */
    wake(): void {
        for (const pause of this.pauses) this.shorten(pause);
    }

    /** Starts what may start, once all that is asked for in this moment stands in the queue. */
    private pump(): void {
        if (this.pumping || !this.threads) return;
        this.pumping = true;
        queueMicrotask(() => {
            this.pumping = false;
            while (this.queue.running < this.threads && this.startNext());
        });
    }

    private async run(load: Load): Promise<void> {
        const { item } = load,
            began = getTimer();
        load.state = 'loading';
        let answer: Answer = null,
            error: unknown = null;
        try {
            await this.versionController?.nameOf?.(item.root + item.url);
            answer = { value: await this.processorOf(item).onLoadStart(this.host, item) };
        } catch (e) {
            error = e;
            if (e instanceof ResourceError) spoiled.add(e.url);
            else for (const file of [item.url, item.url2]) if (file) spoiled.add(this.addressOf(item, file));
        }
        this.queue.end(getTimer() - began);
        this.pump();
        const isGone = isAbsent(error) || this.isForeign(item);
        if (answer) {
            this.values.set(item.name, answer.value);
            if (this.failuresInRow < LINE_IS_BACK.failures) this.failuresInRow = 0;
            else if (getTimer() - this.wokenAt >= LINE_IS_BACK.everyMs) {
                this.failuresInRow = 0;
                this.wokenAt = getTimer();
                this.wake();
            }
        } else if ((this.failuresInRow++, ++load.failures < this.triesFor(isGone))) {
            // A broken file would be tried in silence for hours.
            if (load.failures === ABSENT.tries && !(error instanceof ResourceError))
                reportOnce(`Resource ${item.name}: ${messageOf(error)}`);
            load.state = 'pausing';
            this.tell(ResourceEvent.ITEM_RETRY, { item });
            await this.pause(load.failures, load);
            load.state = 'queued';
            this.queue.add(load, load.priority);
            return this.pump();
        } else {
            if (isGone) this.missing.set(item.name, getTimer() + ABSENT.ms);
            reportOnce(`Resource ${item.name}: ${messageOf(error)}`);
        }
        this.loads.delete(item.name);
        if (!answer) this.tell(ResourceEvent.ITEM_LOAD_ERROR, { item });
        load.answer(answer);
    }

    private triesFor(isGone: boolean): number {
        return this.isPatient || !isGone ? this.maxRetryTimes + 1 : ABSENT.tries;
    }

    /** Pictures of players stand on other hosts, which may refuse them for good. */
    private isForeign({ name, url }: ResourceItem): boolean {
        return this.unnamed.has(name) && /^https?:/.test(url);
    }

    /** Half a second after the first failure, twice as long after each further one, 15 s at most; 2 s while all depends on it. */
    private pause(failures: number, load?: Load): Promise<void> {
        return new Promise(done => {
            const end = () => {
                this.pauses.delete(pause);
                if (load) load.pause = undefined;
                done();
            };
            const ms = Math.min(this.isPatient ? 2000 : 15000, FIRST_PAUSE_MS * 2 ** (failures - 1)),
                pause = { since: getTimer(), ms, timer: setTimeout(end, null, ms), end };
            this.pauses.add(pause);
            if (load) load.pause = pause;
        });
    }

    private shorten(pause: Pause): void {
        clearTimeout(pause.timer);
        pause.timer = setTimeout(pause.end, null, pause.since + Math.min(pause.ms, ASKED_PAUSE_MS) - getTimer());
    }

    private async read(address: string, as: 'text' | 'json' | 'bin'): Promise<any> {
        if (as === 'bin') return loadFile(address, 'bytes');
        const text = await loadFile(address, 'text');
        if (as === 'text') return text;
        try {
            return JSON.parse(text);
        } catch (e) {
            throw new Error(`${address}: ${messageOf(e)}`);
        }
    }

    private processorOf(item: ResourceItem): ResourceProcessor {
        const processor = this.processors.get(item.type) ?? standardProcessors[item.type];
        if (!processor) throw new Error(`nothing loads the type "${item.type}"`);
        return processor;
    }

    private partOf(item: ResourceItem, key: string): any {
        return this.processorOf(item).getData?.(this.host, item, key, this.aliasOf(key).split('#')[1] ?? key) ?? null;
    }

    private tell(type: string, values?: ConstructorParameters<typeof ResourceEvent>[1]): void {
        guard(() => this.dispatchEvent(new ResourceEvent(type, values)));
    }
}

export const resources = new ResourceManager();

const isAbsent = (error: unknown): boolean => error instanceof ResourceError && error.isAbsent;
const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));
