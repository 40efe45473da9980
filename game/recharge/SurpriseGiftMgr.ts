import { Ins } from '#core';

/** Offers that appear by surprise. @stub recharge */
export class SurpriseGiftMgr {
    static get Ins(): SurpriseGiftMgr {
        return Ins(SurpriseGiftMgr);
    }

    init(): void {}

    canShow(): boolean {
        return false;
    }

    canGet(): boolean {
        return false;
    }

    queryLeftTime(): number {
        return 0;
    }
}
