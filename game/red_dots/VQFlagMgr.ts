import { Ins } from '#core';

/** Starts the red dots and keeps them up to date. */
export class VQFlagMgr {
    static get Ins(): VQFlagMgr {
        return Ins(VQFlagMgr);
    }

    /** Those that need no tables. */
    InitBase(): void {}
    Init(): void {}
}
