/*
 * Finds an enhancement level by card kind, position, star and level, and tells whether the next
 * one can be paid for. Rows are grouped once by the first three keys, and the level is then
 * searched within its group. Each row also turns its two attribute pairs into a power or an
 * attribute object.
 */
import { Ins } from '#core';
import { attrPairs, attrsPower, KeyTable, MainCommon, RowOf, showAttrs, type AttrObj } from '#game';

/** One enhancement level of what cards wear. */
export class s_equip_enhance_new_item extends RowOf({
    id: 0,
    pos: 0,
    star_lev: 0,
    card_type: 0,
    user_lev: 0,
    enhance_lev: 0,
    cost_item: 0,
    cost_num: 0,
    attr_type1: 0,
    attr_val1: 0,
    attr_type2: 0,
    attr_val2: 0,
    rate: 0,
}) {
    get bp(): number {
        return attrsPower(attrPairs(this, 'attr_type1', 2));
    }

    get obj(): AttrObj {
        return showAttrs(attrPairs(this, 'attr_type1', 2));
    }
}

export class s_equip_enhance_new extends KeyTable(s_equip_enhance_new_item) {
    static get Ins(): s_equip_enhance_new {
        return Ins(s_equip_enhance_new);
    }

    /** Card kind, position, star. */
    private readonly obj = this.rowsBy('card_type', 'pos', 'star_lev');

    /**
     * A kind, position or star without rows ends in undefined, just like a level that isn't in the
     * group.
     */
    QueryByPSL(cardType: number, pos: number, star: number, enhanceLev: number): s_equip_enhance_new_item | undefined {
        return this.view(this.obj[cardType]?.[pos]?.[star]?.find(it => this.look(it).enhance_lev === enhanceLev));
    }

    /** True when there is a next level and its cost is held. */
    CanUp(cardType: number, pos: number, star: number, enhanceLev: number): boolean {
        // The cost stands in the row of the level to be reached: going from 4 to 5 reads row 5.
        const next = this.QueryByPSL(cardType, pos, star, enhanceLev + 1);
        return !!next && MainCommon.CheckItemNum(next.cost_item, next.cost_num);
    }
}
