import { Ins } from '#core';

/** A step of each login for battles that pay at certain levels. There are none. */
export class BattleLevGetMgr {
    static get Ins(): BattleLevGetMgr {
        return Ins(BattleLevGetMgr);
    }

    onInitData(): void {}
}
