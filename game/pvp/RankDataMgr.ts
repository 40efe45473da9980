import { Ins } from '#core';
import type { RankData } from '#game';

/** The rank lists that the server sends, by their rank type or the map that they are of. @stub pvp */
export class RankDataMgr {
    static get Ins(): RankDataMgr {
        return Ins(RankDataMgr);
    }

    /** Says which list the reply that is being read fills. */
    LockRankForMsg(_rankType: number): void {}
    UnLockRankForMsg(): void {}

    /** @param map not 0 for the list of one map */
    CreateRank(_rankType: number, _ownPlace = 0, _ownValue = 0, _map = 0, _total = 0): void {}

    GetRankByMsgLock(): RankData | undefined {
        return undefined;
    }

    /** @stub pvp */
    getRankByType(_rankType: number): RankData | undefined {
        return undefined;
    }
}
