import { Ins } from '#core';
import { cellsFrom, RowOf, TableOf, type Row } from '#game';

/** The skills that a job begins with: the default one, then 22 slots. */
export class s_job_skill_init_item extends RowOf({
    id: 0,
    card_id: 0,
    default_skill: 0,
    skill1: 0,
    skill2: 0,
    skill3: 0,
    skill4: 0,
    skill5: 0,
    skill6: 0,
    skill7: 0,
    skill8: 0,
    skill9: 0,
    skill10: 0,
    skill11: 0,
    skill12: 0,
    skill13: 0,
    skill14: 0,
    skill15: 0,
    skill16: 0,
    skill17: 0,
    skill18: 0,
    skill19: 0,
    skill20: 0,
    skill21: 0,
    skill22: 0,
}) {
    /** The first 19 slots. */
    get skillArr(): number[] {
        return cellsFrom(this, 'skill1', 19);
    }
}

export class s_job_skill_init extends TableOf(s_job_skill_init_item) {
    static get Ins(): s_job_skill_init {
        return Ins(s_job_skill_init);
    }

    private readonly obj = this.rowBy('card_id');

    Query(cardId: number): Row | undefined {
        return this.obj[cardId];
    }
}
