import { Ins } from '#core';

/** The login's step for battles that pay at certain levels: empty, since there are none. */
export class BattleLevGetMgr {
    static get Ins(): BattleLevGetMgr {
        return Ins(BattleLevGetMgr);
    }

    onInitData(): void {}
}
