import { Ins } from '#core';

/** Catching pets. */
export class PetCatchMgr {
    static get Ins(): PetCatchMgr {
        return Ins(PetCatchMgr);
    }

    onBtlInfoEnd(): void {}
}
