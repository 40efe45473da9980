import { Ins, type InBuffer } from '#core';

/** The eighth kind of surprise gifts. @stub recharge */
export class SurpriseGiftMgr8 {
    static get Ins(): SurpriseGiftMgr8 {
        return Ins(SurpriseGiftMgr8);
    }

    onSetSurp8GiftInfo(_r: InBuffer): void {}
    onSurp8GetRet(_r: InBuffer): void {}
}
