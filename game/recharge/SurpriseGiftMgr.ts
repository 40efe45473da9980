import { Ins } from '#core';

/** Offers that appear by surprise. @stub recharge */
export class SurpriseGiftMgr {
    static get Ins(): SurpriseGiftMgr {
        return Ins(SurpriseGiftMgr);
    }

    init(): void {}
}
