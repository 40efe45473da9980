import { Ins } from '#core';
import { keyTable, RowOf, valuesOf, type Dic, type Row } from '#game';

/** A tier of card training: which item it takes up to a number of uses. */
export class s_train_card_cost_item extends RowOf({ id: 0, card_type: 0, rank_lev: 0, max_count: 0, cost_type: 0, cost_num: 0 }) {}

export class s_train_card_cost extends keyTable(s_train_card_cost_item) {
    static get Ins(): s_train_card_cost {
        return Ins(s_train_card_cost);
    }

    /** Card kind, rank from which the tier is open. */
    private readonly cardRankDicInfo = this.rowBy('card_type', 'rank_lev');

    /** The highest tier that is open at a rank; the first row of all when none is. */
    queryByRank(mainType: number, rank: number): s_train_card_cost_item | undefined {
        const tiers = this.cardRankDicInfo[mainType];
        return tiers && this.query(valuesOf(tiers).findLast(row => this.look(row).rank_lev <= rank)?.[0] ?? 1);
    }

    /** The tier in which a card with that many uses stands. */
    queryByCount(mainType: number, count: number): s_train_card_cost_item | undefined {
        const tiers = valuesOf(this.cardRankDicInfo[mainType]);
        return this.view(tiers.find(it => this.look(it).max_count > count) ?? tiers.at(-1));
    }

    getDrugCostDicInfo(mainType: number): Dic<Row> | undefined {
        return this.cardRankDicInfo[mainType];
    }

    getDicInfo(): Dic<Row> {
        return this.dicData;
    }
}
