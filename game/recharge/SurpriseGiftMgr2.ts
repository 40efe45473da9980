import { Ins } from '#core';

/** A line of surprise gifts. */
export class SurpriseGiftMgr2 {
    static get Ins(): SurpriseGiftMgr2 {
        return Ins(SurpriseGiftMgr2);
    }

    /** @stub recharge */
    readonly curOffer: { left: number; entry?: string } | null = null;

    /** @stub recharge */
    showEntry(): boolean {
        return false;
    }
}
