import { Ins } from '#core';

/** The overview of all rankings, and their worship. */
export class RankTotalMgr {
    static get Ins(): RankTotalMgr {
        return Ins(RankTotalMgr);
    }

    /** @stub pvp */
    IsFlagNotGot(): boolean {
        return false;
    }

    /** @stub pvp */
    GetRankTotalArr(): unknown[] {
        return [];
    }
}
