import { Ins } from '#core';
import { keyTable, RowOf, valuesOf } from '#game';

export class s_card_score_item extends RowOf({
    id: 0,
    /** What is scored: 1 a skill, 4 a card's star, 5 the level of soul equipment, 7 a mercenary's star, 99999 talent boxes. */
    sco_type: 0,
    val: 0,
    score_point: 0,
}) {}

/** Points that a card earns for its skills, stars and equipment. */
export class s_card_score extends keyTable(s_card_score_item) {
    static get Ins(): s_card_score {
        return Ins(s_card_score);
    }

    private readonly types = this.rowBy('sco_type', 'val');

    queryByType(scoType: number, val: number): s_card_score_item | undefined {
        return this.view(this.types[scoType]?.[val]);
    }

    rowsOf(scoType: number): s_card_score_item[] {
        return valuesOf(this.types[scoType]).map(row => this.fresh(row)!);
    }

    /** The lowest value that scores so many points. */
    QueryItem(scoType: number, scorePoint = 0): s_card_score_item | undefined {
        return this.view(valuesOf(this.types[scoType]).find(row => this.look(row).score_point === scorePoint));
    }

    /** The highest value that is not above the given one. */
    QueryGmItem(scoType: number, val: number): s_card_score_item | undefined {
        return this.view(valuesOf(this.types[scoType]).findLast(row => this.look(row).val <= val));
    }
}
