import { Ins } from '#core';
import { RowOf, TableOf, type Row } from '#game';

/** The skills that a job gains with a quality. */
export class s_job_transfer_skill_item extends RowOf({
    id: 0,
    card_id: 0,
    quality: 0,
    unlock_skill1: 0,
    unlock_skill2: 0,
    unlock_skill3: 0,
    unlock_skill4: 0,
}) {}

export class s_job_transfer_skill extends TableOf(s_job_transfer_skill_item) {
    static get Ins(): s_job_transfer_skill {
        return Ins(s_job_transfer_skill);
    }

    private readonly obj = this.rowBy('card_id', 'quality');
    private readonly dicArr = this.allRows();

    Query(cardId: number, quality: number): Row | undefined {
        return this.obj[cardId]?.[quality];
    }

    /** The first row that unlocks a skill. */
    GetTransferSkill(skillId: number): s_job_transfer_skill_item | undefined {
        return this.view(this.dicArr.find(row => row.indexOf(skillId, 3) > 0));
    }
}
