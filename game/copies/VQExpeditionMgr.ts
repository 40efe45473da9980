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

    /** The life that a card has left. @stub copies */
    GetECInfo(_card: number): { curHP: number; maxHP: number } | undefined {
        return undefined;
    }

    /** @stub copies */
    CheckEnd(): void {}
}
