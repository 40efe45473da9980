import { Ins } from '#core';

/** Those who have asked to marry the player. */
export class MarriageApplyMgr {
    static get Ins(): MarriageApplyMgr {
        return Ins(MarriageApplyMgr);
    }

    /** @stub social */
    isShow(): boolean {
        return false;
    }
}
