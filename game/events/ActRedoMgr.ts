import { Ins } from '#core';

/** Rewards that were missed and can be had later. */
export class ActRedoMgr {
    static get Ins(): ActRedoMgr {
        return Ins(ActRedoMgr);
    }

    queryInfo(): void {}
}
