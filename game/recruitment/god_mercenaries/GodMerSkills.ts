import {
    AMULETSKILLNUM,
    CARD_ATTR,
    CARD_KIND,
    D_GM_SKILL_SKILL_MAX,
    EXT_SKILL_NUM_MAX,
    GM_SKILL_UP_LEV,
    s_card,
    s_skill,
    s_skill_box_buy,
    VQCardInfoMgr,
} from '#game';

const cardOf = (typeId: number) => VQCardInfoMgr.Ins.GetCardInfoByTypeId(typeId);

/** The skills of god mercenaries and the boxes that hold them. */
export class GodMerSkills {
    /** The card has that skill at some level. With an amulet slot, the amulet in that slot doesn't count. */
    HasLearnSkill(typeId: number, skillId: number, amuletSlot = 0): boolean {
        const card = cardOf(typeId);
        if (!card) return false;
        const otherAmulet = CARD_ATTR.firstAmuletSkill + (amuletSlot === 1 ? AMULETSKILLNUM : 0);
        return [
            ...card.talents(),
            ...card.skillsIn(CARD_ATTR.firstExtSkill, EXT_SKILL_NUM_MAX),
            ...(amuletSlot ? card.skillsIn(otherAmulet, AMULETSKILLNUM) : card.amuletSkills()),
        ].some(id => id % 10 !== 0 && Math.abs(id - skillId) <= GM_SKILL_UP_LEV);
    }

    /** The n-th of a card's talents and amulet skills, from 1. */
    GetSkillAt(typeId: number, n: number, fromTable = false): number {
        const card = cardOf(typeId);
        if (card) return [...card.talents(), ...card.amuletSkills()][n - 1] ?? 0;
        return fromTable ? (s_card.Ins.Query(typeId)?.getTalent(n) ?? 0) : 0;
    }

    /** The skills that a god mercenary is born with: its main skill and three more. */
    getSkillNum(_typeId?: number): number {
        return D_GM_SKILL_SKILL_MAX + 1;
    }

    /** Level 1 of the last skill that it is born with, which stands for a slot that isn't learned yet. */
    getSkill3(typeId: number): number {
        const skill = s_card.Ins.Query(typeId)?.GetSkill(D_GM_SKILL_SKILL_MAX);
        return skill ? s_skill.Ins.GetEffectSkillId(skill) : 0;
    }

    /** The card attribute that holds a skill; 0 when the card hasn't got it. */
    GetSkillAttr2(typeId: number, skillId: number): number {
        const card = cardOf(typeId);
        if (card && skillId)
            for (let attr: number = CARD_ATTR.mainSkill; attr < CARD_ATTR.firstAmuletMasterSkill; attr++)
                if (card.GetAttr(attr) === skillId) return attr;
        return 0;
    }

    GetEmptyBox(typeId: number): number {
        return cardOf(typeId)?.GetEmptyBox() ?? 0;
    }

    GetBoxUsedNum(typeId: number): number {
        const card = cardOf(typeId);
        return card ? VQCardInfoMgr.Ins.GetCardActTalentNum(card) : 0;
    }

    IsBoxMax(typeId: number): boolean {
        const open: number = cardOf(typeId)?.GetAttr(CARD_ATTR.talentSlots) ?? 0;
        return !s_skill_box_buy.Ins.QueryByCard(CARD_KIND.godMercenary, open + 1)?.[0];
    }
}
