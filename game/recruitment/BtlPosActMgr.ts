import { Ins } from '#core';

/** Battle positions and how they open. */
export class BtlPosActMgr {
    static get Ins(): BtlPosActMgr {
        return Ins(BtlPosActMgr);
    }

    initActInfo(): void {}
}
