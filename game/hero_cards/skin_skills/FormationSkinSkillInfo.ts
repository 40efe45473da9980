import { MsgRecord, row, u32, u8 } from '#core';
import { s_card_skin_skill, SKILL_MAIN_TYPES, SKIN_SKILL_CFG, SKIN_SKILL_NUM } from '#game';

/** The skin skills of one formation, in the order of `SKILL_MAIN_TYPES`; 0 is an empty slot. */
export class FormationSkinSkillInfo extends MsgRecord({ nType: u8, skills: row(SKIN_SKILL_NUM, u32) }) {
    getSkillByIdx(slot: number): number {
        return this.skills[slot] ?? 0;
    }

    getSkillByMainType(mainType: number): number {
        return this.getSkillByIdx(SKILL_MAIN_TYPES.indexOf(mainType));
    }

    /** @param control its place on the screen, from 0 */
    getSkillByCtrlIdx(control: number): number {
        return this.getSkillByMainType(SKIN_SKILL_CFG.main_types[control]);
    }

    getCardTypeByIdx(slot: number): number | undefined {
        return s_card_skin_skill.Ins.getBySkill(this.getSkillByIdx(slot))?.card_id;
    }

    isOccupied(skill: number): boolean {
        return !!s_card_skin_skill.Ins.getBySkill(skill) && this.skills.includes(skill);
    }

    getAllSkills(): readonly number[] {
        return this.skills;
    }
}
