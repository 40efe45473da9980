import { Ins } from '#core';
import { KeyTable, RowOf, valuesOf } from '#game';

/** The skill that a side gains for a number of god mercenaries of one element. */
export class s_sj_element_skill_item extends RowOf({ id: 0, ele_type: 0, num: 0, skill_id: 0 }) {}

export class s_sj_element_skill extends KeyTable(s_sj_element_skill_item) {
    static get Ins(): s_sj_element_skill {
        return Ins(s_sj_element_skill);
    }

    private readonly skillObj = this.rowBy('skill_id');
    /** Element, number of cards. */
    private readonly eleObj = this.rowBy('ele_type', 'num');

    QueryBySkill(skillId: number): s_sj_element_skill_item | undefined {
        return this.view(this.skillObj[skillId]);
    }

    QueryByEle(eleType: number, num: number): s_sj_element_skill_item | undefined {
        return this.view(this.eleObj[eleType]?.[num]);
    }

    QueryMaxLev(eleType: number): number {
        return valuesOf(this.eleObj[eleType]).reduce((max, row) => Math.max(max, this.look(row).num), 1);
    }
}
