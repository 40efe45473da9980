import {
    ATTR,
    CARD_ATTR,
    CARD_KIND,
    D_CARD_SKILL_SKILL_MAX,
    EXT_SKILL_NUM_MAX,
    GOD_MER_AMULET_NUM_MAX,
    GodMerMgr,
    isCommonPetEle,
    ITEM,
    MAX_RACE_TALENT_NUM,
    ownAttr,
    POS_GOD_EQUIP,
    s_card,
    s_card_score,
    s_sj_artifact_amend,
    s_skill,
    TALENT_SKILL_NUM_MAX,
    USER_DATA,
    VQCardInfoMgr,
    ui,
} from '#game';
import { TEXT } from '#texts';

/** What a card scores by: the types of `s_card_score` and of a score's detail. */
export const CARD_SCORE = { skill: 1, quality: 2, level: 3, godStar: 4, equip: 5, amulet: 6, petStar: 7, boxes: 99999 } as const;

/** From this quality on a card's look changes as it grows. */
export const CHANGING_LOOK_QUALITY = 6;

const scoreOf = (type: number, value: number) => s_card_score.Ins.queryByType(type, value)?.score_point ?? 0;
/** What skills score in sum. */
export const skillScore = (skills: number[]): number => skills.reduce((sum, id) => sum + scoreOf(CARD_SCORE.skill, id), 0);
const isIn = (attr: number, first: number, count: number) => attr >= first && attr < first + count;

/** One card with its attributes (`CARD_ATTR`). Cards without a uid are templates of their type. */
export class CardInfo {
    private readonly attrs = new Map<number, unknown>();

    constructor(
        public ID = 0,
        public TypeID = 0,
        public mainType = 0,
    ) {}

    /** Mercenaries have levels of their own, other cards that of the player. */
    get Lev(): number {
        return this.mainType === CARD_KIND.mercenary ? this.GetAttr(CARD_ATTR.level) : ownAttr(ATTR.level);
    }

    get Exp(): number {
        return this.mainType === CARD_KIND.mercenary ? this.GetAttr(CARD_ATTR.exp) : ownAttr(ITEM.exp);
    }

    get Name(): string {
        return s_card.Ins.QueryName(this.TypeID);
    }

    get rank(): number {
        return this.GetAttr(CARD_ATTR.rank);
    }

    get soulLevel(): number {
        return this.GetAttr(CARD_ATTR.soulLevel);
    }

    GetAttr(id: number, none?: number): number;
    GetAttr<T>(id: number, none: T): T;
    GetAttr(id: number, none: unknown = 0): unknown {
        return this.attrs.get(id) ?? none;
    }

    SetAttr(id: number, value: unknown): void {
        this.attrs.set(id, value);
    }

    /** Sets a run of attributes. */
    setAttrs(first: number, values: readonly number[]): void {
        values.forEach((value, i) => this.SetAttr(first + i, value));
    }

    /** The skills in a run of slots, without the empty ones. */
    skillsIn(first: number, count: number): number[] {
        const skills: number[] = [];
        for (let attr = first; attr < first + count; attr++) if (this.GetAttr(attr)) skills.push(this.GetAttr(attr));
        return skills;
    }

    /** @param kind from 1 @param index from 0 */
    setExtSkillAttr(kind: number, index: number, skillId: number): void {
        this.SetAttr(CARD_ATTR.firstExtSkill + (kind - 1) * EXT_SKILL_NUM_MAX + index, skillId);
    }

    GetGodSkill(): number {
        return this.GetAttr(CARD_ATTR.godSkill);
    }

    // Score

    GetDftSkillPoint(): number {
        return skillScore(this.skillsIn(CARD_ATTR.mainSkill, 1));
    }

    GetGodSkillPoint(): number {
        return skillScore(this.skillsIn(CARD_ATTR.godSkill, 1));
    }

    GetSkillTalentPoint(): number {
        return (
            skillScore(this.skillsIn(CARD_ATTR.firstSkill, D_CARD_SKILL_SKILL_MAX)) +
            skillScore(this.talents()) +
            this.GetAmuletPoint() +
            scoreOf(CARD_SCORE.boxes, this.GetAttr(CARD_ATTR.talentSlots))
        );
    }

    GetAmuletPoint(): number {
        return skillScore(this.amuletSkills());
    }

    GetRaceTalentPoint(): number {
        const talents = this.skillsIn(CARD_ATTR.firstTalent, MAX_RACE_TALENT_NUM);
        const boxes =
            this.mainType === CARD_KIND.mercenary
                ? talents.filter(id => s_skill.Ins.IsEffectSkill(id)).length
                : GodMerMgr.Ins.GetEmptyBox(this.TypeID);
        return skillScore(talents) + scoreOf(CARD_SCORE.boxes, boxes);
    }

    /** The server's score; cards without one are scored here. */
    GetTotalPoint(): number {
        const score = this.GetAttr(CARD_ATTR.score);
        return score > 0 ? score : this.GetDftSkillPoint() + this.GetSkillTalentPoint() + this.GetSoulEquipPoint();
    }

