import { Ins } from '#core';
import { KeyTable, RowOf, s_skill_item, type Row } from '#game';

const SECOND_TAB = 4,
    GODKING_RACE = 5;

/** A skill that god mercenaries can learn, listed at its first level. */
export class s_skill_hb_item extends RowOf({ id: 0, skill_id: 0, learning_type: 0 }) {}

export class s_skill_hb extends KeyTable(s_skill_hb_item) {
    static get Ins(): s_skill_hb {
        return Ins(s_skill_hb);
    }

    private readonly skills = this.rowBy('skill_id');
    private readonly dicArr = this.allRows();

    getItemBySkill(skillId: number): s_skill_hb_item | undefined {
        return this.view(this.skills[s_skill_item.GetInitSkill(skillId)]);
    }

    GetAll(): Row[] {
        return this.dicArr;
    }

    GetSkillByType(learningType: number): number[] {
        return this.ofType(type => type === learningType);
    }

    /** The skills of the learning window's first or second tab. */
    GetSkills(second: boolean): number[] {
        return this.ofType(type => (second ? type === SECOND_TAB : type < SECOND_TAB));
    }

    GetGodKingRaceSkills(): number[] {
        return this.GetSkillByType(GODKING_RACE);
    }

    private ofType(fits: (learningType: number) => boolean): number[] {
        return this.dicArr.filter(row => fits(this.look(row).learning_type)).map(row => this.look(row).skill_id);
    }
}
