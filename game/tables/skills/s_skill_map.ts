import { Ins } from '#core';
import { CARD_ATTR, D_GM_SKILL_SKILL_MAX, KeyTable, RowOf, s_skill, VQCardInfoMgr, type Dic, type Row } from '#game';

/** Two skill types that stand for each other: a card has only one of them. */
export class s_skill_map_item extends RowOf({ skill1: 0, skill2: 0 }) {}

export class s_skill_map extends KeyTable(s_skill_map_item) {
    static get Ins(): s_skill_map {
        return Ins(s_skill_map);
    }

    private readonly dicArr1: Dic<number> = {};
    private readonly dicArr2: Dic<number> = {};

    override parseItem(row: Row): void {
        super.parseItem(row);
        const { skill1, skill2 } = this.look(row);
        this.dicArr1[skill1] = skill2;
        this.dicArr2[skill2] = skill1;
    }

    /** The type paired with a skill's type, or with asId the paired skill of the same level; 0 for none. */
    GetMapSkill(skillId: number, asId = false): number {
        return partner(this.dicArr1, skillId, asId);
    }

    GetMapSkill2(skillId: number, asId = false): number {
        return partner(this.dicArr2, skillId, asId);
    }

    GetMapSkillForTwo(skillId: number): number {
        return this.GetMapSkill(skillId, true) || this.GetMapSkill2(skillId, true);
    }

    /** The card's skill that is paired with this one, 0 for none; nothing when the card isn't owned. */
    hasSkillMap(cardTypeId: number, skillId: number): number | undefined {
        const card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(cardTypeId);
        if (!card) return undefined;
        const pairs = [this.GetMapSkill(skillId), this.GetMapSkill2(skillId)],
            skills = [...card.skillsIn(CARD_ATTR.firstSkill, D_GM_SKILL_SKILL_MAX), ...card.talents(), ...card.amuletSkills()];
        return skills.find(skill => skill % 10 && pairs.includes(s_skill.getSkillType(skill))) ?? 0;
    }
}

function partner(pairs: Dic<number>, skillId: number, asId: boolean): number {
    const type = pairs[s_skill.getSkillType(skillId)] ?? 0;
    return asId && type ? s_skill.getSkillByTypeLev(type, s_skill.getSkillLev(skillId)) : type;
}
