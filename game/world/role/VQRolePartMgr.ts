/*
 * Holds back a mount's action until the last picture or data file for it has come, then hands the
 * action to the role. SetMountAct must name the action before GetMountResAsync asks for files;
 * each one that arrives leaves the awaited set, and the one that empties it starts the mount.
 */
import { resources } from '#engine';
import { AnimationFactory, DataAsyncMgr, type IDataAsync } from '#core';
import { ROLE_PART, type LookRecord, type RoleFigure } from '#game';

/** Action sets, by which a dress may have other pictures. */
const ACTION_SET = { onFoot: 0, riding: 1, flying: 2 };

/** Loads the two halves of a mount, which must appear together. */
export class VQRolePartMgr implements IDataAsync {
    private roleOwner: RoleFigure | null = null;
    /** What the mount plays when it has come. */
    private mountAct: string | null = null;
    private readonly awaited = new Set<string>();

    get IsWenHao(): boolean {
        return this.mountAct !== null;
    }

    SetOwner(role: RoleFigure | null): void {
        // Done first, so that no file still on its way calls back for a role that has gone.
        if (!role) this.SetMountAct(null);
        this.roleOwner = role;
    }

    getRolePart(part: number): LookRecord | null {
        return this.roleOwner?.lookInfos[part] ?? null;
    }

    getRolePartAct(mount = this.getRolePart(ROLE_PART.mountFront)): number {
        return !mount ? ACTION_SET.onFoot : mount.isFly ? ACTION_SET.flying : ACTION_SET.riding;
    }

    SetMountAct(action: string | null): void {
        this.mountAct = action;
        for (const key of this.awaited) DataAsyncMgr.Ins.DelCBObj(key, this);
        this.awaited.clear();
    }

    GetMountResAsync(rc: string, mrc: string, action: string): void {
        for (const name of [rc, mrc]) {
            const { json, img } = AnimationFactory.Ins.GetAniKey(name, action);
            // Keys that are unknown or already loaded are not awaited; if none is left, no
            // callback follows.
            for (const key of [json, img]) if (resources.has(key) && !resources.get(key)) this.awaited.add(key);
        }
        // Walks a copy, since OnRCLoadedAsync deletes from the set.
        for (const key of [...this.awaited]) DataAsyncMgr.Ins.GetRes(key, this);
    }

    OnRCLoadedAsync(_data: unknown, key: string): void {
        if (this.awaited.delete(key) && !this.awaited.size && this.mountAct) this.roleOwner?.SetMountAct(this.mountAct, true);
    }
}
