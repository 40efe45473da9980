import { Ins } from '#core';

/** Windows that exclude each other. No pair needs a rule here: the bar and each hub close their own tabs. */
export class MutexWndMgr {
    static get Ins(): MutexWndMgr {
        return Ins(MutexWndMgr);
    }

    Init(): void {}
}
