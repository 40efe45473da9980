/*
 * Groups the pool's rows by card_id, so a card's skills are found by key; a card without rows
 * yields an empty list.
 */
import { Ins } from '#core';
import { RowOf, TableOf, type Row } from '#game';

export class s_skill_weight_pool_item extends RowOf({ id: 0, card_id: 0, skill_id: 0 }) {}

/** The skills that washing can give a pet. */
export class s_skill_weight_pool extends TableOf(s_skill_weight_pool_item) {
    static get Ins(): s_skill_weight_pool {
        return Ins(s_skill_weight_pool);
    }

    private readonly cards = this.rowsBy('card_id');

    /**
     * Hands out the grouped array itself, so callers must not sort or edit it.
     */
    GetSkillItemArr(cardId: number): Row[] {
        return this.cards[cardId] ?? [];
    }

    skillsOf(cardId: number): number[] {
        return this.GetSkillItemArr(cardId).map(row => this.look(row).skill_id);
    }
}
