import { Ins } from '#core';

/** Rewards that were missed and can be had later. @stub events */
export class ActRedoMgr {
    static get Ins(): ActRedoMgr {
        return Ins(ActRedoMgr);
    }

    queryInfo(): void {}
}
