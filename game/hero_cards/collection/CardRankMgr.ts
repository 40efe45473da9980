import { Ins } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    expForRanks,
    GM_UP_COST_NUM_PER,
    isMaidKind,
    isRankedLookKind,
    ITEM,
    lastPetRank,
    MAID_HIGH_RANK_COUNT,
    MainCommon,
    MOUNT_HIGH_RANK_COUNT,
    PET_UP_EXP,
    s_item_type,
    s_rank_cost,
    s_rank_cost_attr,
    VQCardInfoMgr,
    VQComAttrMgr,
} from '#game';

/** Whether a card can rank up now, or why not. */
export const RANK_STATE = { noCard: 0, ready: 1, top: 2, noItems: 4, noMoney: 5, lowLevel: 6, lowSoul: 7, earlyDay: 8 } as const;

/** How a mercenary's rank is paid: with the rank's item, or with what that item costs. */
export const RANK_PAY = { item: 1, money: 2 } as const;

export class CardRankMgr {
    static get Ins(): CardRankMgr {
        return Ins(CardRankMgr);
    }

    getNextLev(rank: number): number {
        return rank + 1;
    }

    /** Marks into which a rank of a kind is divided. */
    getHighRankCount(mainType: number): number {
        if (isMaidKind(mainType)) return MAID_HIGH_RANK_COUNT;
        return isRankedLookKind(mainType) ? MOUNT_HIGH_RANK_COUNT : 1;
    }

    getRankState(uid: number, payMode: number = RANK_PAY.item): number {
        const card = VQCardInfoMgr.Ins.GetCardInfoById(uid);
        if (!card) return RANK_STATE.noCard;
        const { mainType, TypeID, rank } = card,
            costs = s_rank_cost.Ins,
            row = costs.Query(mainType, rank),
            isPet = mainType === CARD_KIND.mercenary;
        if (!row || rank >= (isPet ? lastPetRank(TypeID) : costs.GetMaxRank(mainType))) return RANK_STATE.top;
        if (!MainCommon.CheckTeamLev(row.lev_req)) return RANK_STATE.lowLevel;
        if (row.soul_lev_req > card.soulLevel) return RANK_STATE.lowSoul;
        const isFull = row.rank_exp / row.exp <= card.GetAttr(CARD_ATTR.rankSteps);
        if (isFull && !(costs.Query(mainType, rank + 1) && s_rank_cost_attr.Ins.Query(mainType, TypeID, rank + 1))) return RANK_STATE.top;
        // A card that can be reborn waits at a full rank, and leaves it for free.
        if (isFull && costs.CanCTypeReborn(mainType)) return RANK_STATE.ready;
        const holds = (type: number, count: number) => VQComAttrMgr.Ins.QueryAmount(type) >= count,
            item = row.item_type_req;
        if (!isPet) {
            if (!holds(ITEM.money, row.money_req)) return RANK_STATE.noMoney;
            return holds(item, row.item_num_req) ? RANK_STATE.ready : RANK_STATE.noItems;
        }
        const needed = this.QueryNeedCostItemForRankPet(TypeID),
            items = s_item_type.Ins;
        const canPay =
            payMode === RANK_PAY.money
                ? holds(items.getMoneyType(item) ?? 0, (items.getMoneyPrice(item) ?? 0) * needed)
                : holds(item, needed);
        return canPay ? RANK_STATE.ready : RANK_STATE.noItems;
    }

    canLev(uid: number): boolean {
        return this.getRankState(uid) === RANK_STATE.ready;
    }

    QueryNeedExpForRankGM(typeId: number, ranks = 1): number {
        const card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(typeId);
        return card ? expForRanks(card, ranks) : 0;
    }

    /** Money that a god mercenary's next ranks cost. */
    QueryNeedCostItemForRankGM(typeId: number, ranks = 1): number {
        return this.QueryNeedExpForRankGM(typeId, ranks) * GM_UP_COST_NUM_PER;
    }

    /** Experience items that a pet's next ranks cost. */
    QueryNeedCostItemForRankPet(typeId: number, ranks = 1): number {
        return Math.ceil(this.QueryNeedExpForRankGM(typeId, ranks) / PET_UP_EXP);
    }
}
