import { frameLoop, ResourceEvent, resources } from '#engine';
import { ilog, Ins } from '#core';
import { LOAD_STATE, LoadInfo, vqToRaviLocTargetEvent, type GroupEntry, type LoadCallback } from '#game';

const BACKGROUND = -2;

/** Loads resource groups in sets. A name that stands for several groups is resolved by the alias file. */
export class ResLoadMgr {
    static get Ins(): ResLoadMgr {
        return Ins(ResLoadMgr);
    }
    static readonly INIT_GAME_SHELL = 'init_shell';
    /** Groups that bring further code, in stages. */
    static CODE_SUB_G: string[][] = [];

    private dicData: Record<string, GroupEntry[]> = {};
    private readonly dicLoad = new Map<string, LoadInfo>();
    private readonly loadedGroup = new Set<string>();
    private readonly noPrg = new Set<string>();

    /** Takes the alias file; false when it isn't loaded. */
    Init(name: string, release = true): boolean {
        const aliases = resources.get(name);
        if (!aliases) return false;
        this.dicData = aliases;
        resources.addEventListener(ResourceEvent.GROUP_COMPLETE, this.onGroupComplete, this);
        resources.addEventListener(ResourceEvent.GROUP_LOAD_ERROR, this.onGroupError, this);
        resources.addEventListener(ResourceEvent.GROUP_PROGRESS, this.onGroupProgress, this);
        if (release) resources.destroy(name, true);
        return true;
    }

    /** Defines a set from lists of names, one for each stage. A set that is there stays as it is. */
    MakeDynGroup(tag: string, ...stages: (readonly string[] | null | undefined)[]): boolean {
        if (this.dicLoad.has(tag)) return true;
        const info = new LoadInfo(tag);
        for (const names of stages.reverse()) {
            if (names) info.push(names.flatMap(name => this.dicData[name] ?? [{ g: name, t: true }]));
        }
        this.dicLoad.set(tag, info);
        return true;
    }

    /** Starts a set, or follows one that is under way; false when there is nothing left to load. */
    Load(tag: string, callback: LoadCallback | null = null, context: unknown = null): boolean {
        const info = this.dicLoad.get(tag);
        if (!info || info.loadState === LOAD_STATE.done) return false;
        if (info.loadState === LOAD_STATE.idle && !info.loadNext()) {
            info.loadState = LOAD_STATE.done;
            return false;
        }
        info.callback = callback;
        info.context = context;
        return true;
    }

    /** Groups whose files tell no progress and are not kept: they count as nearly done, and go once they have done their work. */
    addToNoPrg(...groups: string[]): void {
        for (const group of groups) this.noPrg.add(group);
    }

    isNoPrg(group: string): boolean {
        return this.noPrg.has(group);
    }

    isGroupLoaded(group: string): boolean {
        return this.loadedGroup.has(group) || resources.isGroupLoaded(group);
    }

    isResLoaded(tag: string): boolean {
        return this.dicLoad.get(tag)?.loadState === LOAD_STATE.done;
    }

    getGroupProcessVal(tag: string): number {
        return this.dicLoad.get(tag)?.getProcessVal() ?? 0;
    }

    /** Tells every running set how far one of its groups has come. */
    onResLoadChg(group: string, ratio: number, error = false): void {
        for (const info of this.dicLoad.values()) {
            if (info.loadState === LOAD_STATE.loading && info.tracks(group)) info.onGroup(group, ratio, error);
        }
    }

    private onGroupProgress({ groupName, itemsLoaded, itemsTotal }: ResourceEvent): void {
        // The end of the group tells the rest.
        if (itemsLoaded < itemsTotal) this.onResLoadChg(groupName, itemsLoaded / itemsTotal);
    }

    private onGroupComplete({ groupName }: ResourceEvent): void {
        this.loadedGroup.add(groupName);
        if (this.noPrg.has(groupName)) frameLoop.callLater(() => resources.destroyGroup(groupName, true));
        this.onResLoadChg(groupName, 1);
    }

    private onGroupError({ groupName }: ResourceEvent): void {
        vqToRaviLocTargetEvent('on_resource_load_error', `资源加载错误 ${groupName}`);
        ilog.SendError(`res load error: ${groupName}`);
        this.onResLoadChg(groupName, 1, true);
    }
}

/** Loads a group in the background, once. */
export function loadResGroup(group: string): void {
    if (!resources.isGroupRequested(group) && resources.getGroup(group).length) void resources.loadGroup(group, BACKGROUND);
}
