import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_rank_break_cost_item extends RowOf({ id: 0, card_id: 0, rank: 0, itemType: 0, itemNum: 0 }) {}

/** What a card pays to leave a rank that is full. */
export class s_rank_break_cost extends TableOf(s_rank_break_cost_item) {
    static get Ins(): s_rank_break_cost {
        return Ins(s_rank_break_cost);
    }

    private readonly cards = this.rowBy('card_id', 'rank');

    Query(cardId: number, rank: number): s_rank_break_cost_item | undefined {
        return this.view(this.cards[cardId]?.[rank]);
    }
}
