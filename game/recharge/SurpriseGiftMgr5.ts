import { Ins } from '#core';

/** Offers for time spent in the game. @stub recharge */
export class SurpriseGiftMgr5 {
    static get Ins(): SurpriseGiftMgr5 {
        return Ins(SurpriseGiftMgr5);
    }

    init(): void {}

    /** @stub recharge */
    readonly curOffer: { left: number; entry?: string } | null = null;

    /** @stub recharge */
    showEntry(): boolean {
        return false;
    }
}
