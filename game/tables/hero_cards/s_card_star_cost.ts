import { Ins } from '#core';
import { RowOf, TableOf, type Dic, type Row } from '#game';

export class s_card_star_cost_item extends RowOf({
    id: 0,
    mainType: 0,
    cardType: 0,
    starLev: 0,
    /** The price of the next star. */
    costItem: 0,
    costNum: 0,
    attrType1: 0,
    attrVal1: 0,
    attrType2: 0,
    attrVal2: 0,
    attrType3: 0,
    attrVal3: 0,
    skill1: 0,
    skill2: 0,
    skill3: 0,
    skill4: 0,
    skill5: 0,
    extSkill: 0,
}) {}

/** Stars of each card: their attributes and skills, and the price of the next one. */
export class s_card_star_cost extends TableOf(s_card_star_cost_item) {
    static get Ins(): s_card_star_cost {
        return Ins(s_card_star_cost);
    }

    private readonly cards = this.rowBy('cardType', 'starLev');

    /** A card's rows by star. */
    Query(cardTypeId: number): Dic<Row> | undefined {
        return this.cards[cardTypeId];
    }

    QueryByStar(cardTypeId: number, star: number): s_card_star_cost_item | undefined {
        return this.fresh(this.cards[cardTypeId]?.[star]);
    }

    isMaxLev(cardTypeId: number, star: number): boolean {
        return !this.cards[cardTypeId]?.[star + 1];
    }
}
