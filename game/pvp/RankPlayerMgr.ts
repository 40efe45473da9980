import { Ins } from '#core';

/** Details of other players in rank lists. */
export class RankPlayerMgr {
    static get Ins(): RankPlayerMgr {
        return Ins(RankPlayerMgr);
    }

    /** Whether the rows of a list lead to details, and whether they name the server. */
    readonly isShowBtn = (rankType: number): boolean => [32, 120, 122, 130, 132].includes(rankType);
    readonly isShowGs = (rankType: number): boolean => rankType === 120;
}
