import { Ins } from '#core';

/** Battles that pay at certain levels. */
export class BattleLevGetMgr {
    static get Ins(): BattleLevGetMgr {
        return Ins(BattleLevGetMgr);
    }

    onInitData(): void {}
}
