import { Ins, type InBuffer } from '#core';

/** The event of merged servers. @stub events */
export class SwjlMgr {
    static get Ins(): SwjlMgr {
        return Ins(SwjlMgr);
    }

    parseMergeSwjlGetFlagRet(_r: InBuffer): void {}
    parseMergeSwjlBuyLoginRet(_r: InBuffer): void {}

    getCurActs(): number[] {
        return [];
    }
}
