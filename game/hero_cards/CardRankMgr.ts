import { Ins } from '#core';
import { MAID_HIGH_RANK_COUNT, MOUNT_HIGH_RANK_COUNT } from '#game';

/** The ranks of cards. */
export class CardRankMgr {
    static get Ins(): CardRankMgr {
        return Ins(CardRankMgr);
    }

    /** Marks into which a rank of a kind is divided. */
    getHighRankCount(mainType: number): number {
        if ((mainType >= 4 && mainType <= 7) || (mainType >= 10 && mainType <= 13)) return MOUNT_HIGH_RANK_COUNT;
        return mainType >= 15 && mainType <= 18 ? MAID_HIGH_RANK_COUNT : 1;
    }
}
