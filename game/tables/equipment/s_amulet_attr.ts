import { Ins } from '#core';
import { KeyTable, RowOf, s_skill_item, valuesOf } from '#game';

export class s_amulet_attr_item extends RowOf({
    id: 0,
    /** Battle position of the god mercenaries that the skill suits. */
    type: 0,
    /** First level of the skill. */
    skill: 0,
    rate: 0,
}) {
    get gm_pos(): number {
        return this.type;
    }
}

/** Which skills of amulets suit which position. */
export class s_amulet_attr extends KeyTable(s_amulet_attr_item) {
    static get Ins(): s_amulet_attr {
        return Ins(s_amulet_attr);
    }

    private readonly skills = this.rowBy('skill');

    /** The row of a skill, whatever its level. */
    QueryBySkill(skillId: number): s_amulet_attr_item | undefined {
        return this.view(this.skills[s_skill_item.GetInitSkill(skillId)]);
    }

    /** The skills of a position by their id; of all positions for 0. */
    QueryBytype(type: number): s_amulet_attr_item[] {
        return valuesOf(this.skills)
            .filter(row => !type || this.look(row).type === type)
            .map(row => this.view(row)!);
    }
}
