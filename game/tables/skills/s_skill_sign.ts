import { Ins } from '#core';
import { RowOf, s_skill, TableOf } from '#game';

export class s_skill_sign_item extends RowOf({
    /** Skill id / 1000. */
    skill_type: 0,
    icon: '',
    desc: '',
    /** What stands there when an amulet gives the skill; empty: the same. */
    amulet_icon: '',
    amulet_desc: '',
}) {}

/** Corner marks and kinds of skills. */
export class s_skill_sign extends TableOf(s_skill_sign_item) {
    static get Ins(): s_skill_sign {
        return Ins(s_skill_sign);
    }

    GetIcon(skillId: number, ofAmulet = false): string {
        const row = this.sign(skillId);
        return (ofAmulet && row?.amulet_icon) || (row?.icon ?? '');
    }

    GetSkillType(skillId: number, ofAmulet = false): string {
        const row = this.sign(skillId);
        return (ofAmulet && row?.amulet_desc) || (row?.desc ?? '');
    }

    private sign(skillId: number): s_skill_sign_item | undefined {
        return this.at(s_skill.getSkillType(skillId));
    }
}
