import { CARD_ATTR, CARD_SKILL_EXT_TYPE, CardInfo, GodMerMgr, s_card_skill_ext, s_skill, s_skill_box_buy, talentBoxes } from '#game';

/** The first slot of each kind in a god mercenary's grid of skills, and their number. */
export const GOD_SKILL_SLOT = { main: 0, box: 4, amulet: 12, race: 22, count: 26 } as const;

export interface GodSkillSlot {
    /** 0 in an empty box. */
    skillId: number;
    cardAttr: number;
    isShown: boolean;
    isLocked: boolean;
    /** The rank at which a box opens; 0 for other slots. */
    openRank: number;
}

/** What a slot of the grid holds. The preview of a type shows its skills at their highest levels, and locks nothing. */
export function godSkillSlot(card: CardInfo, slot: number): GodSkillSlot {
    const { TypeID, mainType } = card,
        skills = s_skill.Ins,
        best = (id: number) => id && skills.GetSkillMaxLevId(id);
    const fixed = (id: number, cardAttr: number): GodSkillSlot => {
        const skillId = card.ID ? id : best(id);
        return { skillId, cardAttr, isShown: !!id, isLocked: !!skillId && skillId % 100 === 0, openRank: 0 };
    };
    const box = (cardAttr: number, preview: number, isShown: boolean): GodSkillSlot => {
        const openRank = s_skill_box_buy.Ins.getRankLevByAttrType(mainType, cardAttr) ?? 0,
            own = card.GetAttr(cardAttr);
        if (!card.ID) return { skillId: best(preview), cardAttr, isShown: isShown && !!preview, isLocked: false, openRank };
        return { skillId: own && skills.GetEffectSkillId(own), cardAttr, isShown, isLocked: card.rank < openRank, openRank };
    };
    if (slot < GOD_SKILL_SLOT.box) return fixed(card.GetAttr(CARD_ATTR.mainSkill + slot), CARD_ATTR.mainSkill + slot);
    if (slot < GOD_SKILL_SLOT.amulet) {
        const index = slot - GOD_SKILL_SLOT.box;
        return box(CARD_ATTR.firstTalent + index, GodMerMgr.Ins.GetSkillAt(TypeID, index + 1, true), index < talentBoxes(TypeID));
    }
    if (slot < GOD_SKILL_SLOT.race) {
        const index = slot - GOD_SKILL_SLOT.amulet;
        return fixed(card.getAmuletSkills()[index] ?? 0, CARD_ATTR.firstAmuletSkill + index);
    }
    const index = slot - GOD_SKILL_SLOT.race,
        ofType = s_card_skill_ext.Ins.getSkill(index, TypeID, CARD_SKILL_EXT_TYPE.CARD_SKILL_EXT_TYPE_GOD_KING_RACE);
    return box(CARD_ATTR.firstExtSkill + index, ofType, !!ofType);
}
