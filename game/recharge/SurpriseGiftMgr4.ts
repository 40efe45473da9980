import { Ins } from '#core';

/** A line of surprise gifts. */
export class SurpriseGiftMgr4 {
    static get Ins(): SurpriseGiftMgr4 {
        return Ins(SurpriseGiftMgr4);
    }

    /** @stub recharge */
    readonly curOffer: { left: number; entry?: string } | null = null;

    /** @stub recharge */
    showEntry(): boolean {
        return false;
    }
}
