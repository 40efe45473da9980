import { Ins } from '#core';

/** Opens and closes windows by their number. */
export class UIMgr {
    static get Ins(): UIMgr { return Ins(UIMgr); }

    IsWndVisible(_id: number): boolean {
        return false;
    }

    OpenWindow(_id: number): boolean {
        return false;
    }

    CloseWindow(_id: number): boolean {
        return true;
    }

    /** Spares the windows that stay open whatever happens. */
    CloseAllWindow(): void {
    }
}
