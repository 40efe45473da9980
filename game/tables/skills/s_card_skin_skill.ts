/*
 * Finds the skill that a look grants at a given rank, and leads back from a skill to the row that
 * grants it. The rank look-ups scan a look's rows in table order, so they only work while `lev`
 * rises from row to row.
 */
import { Ins } from '#core';
import { RowOf, TableOf } from '#game';

export class s_card_skin_skill_item extends RowOf({
    id: 0,
    /** The look. */
    card_id: 0,
    /** Rank from which the skill applies. */
    lev: 0,
    skill_id: 0,
}) {
    get mainType(): number {
        return Math.floor(this.card_id / 1000000);
    }
}

/** Skills that a look unlocks by rank; its rows rise by rank. */
export class s_card_skin_skill extends TableOf(s_card_skin_skill_item) {
    static get Ins(): s_card_skin_skill {
        return Ins(s_card_skin_skill);
    }

    private readonly cards = this.rowsBy('card_id');
    private readonly skills = this.rowBy('skill_id');

    /**
     * Takes the row just before the first one above the rank. With `lev` 3 and 6, rank 4 finds
     * index 1 and uses row 0; when nothing is above, the last row counts.
     */
    getSkill(cardId: number, rank: number): number {
        const rows = this.cards[cardId] ?? [],
            next = rows.findIndex(row => this.look(row).lev > rank);
        return this.look(rows[(next < 0 ? rows.length : next) - 1])?.skill_id ?? 0;
    }

    getMaxSkill(cardId: number): number | undefined {
        return this.look(this.cards[cardId]?.at(-1))?.skill_id;
    }

    getBySkill(skillId: number): s_card_skin_skill_item | undefined {
        return this.view(this.skills[skillId]);
    }

    getNextSkill(cardId: number, rank: number): s_card_skin_skill_item | undefined {
        return this.view(this.cards[cardId]?.find(row => this.look(row).lev > rank));
    }
}
