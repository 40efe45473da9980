import { Ins } from '#core';
import { attrColumns, attrPairs, KeyTable, RowOf, type AttrObj, type Row } from '#game';

/** What refining gives to a card kind at a level. */
export class s_wfhg_refine_item extends RowOf({ id: 0, card_type: 0, lev: 0, ...attrColumns(5) }) {
    get AttrObj(): AttrObj {
        return Object.fromEntries(attrPairs(this, 'attr_type1', 5));
    }
}

/** Found by row id and by card kind and level. */
export class s_wfhg_refine extends KeyTable(s_wfhg_refine_item) {
    static get Ins(): s_wfhg_refine {
        return Ins(s_wfhg_refine);
    }

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { card_type, lev } = this.look(row);
        this.dicData[this.getIndex(card_type, lev)] = row;
    }

    getIndex(cardType: number, lev: number): number {
        return 100 * cardType + lev;
    }

    QueryEx(cardType: number, lev: number): s_wfhg_refine_item | undefined {
        return this.Query(this.getIndex(cardType, lev));
    }

    GetAttrObj(cardType: number, lev: number): AttrObj {
        return this.QueryEx(cardType, lev)?.AttrObj ?? {};
    }
}
