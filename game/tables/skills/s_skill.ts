import { Ins } from '#core';
import {
    CARD_ATTR,
    KeyTable,
    MAX_SKILL_TALENT_LEV,
    RowOf,
    s_card,
    s_item_ext_item,
    s_skill_soul_attr,
    SkillSoulInfoMgr,
    ui,
    VQComStr,
    type CardInfo,
} from '#game';
import { TEXT } from '#texts';

const SOUL_LEV_MAX = 7;
const FRAMES = ['', '', 'kuang_4', 'kuang_5', 'kuang_1', 'kuang_2', 'kuang_3', 'ui_zskuang', '', ''];

/** One level of a skill. Its id is 1000 × skill type + level; level 0 is a skill that isn't learned yet. */
export class s_skill_item extends RowOf({
    id: 0,
    name: '',
    expend_MP: 0,
    battle_power: 0,
    /** Takes the bonuses of the skill's soul as {0} and {1}. */
    source_desc: '',
    res: '',
    attr_power: 0,
    quality: 0,
}) {
    get lev(): number {
        return s_skill_item.GetLevS(this.id);
    }

    /** The level of an id of the same skill, 0 for another skill. */
    GetLev(id: number): number {
        return s_skill.getSkillType(id) === s_skill.getSkillType(this.id) ? s_skill_item.GetLevS(id) : 0;
    }

    get desc(): string {
        return s_skill.Ins.GetSkillDesc(this.id, SkillSoulInfoMgr.Ins.GetSkillSoulLev(this.id));
    }

    get rawDesc(): string {
        return s_skill.Ins.GetSkillDesc(this.id, SkillSoulInfoMgr.Ins.GetSkillSoulLev(this.id), true);
    }

    /** @param fromPlus only what stands from the first "+" on */
    getDesc(plain = false, fromPlus = false): string {
        const text = plain ? ui.getPlainText(this.desc) : this.desc;
        return fromPlus ? text.slice(Math.max(0, text.indexOf('+'))) : text;
    }

    static GetLevS(id: number): number {
        return id % 1000;
    }

    static GetInitSkill(id: number): number {
        return 1000 * Math.floor(id / 1000) + 1;
    }

    static isLockSkill(id: number): boolean {
        return id % 1000 === 0;
    }

    /** The hero's passive skills. */
    static IsPsv(id: number): boolean {
        return [1005001, 1105001, 1205001].some(first => id >= first && id < first + 2999);
    }

    /** Passive skills show no level above 1. */
    static GetShowPsvLev(id: number): number {
        return s_skill_item.IsPsv(id) ? Math.min(id % 1000, 1) : id % 1000;
    }
}

export class s_skill extends KeyTable(s_skill_item) {
    static get Ins(): s_skill {
        return Ins(s_skill);
    }

    readonly skillBookPrefix = 60000000;

    static getSkillType(id: number): number {
        return Math.floor(id / 1000);
    }

    static getSkillLev(id: number): number {
        return id % 1000;
    }

    static getSkillByTypeLev(type: number, lev: number): number {
        return 1000 * type + lev;
    }

    QueryName(id: number): string {
        return this.Query(id)?.name ?? '';
    }

    /** A skill that isn't learned stands for its first level. */
    GetEffectSkillId(id: number): number {
        return id % 1000 ? id : id + 1;
    }

    IsEffectSkill(id: number, normalize = false): boolean {
        return !!id && !!this.Query(normalize ? this.GetEffectSkillId(id) : id);
    }

    GetSkillLev(id: number): number {
        return id % 1000;
    }

    GetSkillQua(id: number): number {
        return this.Query(id)?.quality ?? 1;
    }

    /** The level, as the number that chooses the icon's frame. */
    getQua(id: number): number {
        return this.Query(id) ? Math.min(9, Math.max(1, id % 1000)) : 1;
    }

    getAniRes(id: number): string {
        return FRAMES[this.getQua(id)];
    }

    isAni(id: number): boolean {
        return !!this.getAniRes(id);
    }

    /** The description with the bonuses of a soul level; raw leaves out the frame around it. */
    GetSkillDesc(id: number, soulLev: number, raw = false): string {
        const row = this.Query(id);
        if (!row) return '';
        const soul = s_skill_soul_attr.Ins.Query(s_card.Ins.GetRoleSkillPos(id), Math.min(soulLev, SOUL_LEV_MAX));
        const percent = soul?.GetPercent(s_item_ext_item.JOB_TYPE) ?? 0,
            value = soul?.GetVal(s_item_ext_item.JOB_TYPE) ?? 0;
        const bonuses = percent
            ? [VQComStr.Ins.Format(TEXT.skillBonusPercent, percent / 100), VQComStr.Ins.Format(TEXT.skillBonus, value)]
            : ['', ''];
        const text = VQComStr.Format(row.source_desc, ...bonuses);
        return raw ? text : VQComStr.Ins.Format(TEXT.skillEffectPlain, text);
    }

    /** The last level that follows without a gap; 0 for no skill. */
    GetSkillMaxLev(id: number): number {
        let last = this.GetEffectSkillId(id);
        if (!this.Query(last)) return 0;
        while (last % 1000 !== 999 && this.dicData[last + 1]) last++;
        return last % 1000;
    }

    GetSkillMaxLevId(id: number): number {
        return id - (id % 1000) + this.GetSkillMaxLev(id);
    }

    IsSkillMax(id: number): boolean {
        return this.GetSkillMaxLevId(id) <= id;
    }

    GetMaxSkillTalentId(id: number): number {
        return this.Query(id) ? id - (id % 1000) + MAX_SKILL_TALENT_LEV : 0;
    }

    GetSkillIdByBookId(itemType: number): number {
        return Math.max(0, itemType - this.skillBookPrefix);
    }

    /** Compares a skill with what a card has learned of its type: 1 less, 2 the same, 3 more, 4 nothing yet, 0 no matter. */
    GetPetSkillState(info: Pick<CardInfo, 'GetAttr'> | null | undefined, skillId: number): number {
        if (!info) return 0;
        const learned = info.GetAttr<Record<number, number> | null>(CARD_ATTR.skillMap, null);
        if (!learned) return 4;
        const same = Object.values(learned).find(id => s_skill.getSkillType(id) === s_skill.getSkillType(skillId));
        if (same) return 2 + Math.sign(same - skillId);
        return info.GetAttr(CARD_ATTR.skillSlotCount) === 1 && info.GetAttr(CARD_ATTR.talentLocks) ? 4 : 0;
    }
}
