/*
 * Works out what training items give to cards, as attributes and as battle power. A total is
 * reached in two ways: a use count is spread over the cost tiers of a card kind, or an owned
 * card's activation record supplies the item and its count. Both end in an item and a number of
 * times, by which the row's methods multiply its attributes.
 */
import { Ins } from '#core';
import {
    _SD,
    attrColumns,
    attrPairs,
    attrsPower,
    canTrainCardTake,
    cellsFrom,
    ConcatObj,
    keyTable,
    RowOf,
    s_card,
    s_train_card_cost,
    s_train_card_cost_item,
    TrainCardDrugMgr,
    valuesOf,
    VQCardInfoMgr,
    type AttrObj,
} from '#game';

export const TRAIN_CARD_DRUG_ATTR_MAX_NUM = 4;

/**
 * Makes a new object per call, so totals don't share one. Types 1 to 3 are present even when
 * nothing was used.
 */
const none = (): AttrObj => ({ 1: 0, 2: 0, 3: 0 });

/** What one use of a training item gives. */
export class s_train_card_attr_item extends RowOf({ cost_type: 0, ...attrColumns(4), item_desc: _SD(9, '') }) {
    /**
     * Counts from 1, so 1 reads the first type; 0 or 5 gives 0.
     */
    getDrugAttrType(i: number): number {
        return cellsFrom(this, 'attr_type1', TRAIN_CARD_DRUG_ATTR_MAX_NUM, 2)[i - 1] ?? 0;
    }

    getDrugAttrVal(i: number): number {
        return cellsFrom(this, 'attr_val1', TRAIN_CARD_DRUG_ATTR_MAX_NUM, 2)[i - 1] ?? 0;
    }

    get power(): number {
        return attrsPower(attrPairs(this, 'attr_type1', TRAIN_CARD_DRUG_ATTR_MAX_NUM));
    }

    getPower(times: number): number {
        return times > 0 ? this.power * times : 0;
    }

    getAttrObj(times: number): AttrObj {
        if (times <= 0) return none();
        const attrs: Record<number, number> = {};
        // A type that fills two pairs is added up: values 10 and 5, used twice, give 30.
        for (const [type, value] of attrPairs(this, 'attr_type1', TRAIN_CARD_DRUG_ATTR_MAX_NUM))
            attrs[type] = (attrs[type] ?? 0) + value * times;
        return attrs;
    }
}

export class s_train_card_attr extends keyTable(s_train_card_attr_item) {
    static get Ins(): s_train_card_attr {
        return Ins(s_train_card_attr);
    }

    getTotalDrugPower(mainType: number, rank: number, count: number): number {
        return this.uses(mainType, rank, count).reduce((sum, { item, times }) => sum + item.getPower(times), 0);
    }

    getTotalDrugAttrObj(mainType: number, rank: number, count: number): AttrObj {
        return this.uses(mainType, rank, count).reduce((attrs, { item, times }) => ConcatObj(item.getAttrObj(times), attrs)!, none());
    }

    /** Power of the items that an owned card has been activated with. */
    getTotalActivatePower(cardUid: number): number {
        const use = this.activation(cardUid);
        return use ? use.item.getPower(use.times) : 0;
    }

    getTotalActivateAttrObj(cardUid: number): AttrObj {
        const use = this.activation(cardUid);
        return use && use.times > 0 ? ConcatObj(use.item.getAttrObj(use.times), none())! : none();
    }

    /** How often each training item was used, when the uses fill the open tiers one after another. */
    private uses(mainType: number, rank: number, count: number): { item: s_train_card_attr_item; times: number }[] {
        const uses: { item: s_train_card_attr_item; times: number }[] = [];
        // The max_count of the last tier counted, as tiers hold running totals. With 25 uses and
        // tiers up to 10 and 30, the first takes 10 and the second 25 - 10 = 15, both then
        // multiplied by their cost_num.
        let before = 0;
        for (const row of count > 0 ? valuesOf(s_train_card_cost.Ins.getDrugCostDicInfo(mainType)) : []) {
            const tier = s_train_card_cost.Ins.GetItem(row, s_train_card_cost_item)!;
            // A tier that the rank hasn't opened is passed over without ending the walk or moving
            // `before`.
            if (tier.rank_lev > rank) continue;
            const item = this.query(tier.cost_type);
            if (item) {
                uses.push({ item, times: (Math.min(count, tier.max_count) - before) * tier.cost_num });
                before = tier.max_count;
            }
            // The uses end in this tier. Going on would give later tiers negative times: 5 uses
            // with `before` at 10 make -5.
            if (count <= tier.max_count) break;
        }
        return uses;
    }

    private activation(cardUid: number): { item: s_train_card_attr_item; times: number } | undefined {
        const card = VQCardInfoMgr.Ins.GetCardInfoById(cardUid),
            mgr = TrainCardDrugMgr.Ins;
        if (!card || s_card.Ins.isMerEmpty(card)) return undefined;
        const kind = canTrainCardTake(card.mainType, 2) ? 2 : 3;
        // Both calls take the same kind, so that the count and the item belong together.
        const info = mgr.getTrainCardInfoEx(kind, cardUid),
            item = info && this.query(mgr.getCostItemType(kind, cardUid));
        return item ? { item, times: info.curNum } : undefined;
    }
}
