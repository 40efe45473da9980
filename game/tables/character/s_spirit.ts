import { Ins } from '#core';
import { attrColumns, attrPairs, attrsPower, KeyTable, RowOf, type AttrObj, type Row } from '#game';

/** A spirit level. */
export class s_spirit_item extends RowOf({
    id: 0,
    lev: 0,
    /** The level's name. */
    desc: '',
    total_exp: 0,
    cost_item: 0,
    cost_num: 0,
    exp_per: 0,
    ...attrColumns(4),
    unit_num: 0,
    unit_val: 0,
}) {
    get bp(): number {
        return attrsPower(attrPairs(this, 'attr_type1', 4));
    }

    /** With an entry for every pair, empty ones too. */
    get bobj(): AttrObj {
        return {
            [this.attr_type1]: this.attr_val1,
            [this.attr_type2]: this.attr_val2,
            [this.attr_type3]: this.attr_val3,
            [this.attr_type4]: this.attr_val4,
        };
    }
}

export class s_spirit extends KeyTable(s_spirit_item) {
    static get Ins(): s_spirit {
        return Ins(s_spirit);
    }

    private readonly arr: number[] = [];

    override parseItem(row: Row): void {
        super.parseItem(row);
        this.arr.push(this.look(row).lev);
    }

    QueryName(lev: number): string {
        return this.Query(lev)?.desc ?? '';
    }

    QueryMaxExp(lev: number): number {
        return this.Query(lev)?.total_exp ?? 0;
    }

    GetStar(lev: number, per: number): number {
        return Math.floor(this.QueryMaxExp(lev) / per);
    }

    GetArr(): number[] {
        return this.arr;
    }

    /** The last level of the table. */
    get MaxLev(): number {
        return this.arr.at(-1) ?? 0;
    }
}
