import { Ins } from '#core';
import { KeyTable, RowOf, type Row } from '#game';

/** What a totem card gains at a star, and what the next star takes. Rates are ten-thousandths. */
export class s_sj_totem_soul_item extends RowOf({
    id: 0,
    card_id: 0,
    name: '',
    soul_lev: 0,
    need_lev: 0,
    cost_item1: 0,
    cost_num1: 0,
    cost_item2: 0,
    cost_num2: 0,
    add_attr1_rate: 0,
    add_attr2_rate: 0,
    add_attr3_rate: 0,
    add_attr4_rate: 0,
    add_attr5_rate: 0,
    add_attr6_rate: 0,
    add_attr7_rate: 0,
    ext_attr_type: 0,
    ext_attr_val: 0,
}) {}

export class s_sj_totem_soul extends KeyTable(s_sj_totem_soul_item) {
    static get Ins(): s_sj_totem_soul {
        return Ins(s_sj_totem_soul);
    }

    /** A card's rows, from star 0 up. */
    private readonly obj = this.rowsBy('card_id');

    QueryEx(cardType: number, star: number): s_sj_totem_soul_item | undefined {
        return this.fresh(this.obj[cardType]?.[star]);
    }

    QueryByCardId(cardType: number): Row[] | undefined {
        return this.obj[cardType];
    }
}
