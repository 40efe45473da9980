/*
 * Finds the row of a card at a level and reads from it the skills held now and those that replace
 * them. Current and next skills alternate in the row's columns, so both are read with a step of
 * two and share the same slot index.
 */
import { Ins } from '#core';
import { cellsFrom, RowOf, s_skill, TableOf } from '#game';

/** The skills of a card at a level, and what they become at the next. */
export class s_rt_levup_item extends RowOf({
    id: 0,
    card_typeid: 0,
    con_lev: 0,
    talent_lev_needed: 0,
    cost_type1: 0,
    cost_num1: 0,
    cost_type2: 0,
    cost_num2: 0,
    skill_id1: 0,
    levup_skill_id1: 0,
    skill_id2: 0,
    levup_skill_id2: 0,
    skill_id3: 0,
    levup_skill_id3: 0,
    skill_id4: 0,
    levup_skill_id4: 0,
}) {
    get cur_skills(): number[] {
        // Empty slots hold 0 and are dropped, so positions in this list need not match the slots.
        return cellsFrom(this, 'skill_id1', 4, 2).filter(Boolean);
    }

    get next_skills(): number[] {
        return cellsFrom(this, 'levup_skill_id1', 4, 2).filter(Boolean);
    }

    /**
     * Works on the unfiltered cells to keep the pairs aligned: a skill found in slot 3 gives the
     * third successor. Skill 0 is refused first, as it would match an empty slot; an unknown skill
     * gives 0.
     */
    GetNextSkill(skillId: number): number {
        const i = skillId ? cellsFrom(this, 'skill_id1', 4, 2).indexOf(skillId) : -1;
        return cellsFrom(this, 'levup_skill_id1', 4, 2)[i] ?? 0;
    }

    get cur_desc(): string {
        return describe(this.cur_skills);
    }

    get next_desc(): string {
        return describe(this.next_skills);
    }
}

function describe(skills: number[]): string {
    // A skill without a row adds no line, not even a blank one.
    return skills.flatMap(id => s_skill.Ins.Query(id)?.desc ?? []).join('\n');
}

export class s_rt_levup extends TableOf(s_rt_levup_item) {
    static get Ins(): s_rt_levup {
        return Ins(s_rt_levup);
    }

    /** Card, level. */
    private readonly rtDicInfo = this.rowBy('card_typeid', 'con_lev');

    Query(cardType: number, conLev: number): s_rt_levup_item | undefined {
        return this.view(this.rtDicInfo[cardType]?.[conLev]);
    }
}
