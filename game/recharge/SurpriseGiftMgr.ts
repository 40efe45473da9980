import { Ins } from '#core';

/** Offers that appear by surprise. */
export class SurpriseGiftMgr {
    static get Ins(): SurpriseGiftMgr {
        return Ins(SurpriseGiftMgr);
    }

    init(): void {}
}
