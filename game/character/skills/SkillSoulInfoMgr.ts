import { Ins, Observer } from '#core';
import { ATTR, EVT_RELOGIN, ownAttr, s_card, s_skill, s_skill_item, s_skill_soul_attr, SKILL_SOUL_POSITIONS, VQComAttrMgr } from '#game';

/** The stars of the skill positions, the default skill's first. */
export type SkillSoulInfo = readonly number[];

/** Soul levels of the hero's skills. */
export class SkillSoulInfoMgr {
    static get Ins(): SkillSoulInfoMgr {
        return Ins(SkillSoulInfoMgr);
    }

    private stars: number[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.SetSkillSoulInfo(), this);
    }

    SetSkillSoulInfo(...stars: number[]): void {
        this.stars = stars;
    }

    GetSkillSoulInfo(): SkillSoulInfo {
        return Array.from({ length: SKILL_SOUL_POSITIONS }, (_, i) => this.stars[i] ?? 0);
    }

    GetSkillSoulLev(skillId: number): number {
        return this.stars[s_card.Ins.GetRoleSkillPos(skillId) - 1] ?? 0;
    }

    /** What a skill's next star needs and what of it the player has; undefined at the top. Windows count a passive skill as level 1. */
    nextStar(skillId: number, skillLev = s_skill_item.GetShowPsvLev(skillId)) {
        const pos = s_card.Ins.GetRoleSkillPos(skillId),
            star = this.GetSkillSoulLev(skillId) + 1,
            row = s_skill_soul_attr.Ins.Query(pos, star);
        if (!row) return undefined;
        return {
            pos,
            star,
            row,
            rankOk: ownAttr(ATTR.heartRank) >= row.heart_rank_lev_req,
            levelOk: skillLev >= row.skill_lev_req,
            itemOk: VQComAttrMgr.Ins.QueryAmount(row.item_type_req) >= row.item_num_req,
        };
    }

    CanStarUp(skillId: number): boolean {
        const next = s_skill.Ins.IsEffectSkill(skillId) && this.nextStar(skillId, s_skill.getSkillLev(skillId));
        return !!next && next.rankOk && next.levelOk && next.itemOk;
    }
}
