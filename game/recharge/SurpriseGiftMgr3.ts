import { Ins } from '#core';

/** Surprise gifts that are paid with items. @stub recharge */
export class SurpriseGiftMgr3 {
    static get Ins(): SurpriseGiftMgr3 {
        return Ins(SurpriseGiftMgr3);
    }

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
