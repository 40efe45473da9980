import { resources } from '#engine';
import { ResLoadMgr } from '#game';

/** A group of a set. A tracked one counts for the progress, and the next stage waits for it. */
export interface GroupEntry {
    g: string;
    t: boolean;
}

export type LoadCallback = (progress: number, hasError: boolean) => void;

export enum LOAD_STATE {
    idle,
    loading,
    done,
}

const PRIORITY = -1;

/** Groups that are loaded in stages, one after the other, with one progress for all. */
export class LoadInfo {
    loadState = LOAD_STATE.idle;
    hasError = false;
    callback: LoadCallback | null = null;
    context: unknown = null;
    /** Stages that are still to come, the next one last. */
    private readonly groups: GroupEntry[][] = [];
    /** Progress of each tracked group; -1 for the others. */
    private readonly prgInfos = new Map<string, number>();
    /** Tracked groups of the present stage that are under way. */
    private readonly loadingG = new Set<string>();

    constructor(readonly tag: string) {}

    /** Puts a stage before those that are there. A group enters the set once. */
    push(entries: GroupEntry[]): void {
        const stage = entries.filter(({ g, t }) => {
            if (this.prgInfos.has(g)) return false;
            this.prgInfos.set(g, t ? 0 : -1);
            return true;
        });
        this.groups.push(stage);
    }

    /** Starts the next stage that has something to wait for; false when there is none, or one is under way. */
    loadNext(): boolean {
        if (this.loadingG.size) return false;
        while (!this.loadingG.size && this.groups.length) {
            for (const { g, t } of this.groups.pop()!) {
                if (ResLoadMgr.Ins.isGroupLoaded(g)) {
                    if (t) this.prgInfos.set(g, 1);
                    continue;
                }
                if (t) this.loadingG.add(g);
                console.log(`load group ${g}`);
                void resources.loadGroup(g, PRIORITY);
            }
        }
        if (!this.loadingG.size) return false;
        this.loadState = LOAD_STATE.loading;
        return true;
    }

    tracks(group: string): boolean {
        return (this.prgInfos.get(group) ?? -1) >= 0;
    }

    onGroup(group: string, ratio: number, error: boolean): void {
        this.hasError ||= error;
        this.prgInfos.set(group, ratio);
        if (ratio >= 1 && this.loadingG.delete(group)) this.loadNext();
        this.onInfoUpd();
    }

    /** Mean progress of the tracked groups, from 0 to 1. */
    getProcessVal(): number {
        let sum = 0,
            n = 0;
        for (const [group, progress] of this.prgInfos) {
            if (progress < 0) continue;
            n++;
            sum += ResLoadMgr.Ins.isNoPrg(group) ? Math.max(0.9, progress) : progress;
        }
        return n ? sum / n : 1;
    }

    private onInfoUpd(): void {
        const progress = this.getProcessVal();
        if (progress >= 1) this.loadState = LOAD_STATE.done;
        this.callback?.call(this.context, progress, this.hasError);
    }
}
