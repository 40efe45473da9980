/*
 * Finds the skill that a look has at a rank, the next one to come, or the row behind a skill.
 * Parsing files the same raw row under its look and under its skill. Lookups read cells by
 * position: 1 is the look, 2 the rank, 3 the skill.
 */
import { Ins } from '#core';
import { RowOf, TableOf, type Dic, type Row } from '#game';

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
    static get Ins(): s_card_skin_skill { return Ins(s_card_skin_skill); }

    private readonly cards: Dic<Row[]> = {};
    private readonly skills: Dic<Row> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        (this.cards[row[1]] ??= []).push(row);
        this.skills[row[3]] = row;
    }

    getSkill(cardId: number, rank: number): number {
        // With rows at ranks 1, 5 and 10, rank 7 gives next = 2, so row 1 applies. Without a
        // higher rank the last row applies; below the first, index -1 finds nothing and the result
        // is 0.
        const rows = this.cards[cardId] ?? [], next = rows.findIndex(row => row[2] > rank);
        return rows[(next < 0 ? rows.length : next) - 1]?.[3] ?? 0;
    }

    getMaxSkill(cardId: number): number | undefined {
        return this.cards[cardId]?.at(-1)?.[3];
    }

    getBySkill(skillId: number): s_card_skin_skill_item | undefined {
        return this.view(this.skills[skillId]);
    }

    getNextSkill(cardId: number, rank: number): s_card_skin_skill_item | undefined {
        return this.look(this.cards[cardId]?.find(row => row[2] > rank));
    }
}