    /** An artifact scores only for the card that it is fated to. */
    GetSoulEquipPoint(): number {
        const worn = GodMerMgr.Ins.GetPosInfo(this.ID, POS_GOD_EQUIP),
            isFated = worn && s_sj_artifact_amend.Ins.IsFateCard(worn.TypeID, this.TypeID);
        const level = this.GetAttr(CARD_ATTR.soulEquipLevel) || (isFated ? GodMerMgr.Ins.GetSoulLev(worn.ID) : 0);
        return s_card_score.Ins.QueryGmItem(CARD_SCORE.equip, level)?.score_point ?? 0;
    }

    // Looks

    /** Look of a mercenary that was changed. */
    GetShow(): number {
        return this.mainType === CARD_KIND.mercenary ? this.GetAttr(CARD_ATTR.variantLook) : 0;
    }

    /** Look that its rank gives. */
    GetShowBySoulLev(): number {
        return this.mainType === CARD_KIND.mercenary || this.hasChangingLook() ? this.rank : 0;
    }

    /** Look that its main skill gives; -1 without such a skill. */
    GetShowBySkillId(): number {
        if (!this.hasChangingLook()) return 0;
        const skill = this.GetAttr(CARD_ATTR.mainSkill);
        return s_skill.Ins.Query(skill) ? s_skill.Ins.GetSkillLev(skill) - 1 : -1;
    }

    // Stars

    CanUpStar(): boolean {
        if (this.mainType === CARD_KIND.mercenary) return !isCommonPetEle(s_card.Ins.QueryEleType(this.TypeID));
        return this.mainType === CARD_KIND.godMercenary;
    }

    /** Key in the player's saved data of the mark that leads to this card's star-up. */
    GetStarUpDIY(): number {
        if (this.mainType === CARD_KIND.godMercenary) return USER_DATA.godStars + (this.TypeID % 1000000);
        return this.mainType === CARD_KIND.mercenary ? this.TypeID : 0;
    }

    // Skills

    /** The n-th talent, from 1. */
    GetGmSkillAti(n: number): number {
        return this.talents()[n - 1] ?? 0;
    }

    /** Slot of a skill from 1; 0 for none. */
    GetSkillPos(skillId: number): number {
        for (let i = 0; i < D_CARD_SKILL_SKILL_MAX; i++) if (this.GetAttr(CARD_ATTR.firstSkill + i) === skillId) return i + 1;
        return 0;
    }

    IsAmuletSkill(skillId: number): boolean {
        return this.amuletSkills().includes(skillId);
    }

    GetEmptyBox(): number {
        return Math.max(0, this.GetAttr(CARD_ATTR.talentSlots) - VQCardInfoMgr.Ins.GetCardActTalentNum(this));
    }

    getAmuletSkillNum(): number {
        return this.amuletSkills().length;
    }

    getAmuletSkills(): number[] {
        return bestOfEachSkill(this.amuletSkills());
    }

    talents(): number[] {
        return this.skillsIn(CARD_ATTR.firstTalent, TALENT_SKILL_NUM_MAX);
    }

    amuletSkills(): number[] {
        return this.skillsIn(CARD_ATTR.firstAmuletSkill, GOD_MER_AMULET_NUM_MAX);
    }

    private hasChangingLook(): boolean {
        const isFighter = this.mainType === CARD_KIND.mercenary || this.mainType === CARD_KIND.godMercenary;
        return isFighter && s_card.Ins.QueryQua(this.TypeID) >= CHANGING_LOOK_QUALITY;
    }
}

/** The highest level of each skill among these, by ascending type. */
export function bestOfEachSkill(skills: readonly number[]): number[] {
    const sorted = [...skills].sort((a, b) => a - b);
    return sorted.filter((id, i) => Math.floor(id / 1000) !== Math.floor(sorted[i + 1] / 1000));
}

/** Only the skill slots of mercenaries have titles. */
export function IsShowSkillType(mainType: number, attr: number): boolean {
    return (
        mainType === CARD_KIND.mercenary &&
        (isIn(attr, CARD_ATTR.mainSkill, D_CARD_SKILL_SKILL_MAX + 1) ||
            isIn(attr, CARD_ATTR.firstTalent, TALENT_SKILL_NUM_MAX) ||
            isIn(attr, CARD_ATTR.firstAmuletSkill, GOD_MER_AMULET_NUM_MAX))
    );
}

/** Title of a skill slot. */
export function GetSkillTypeDesc(mainType: number, attr: number): string {
    if (mainType !== CARD_KIND.mercenary) return '';
    if (attr === CARD_ATTR.godSkill) return ui.text(TEXT.godSkill);
    if (isIn(attr, CARD_ATTR.firstTalent, MAX_RACE_TALENT_NUM)) return ui.text(TEXT.raceTalent);
    return ui.text(isIn(attr, CARD_ATTR.firstSkill, 10) ? TEXT.skill : TEXT.activeSkill);
}
