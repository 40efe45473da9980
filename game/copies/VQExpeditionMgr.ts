import { Ins } from '#core';

/** The expedition. */
export class VQExpeditionMgr {
    static get Ins(): VQExpeditionMgr {
        return Ins(VQExpeditionMgr);
    }

    /** @stub copies */
    readonly nCurBuff: number = 0;

    /** @stub copies */
    readonly ActiveBattlePos: Record<number, null> = {};

    /** @stub copies */
    onBattleBegun(_accepted: boolean): void {}

    /** @stub copies */
    CheckEnd(): void {}
}
