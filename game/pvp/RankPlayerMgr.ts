import { Ins } from '#core';
import { s_card, VQCardInfoMgr } from '#game';

/** Details of other players in rank lists. @stub pvp */
export class RankPlayerMgr {
    static get Ins(): RankPlayerMgr {
        return Ins(RankPlayerMgr);
    }

    /** Whether the rows of a list lead to details, and whether they name the server. */
    readonly isShowBtn = (rankType: number): boolean => [32, 120, 122, 130, 132].includes(rankType);
    readonly isShowGs = (rankType: number): boolean => rankType === 120;

    /** The power of all of the player's cards of a main type. */
    getSelfTotalPower(mainType: number): number {
        return VQCardInfoMgr.Ins.GetDicByCType(mainType).reduce((sum, card) => sum + s_card.Ins.GetBattlePower(card), 0);
    }
}
