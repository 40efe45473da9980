import { Ins } from '#core';

/** Offers for a new version. @stub events */
export class NewVerOpMgr {
    static get Ins(): NewVerOpMgr {
        return Ins(NewVerOpMgr);
    }

    onLoginEnd(): void {}
}
