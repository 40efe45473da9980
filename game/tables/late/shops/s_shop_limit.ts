/*
 * Decides whether the player may buy goods, from one row of limits for each goods id. buyLimit
 * chooses a test by limitType and feeds it limit1; the card's rank is judged apart in GetLimitLev,
 * so a caller that needs both must ask both. Goods without a row pass both.
 */
import { Ins } from '#core';
import { ATTR, CARD_ATTR, KeyTable, MainCommon, ownAttr, RowOf, VQActivityMapMgr, VQCardInfoMgr, VQUserCardInfoMgr } from '#game';

export const GOOD_LIMIT = { none: 0, level: 2, mapReached: 3, mapPassed: 4, mapPassed2: 5, power: 6 };

/** What goods ask of the buyer beside their price. */
export class s_shop_limit_item extends RowOf({ goodsId: 0, cardType: 0, rankLev: 0, limitType: 0, limit1: 0, limit2: 0 }) {}

export class s_shop_limit extends KeyTable(s_shop_limit_item) {
    static get Ins(): s_shop_limit {
        return Ins(s_shop_limit);
    }

    /** The rank that the player's card still lacks, 0 when it suffices. */
    GetLimitLev(goodsId: number): number {
        const limit = this.Query(goodsId);
        if (!limit?.goodsId) return 0;
        const data = VQUserCardInfoMgr.Ins.Query(limit.cardType),
            card = data && VQCardInfoMgr.Ins.GetCardInfoById(data.cardInit);
        // Gives the rank required, not the difference: with rankLev 3, a card of rank 2 and a
        // missing card, taken as rank 0, both give 3.
        return (card?.GetAttr(CARD_ATTR.rank, 0) ?? 0) >= limit.rankLev ? 0 : limit.rankLev;
    }

    /** True when the goods may be bought. */
    buyLimit(goodsId: number): boolean {
        const value = this.GetLimit1(goodsId);
        switch (this.GetLimitType(goodsId)) {
            case GOOD_LIMIT.none:
                return true;
            case GOOD_LIMIT.level:
                return MainCommon.CheckOpen(value);
            case GOOD_LIMIT.mapReached:
                return VQActivityMapMgr.Ins.isFighted(value, false);
            case GOOD_LIMIT.mapPassed:
            case GOOD_LIMIT.mapPassed2:
                return VQActivityMapMgr.Ins.isFighted(value);
            case GOOD_LIMIT.power:
                return value <= ownAttr(ATTR.battlePower);
            default:
                // A type not listed, such as 1, bars the purchase, so a new kind of limit needs
                // its own case.
                return false;
        }
    }

    GetLimitType(goodsId: number): number {
        return this.Query(goodsId)?.limitType ?? 0;
    }

    GetLimit1(goodsId: number): number {
        return this.Query(goodsId)?.limit1 ?? 0;
    }
}
