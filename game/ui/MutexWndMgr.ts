import { Ins } from '#core';

/** Windows that exclude each other. @stub ui */
export class MutexWndMgr {
    static get Ins(): MutexWndMgr {
        return Ins(MutexWndMgr);
    }

    Init(): void {}
}
