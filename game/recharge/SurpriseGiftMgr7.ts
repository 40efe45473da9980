import { Ins, type InBuffer } from '#core';

/** The seventh kind of surprise gifts. @stub recharge */
export class SurpriseGiftMgr7 {
    static get Ins(): SurpriseGiftMgr7 {
        return Ins(SurpriseGiftMgr7);
    }

    onSurpriseGift7CurGiftInfo(_r: InBuffer): void {}
    onSurpriseGift7GetRet(_r: InBuffer): void {}

    readonly curOffer: { left: number; entry?: string } | null = null;

    showEntry(): boolean {
        return false;
    }
}
