import { Ins } from '#core';
import { RowOf, TableOf, type Row } from '#game';

export class s_card_rebirth_item extends RowOf({
    id: 0,
    type: 0,
    cardId: 0,
    costType: 0,
    costNum: 0,
    /** In hundredths of a percent. */
    rate: 0,
}) {}

/** Price of a card's rebirth. */
export class s_card_rebirth extends TableOf(s_card_rebirth_item) {
    static get Ins(): s_card_rebirth {
        return Ins(s_card_rebirth);
    }

    private readonly dicDataBrief = this.rowBy('cardId');

    QueryByType(cardTypeId: number): Row | undefined {
        return this.dicDataBrief[cardTypeId];
    }

    QueryBycardType(cardTypeId: number): s_card_rebirth_item | undefined {
        return this.view(this.dicDataBrief[cardTypeId]);
    }
}
