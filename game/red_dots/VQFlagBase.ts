/*
 * Keeps a dot's listeners and three state bits for VQFlagMgr. Init starts and registers the dot,
 * OnNotifyToUpdate marks it stale, and the manager's poll then calls DoUpdate and UpdateDone,
 * which tells the listeners and clears the mark.
 */
import { VQFlagMgr } from '#game';

const NEEDS_UPDATE = 1;
const STARTED = 2;
const SUSPENDED = 4;
const IS_NEED_UPD_FLAG = NEEDS_UPDATE | STARTED;

interface FlagLsnInfo {
    func: () => void;
    obj: unknown;
}

/** Base of the red dots that keep their own listeners and are polled once a second. New ones extend `FlagBase`. */
export class VQFlagBase {
    Flag = 0;
    private listners: readonly FlagLsnInfo[] = [];

    Init(): boolean {
        this.Flag |= STARTED;
        VQFlagMgr.Ins.RegFlagItem(this);
        this.NotifyAllListneners();
        return true;
    }

    RegToListnen(func: () => void, obj: unknown): void {
        this.UnRegFromListnen(func, obj);
        this.listners = [{ func, obj }, ...this.listners];
    }

    UnRegFromListnen(func: () => void, obj: unknown): void {
        this.listners = this.listners.filter(it => it.func !== func || it.obj !== obj);
    }

    /** The newest first. */
    NotifyAllListneners(): void {
        // Registering replaces the array, so the loop walks the old one, and the check skips
        // listeners removed meanwhile.
        for (const it of this.listners) if (this.listners.includes(it)) it.func.call(it.obj);
    }

    BegToListnen(): void {
        this.Flag &= ~SUSPENDED;
    }

    EndToListnen(): void {
        this.Flag |= SUSPENDED;
    }

    OnNotifyToUpdate(): void {
        this.Flag |= NEEDS_UPDATE;
    }

    IsNeedUpdate(): boolean {
        // Exact equality holds a suspended dot back: 1 | 2 | 4 is 7, not 3.
        return this.Flag === IS_NEED_UPD_FLAG;
    }

    DoUpdate(): void {}

    UpdateDone(): void {
        this.NotifyAllListneners();
        this.Flag &= ~NEEDS_UPDATE;
    }
}
