import { Ins } from '#core';

/** Packages that cost nothing. @stub recharge */
export class VQFreeBuyMgr {
    static get Ins(): VQFreeBuyMgr {
        return Ins(VQFreeBuyMgr);
    }

    isShow(_kind: number): boolean {
        return false;
    }
}
