import { Ins } from '#core';

/** Card rankings across servers. */
export class CardCSRankMgr {
    static get Ins(): CardCSRankMgr {
        return Ins(CardCSRankMgr);
    }

    queryAllRankInfo(_godMercenaries = false): void {}
}
