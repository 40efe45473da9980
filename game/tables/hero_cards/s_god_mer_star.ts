import { Ins } from '#core';
import { _SD, attrLines, attrPairs, RowOf, showAttrs, TableOf, type AttrObj } from '#game';

const GROUP = 10;

/** A god star of a god mercenary: ten attributes, and its cost. */
export class s_god_mer_star_item extends RowOf({
    id: 0,
    card_id: 0,
    star_rank: 0,
    attr_type1: 0,
    attr_val1: 0,
    attr_type5: _SD(11),
    attr_val5: 0,
    attr_type10: _SD(21),
    attr_val10: 0,
    item_type: 0,
    item_num: 0,
    rank_lev: 0,
}) {
    /** The tenth attribute isn't shown. */
    get descObj(): AttrObj {
        return showAttrs(attrPairs(this, 'attr_type1', 9));
    }

    get desc(): string {
        return attrLines(this.descObj);
    }
}

export class s_god_mer_star extends TableOf(s_god_mer_star_item) {
    static get Ins(): s_god_mer_star {
        return Ins(s_god_mer_star);
    }

    /** Card, god star. */
    private readonly obj = this.rowBy('card_id', 'star_rank');
    private readonly costArr = this.valuesIn('item_type');

    Query(cardId: number, starRank: number): s_god_mer_star_item | undefined {
        return this.view(this.obj[cardId]?.[starRank]);
    }

    /** The stars from one on to the end of its group of ten. */
    QueryGodItemArr(cardId: number, starRank: number): s_god_mer_star_item[] | undefined {
        if (!this.Query(cardId, starRank)) return undefined;
        const end = GROUP * (Math.floor(starRank / GROUP) + 1);
        return Array.from({ length: end - starRank + 1 }, (_, i) => this.Query(cardId, starRank + i)).filter(it => it !== undefined);
    }

    GetCostArr(): number[] {
        return this.costArr;
    }
}
