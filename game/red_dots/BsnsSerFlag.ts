import { Ins } from '#core';

/** Red dots of the announced activities. @stub events */
export class BsnsSerFlag {
    static get Ins(): BsnsSerFlag {
        return Ins(BsnsSerFlag);
    }

    Notify(): void {}
    CheckExt(_shopType: number): void {}
    InitItemEvt(_shopType: number): void {}
}
