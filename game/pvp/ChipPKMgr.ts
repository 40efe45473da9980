import { Ins } from '#core';
import type { Gains } from '#game';

/** Fights for chips. @stub pvp */
export class ChipPKMgr {
    static get Ins(): ChipPKMgr {
        return Ins(ChipPKMgr);
    }

    /** @stub pvp */
    addOneKeyAward(_gains: Gains): void {}

    /** @stub pvp */
    isValid(_showTip = false): boolean {
        return false;
    }

    open4Battle(): void {}

    open4RetakeBattle(): void {}
}
