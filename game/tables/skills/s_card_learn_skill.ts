import { Ins } from '#core';
import { GodMerMgr, KeyTable, RowOf, s_skill, s_skill_item } from '#game';

export class s_card_learn_skill_item extends RowOf({
    skill_id: 0,
    /** Tab of the learning window, from 0. */
    learning_type: 0,
    /** Rank that the card needs. */
    rank_lev: 0,
    cost_item: 0,
    cost_num: 0,
}) {}

/** Skills that god mercenaries can learn. */
export class s_card_learn_skill extends KeyTable(s_card_learn_skill_item) {
    static get Ins(): s_card_learn_skill {
        return Ins(s_card_learn_skill);
    }

    private readonly ids = this.valuesIn('skill_id');
    private readonly costs = this.valuesIn('cost_item');

    GetAll(): number[] {
        return this.ids;
    }

    /** What a god mercenary has not learned yet. */
    GetAllEx(cardTypeId: number): number[] {
        return this.ids.filter(id => !GodMerMgr.Ins.HasLearnSkill(cardTypeId, id));
    }

    /** Every item that learning can cost. */
    GetCostArr(): number[] {
        return this.costs;
    }

    GetSkillByType(learningType: number): number[] {
        return this.ids.filter(id => this.dicData[id][1] === learningType);
    }

    /** Level 1 of a skill. */
    getInitSkillId(skillId: number): number {
        return s_skill_item.GetInitSkill(skillId);
    }

    GetLearnType(skillId: number): number {
        return this.Query(this.getInitSkillId(skillId))?.learning_type ?? -1;
    }

    IsBaseType(skillId: number, learningType: number): boolean {
        const type = s_skill.getSkillType(skillId);
        return this.ids.some(id => s_skill.getSkillType(id) === type && this.dicData[id][1] === learningType);
    }
}
