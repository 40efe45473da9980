import { Ins, type InBuffer } from '#core';

/** Battles of several rounds. */
export class MultiBattleInfoMgr {
    static get Ins(): MultiBattleInfoMgr {
        return Ins(MultiBattleInfoMgr);
    }

    IsMulty = false;

    parse(_r: InBuffer): void {}

    /** @stub battle */
    trupType = 0;
}
