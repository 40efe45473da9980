import { frameLoop, guard, Timer } from '#engine';
import { Ins } from '#core';

export type FlagKey = number | string;
export type FlagHandler = (id: number) => unknown;

/** Children by key, and the node's own value. Whole-number keys come first, rising, as in any object. */
interface FlagNode {
    [key: string]: FlagNode | number | boolean | undefined;
}

const VALUE = '$$value';
const PASS_MS = 500;
/** After a login nearly all dots are marked, too many for one frame. */
const DOTS_PER_FRAME = 60;

export class FlagHandlerInfo {
    constructor(
        readonly handler: FlagHandler | undefined,
        readonly thisArg: unknown,
    ) {}

    call(id: number): void {
        guard(() => this.handler?.call(this.thisArg, id));
    }
}

/** Holds a tree of values for each red dot. A trigger only marks a dot; twice a second all marked ones are recomputed and their listeners called. */
export class FlagMgr {
    static get Ins(): FlagMgr {
        return Ins(FlagMgr);
    }

    private readonly flagDataMap: FlagNode = {};
    private readonly flagChgMap = new Set<number>();
    private readonly flagUpdateMap = new Map<number, FlagHandlerInfo>();
    private readonly flagUpdateDoneMap = new Map<number, FlagHandlerInfo>();
    /** A list is replaced, never changed, so a pass walks the one that it began with. */
    private readonly flagHandlerMap = new Map<number, readonly FlagHandlerInfo[]>();
    private timerToUpdate?: Timer;

    init(): boolean {
        this.checkTimer();
        return true;
    }

    // Values

    /** The first value that is not 0 at or below these keys, or 0. */
    getFlag(id: number, ...keys: FlagKey[]): number {
        const node = this.nodeAt([id, ...keys]);
        return node ? this.recursiveObj(node) : 0;
    }

    getAllFlag(...ids: number[]): number {
        return ids.reduce((all, id) => all | this.getFlag(id), 0);
    }

    setFlag(id: number, value: number | boolean, ...keys: FlagKey[]): void {
        let node = this.flagDataMap;
        for (const key of [id, ...keys]) node = (node[key] ??= {}) as FlagNode;
        node[VALUE] = value;
    }

    clearFlags(...ids: number[]): void {
        for (const id of ids) this.clear(id);
    }

    /** Removes everything at and below these keys. */
    clear(id: number, ...keys: FlagKey[]): void {
        const path = [id, ...keys];
        delete this.nodeAt(path.slice(0, -1))?.[path.at(-1)!];
    }

    private nodeAt(path: FlagKey[]): FlagNode | undefined {
        let node: FlagNode | undefined = this.flagDataMap;
        for (const key of path) node = node?.[key] as FlagNode | undefined;
        return node;
    }

    private recursiveObj(node: FlagNode): number {
        for (const key in node) {
            const entry = node[key];
            const value = entry && typeof entry === 'object' ? this.recursiveObj(entry) : Number(entry);
            if (value) return value;
        }
        return 0;
    }

    // Recomputing

    bindUpdate(id: number, handler: FlagHandler, receiver: unknown): boolean {
        this.flagUpdateMap.set(id, new FlagHandlerInfo(handler, receiver));
        return true;
    }

    /** Stores a handler that is never called. */
    bindUpdateDone(id: number, handler: FlagHandler, receiver: unknown): boolean {
        this.flagUpdateDoneMap.set(id, new FlagHandlerInfo(handler, receiver));
        return true;
    }

    notifyUpdate(id: number): boolean {
        this.flagChgMap.add(id);
        this.checkTimer();
        return true;
    }

    createUpdateHandler(id: number): () => boolean {
        return () => this.notifyUpdate(id);
    }

    private checkTimer(): void {
        if (!this.timerToUpdate) {
            this.timerToUpdate = new Timer(PASS_MS);
            this.timerToUpdate.addEventListener(Timer.TICK, this.onTimerUpdate, this);
        }
        if (this.flagChgMap.size) this.timerToUpdate.start();
        else this.timerToUpdate.stop();
    }

    private onTimerUpdate(): void {
        frameLoop.spread(this.marked(), DOTS_PER_FRAME, id => this.update(id));
    }

    /** Recomputes all marked dots at once. */
    traverseChgFlags(): void {
        this.marked().forEach(this.update, this);
    }

    private marked(): number[] {
        return [...this.flagChgMap].sort((a, b) => a - b);
    }

    /** The mark goes after the listeners have run, so a dot that marks itself doesn't loop. */
    private update(id: number): void {
        this.flagUpdateMap.get(id)?.call(id);
        for (const listener of this.flagHandlerMap.get(id) ?? []) listener.call(id);
        this.flagChgMap.delete(id);
    }

    // Listeners

    addListener(id: number, handler: FlagHandler, receiver: unknown): boolean {
        this.flagHandlerMap.set(id, [...(this.flagHandlerMap.get(id) ?? []), new FlagHandlerInfo(handler, receiver)]);
        return true;
    }

    addListeners(ids: readonly number[], handler: FlagHandler, receiver: unknown): boolean {
        return ids.every(id => this.addListener(id, handler, receiver));
    }

    removeListener(id: number, handler: FlagHandler, receiver: unknown): boolean {
        this.dropListeners(id, it => it.handler === handler && it.thisArg === receiver);
        return true;
    }

    removeListeners(ids: readonly number[], handler: FlagHandler, receiver: unknown): boolean {
        return ids.every(id => this.removeListener(id, handler, receiver));
    }

    removeAllListeners(receiver: unknown): boolean {
        for (const id of this.flagHandlerMap.keys()) this.dropListeners(id, it => it.thisArg === receiver);
        return true;
    }

    private dropListeners(id: number, goes: (listener: FlagHandlerInfo) => boolean): void {
        const listeners = this.flagHandlerMap.get(id);
        if (listeners?.some(goes))
            this.flagHandlerMap.set(
                id,
                listeners.filter(it => !goes(it)),
            );
    }
}
