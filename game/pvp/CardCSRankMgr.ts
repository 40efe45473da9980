import { Ins } from '#core';

/** Card rankings across servers. @stub pvp */
export class CardCSRankMgr {
    static get Ins(): CardCSRankMgr {
        return Ins(CardCSRankMgr);
    }

    queryAllRankInfo(_godMercenaries = false): void {}

    /** The uids of the cards at the top, in order. @stub pvp */
    getRankIdCards(_godMercenaries: boolean): readonly number[] {
        return [];
    }
}
