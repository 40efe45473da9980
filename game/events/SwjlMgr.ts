import { Ins, type InBuffer } from '#core';

/** The event of merged servers. */
export class SwjlMgr {
    static get Ins(): SwjlMgr {
        return Ins(SwjlMgr);
    }

    parseMergeSwjlGetFlagRet(_r: InBuffer): void {}
    parseMergeSwjlBuyLoginRet(_r: InBuffer): void {}

    /** @stub events */
    getCurActs(): number[] {
        return [];
    }
}
