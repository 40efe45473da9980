import { Ins } from '#core';
import { KeyTable, RowOf, VQComAttrMgr, type Row } from '#game';

export const EXP_DRUG = 2;

/** A pill that lifts a card by a rank at once. */
export class s_rank_direct_item extends RowOf({
    id: 0,
    card_type: 0,
    item_id: 0,
    rank_lower_limit: 0,
    /** 1 to 3; 2 is an experience drug. */
    pill_type: 0,
    rank_upper_limit: 0,
    exp_times: 0,
}) {
    validForRank(rank: number): boolean {
        return this.rank_lower_limit <= rank && rank <= this.rank_upper_limit;
    }
}

/** By the pill's item type. */
export class s_rank_direct extends KeyTable(s_rank_direct_item) {
    static get Ins(): s_rank_direct {
        return Ins(s_rank_direct);
    }
    override keyIndex = s_rank_direct_item.prototype.places.item_id;

    /** Pill type, card kind. */
    private readonly rankDic = this.rowsBy('pill_type', 'card_type');
    private readonly costArr = this.valuesIn('item_id');

    QueryPillType(itemId: number): number {
        return this.Query(itemId)?.pill_type || 1;
    }

    QueryByCtype(mainType: number, pillType = 1): Row[] {
        return (this.rankDic[pillType]?.[mainType] ?? []).sort((a, b) => this.SortByLimit(a, b));
    }

    /** The held pill to use at a rank, the strongest kind first; 0 for none. @param isUsable leaves out others; without it expired ones count */
    QueryDirectItemNew(mainType: number, rank: number, isUsable = (_itemId: number) => true): number {
        for (const pillType of [3, 2, 1]) {
            for (const row of this.QueryByCtype(mainType, pillType)) {
                const pill = this.look(row);
                if (pill.validForRank(rank) && VQComAttrMgr.Ins.HasItem(pill.item_id) && isUsable(pill.item_id)) return pill.item_id;
            }
        }
        return 0;
    }

    QueryCostNew(mainType: number, rank: number): number {
        return this.QueryDirectItemNew(mainType, rank);
    }

    SortByLimit(rowA: Row | undefined, rowB: Row | undefined): number {
        if (!rowA || !rowB) return 0;
        const a = this.look(rowA),
            b = this.GetItem2(rowB);
        return a.rank_lower_limit - b.rank_lower_limit || a.id - b.id;
    }

    get CostArr(): number[] {
        return this.costArr;
    }

    IsExpDrug(itemId: number): boolean {
        return this.Query(itemId)?.pill_type === EXP_DRUG;
    }
}
