import { Ins, type InBuffer } from '#core';

/** Bosses that many players fight, and their attempts. */
export class BossFightMgr {
    static get Ins(): BossFightMgr { return Ins(BossFightMgr); }

    parseBossFightInfos(_r: InBuffer): void {}
}
