import { CARD_ATTR, D_CARD_SKILL_SKILL_MAX, s_skill, VQCardInfoMgr } from '#game';

/** One skill in a card's list of skills. */
export class SkillInfo {
    /** @param cardAttr the card attribute that holds it @param idCard the card's uid; in a list of a type's talents, that type */
    constructor(
        public skillId = 0,
        public cardAttr = 0,
        public idCard = 0,
    ) {}

    get qua(): number {
        return s_skill.Ins.getQua(this.skillId);
    }

    /** The place of the skill after the main one. */
    get index(): number {
        return this.cardAttr - CARD_ATTR.mainSkill;
    }

    get is_skill_talent(): boolean {
        return this.index > 0 && this.index <= D_CARD_SKILL_SKILL_MAX;
    }

    get show_skill_talent(): boolean {
        return this.idCard !== 0 && this.is_skill_talent;
    }

    get cardType(): number {
        return VQCardInfoMgr.Ins.GetCardTypeIdByUId(this.idCard);
    }

    get is_ani(): boolean {
        return s_skill.Ins.isAni(this.skillId);
    }

    get ani_res(): string {
        return s_skill.Ins.getAniRes(this.skillId);
    }

    IsEffect(): boolean {
        return s_skill.Ins.IsEffectSkill(this.skillId);
    }
}
