import { Ins } from '#core';

/** What figures say in a battle. */
export class BattleSpeakMgr {
    static get Ins(): BattleSpeakMgr {
        return Ins(BattleSpeakMgr);
    }

    init(): void {}
}
