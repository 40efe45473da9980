import { Ins } from '#core';

/** Catching pets. @stub pets */
export class PetCatchMgr {
    static get Ins(): PetCatchMgr {
        return Ins(PetCatchMgr);
    }

    onBtlInfoEnd(): void {}
}
