import { Ins } from '#core';

/** Catching pets. @stub pets */
export class PetCatchMgr {
    static get Ins(): PetCatchMgr {
        return Ins(PetCatchMgr);
    }

    // @stub pets
    readonly use_battle_form: boolean = false;
    canGet(): boolean {
        return false;
    }
    canCatch(): boolean {
        return false;
    }
    getItemType(): number {
        return 0;
    }
    initBtlUnitInfo(): void {}
    onGiftInfo(): void {}
    onBtlInfoEnd(): void {}

    /** @stub pets */
    isShowCatch(): boolean {
        return false;
    }

    /** @stub pets */
    isShowGet(): boolean {
        return false;
    }

    /** @stub pets */
    onBtnCatch(): void {}

    /** @stub pets */
    onCatchGet(): void {}
}
