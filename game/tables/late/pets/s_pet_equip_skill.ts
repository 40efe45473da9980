/*
 * Links each equipment skill to its related skill and lists the skills of each position. Skills
 * are reduced to their first level both when stored and when queried, so any level of a skill
 * finds the same entry.
 */
import { Ins } from '#core';
import { RowOf, s_skill_item, TableOf, type Dic, type Row } from '#game';

/** A skill that pet equipment can carry. */
export class s_pet_equip_skill_item extends RowOf({ id: 0, skillQua: 0, pos: 0, skill: 0, rate: 0, relationSkill: 0 }) {}

/** All skills are compared at their first level. */
export class s_pet_equip_skill extends TableOf(s_pet_equip_skill_item) {
    static get Ins(): s_pet_equip_skill {
        return Ins(s_pet_equip_skill);
    }

    private readonly relationObj: Dic<number> = {};
    private readonly posObj: Dic<number[]> = {};

    override parseItem(row: Row): void {
        const { pos, skill, relationSkill } = this.look(row),
            first = s_skill_item.GetInitSkill(skill);
        // If two rows share a skill, the later relation replaces the earlier one, while the
        // position lists keep an entry for each row.
        this.relationObj[first] = s_skill_item.GetInitSkill(relationSkill);
        (this.posObj[pos] ??= []).push(first);
    }

    QueryRelationSkill(skill: number): number | undefined {
        return this.relationObj[s_skill_item.GetInitSkill(skill)];
    }

    /**
     * Searches the relation backwards by scanning all entries; several skills can share one
     * related skill. Object keys are strings, hence the conversion to numbers.
     */
    QuerySkillsByRelationSkill(skill: number): number[] {
        const first = s_skill_item.GetInitSkill(skill);
        return Object.keys(this.relationObj)
            .map(Number)
            .filter(id => this.relationObj[id] === first);
    }

    getSkillListByPos(pos: number): number[] | undefined {
        return this.posObj[pos];
    }
}
