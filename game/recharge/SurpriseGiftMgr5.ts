import { Ins } from '#core';

/** Offers for time spent in the game. @stub recharge */
export class SurpriseGiftMgr5 {
    static get Ins(): SurpriseGiftMgr5 {
        return Ins(SurpriseGiftMgr5);
    }

    init(): void {}
}
