import { Ins, type InBuffer } from '#core';

/** The sixth kind of surprise gifts. @stub recharge */
export class SurpriseGiftMgr6 {
    static get Ins(): SurpriseGiftMgr6 {
        return Ins(SurpriseGiftMgr6);
    }

    setGiftList(_r: InBuffer): void {}
    updateGift(_r: InBuffer): void {}
    setGiftAwardRet(_r: InBuffer): void {}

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
