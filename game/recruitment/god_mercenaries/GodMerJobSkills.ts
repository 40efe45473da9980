import { Observer, type ObserverEvent } from '#core';
import {
    CARD_ATTR,
    D_CARD_SKILL_SKILL_MAX,
    EVT_CARD_ATTR,
    EVT_CARD_CHANGED,
    EVT_RELOGIN,
    EVT_ROLE_SKILL_UP,
    isBetween,
    s_skill,
    VQCardInfoMgr,
} from '#game';

/** The hero's job skills. */
export class GodMerJobSkills {
    private jobStage = 0;
    private jobSkills: number[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.setJobSkills(0, []), this);
        Observer.addEventListener(EVT_CARD_ATTR, this.onCardAttr, this);
    }

    /** A raised skill comes as a change of the hero's card. */
    private onCardAttr({ data: { cardId, attrType, newVal } }: ObserverEvent<typeof EVT_CARD_ATTR>): void {
        if (
            cardId !== VQCardInfoMgr.Ins.GetHeroInfo()?.ID ||
            !isBetween(attrType, CARD_ATTR.mainSkill, CARD_ATTR.mainSkill + D_CARD_SKILL_SKILL_MAX)
        )
            return;
        const pos = this.GetJobSkillPos(newVal);
        if (pos < 0) return;
        this.jobSkills[pos] = newVal;
        Observer.dispatchEvent(EVT_ROLE_SKILL_UP);
        Observer.dispatchEvent(EVT_CARD_CHANGED);
    }

    setJobSkills(stage: number, skills: number[]): void {
        this.jobStage = stage;
        this.jobSkills = skills;
    }

    /** The stage of the job transfer: see `JOB_STAGE`; 0 before the login. */
    GetJobSkillQua(): number {
        return this.jobStage;
    }

    /** By their position; those of later stages have level 0. */
    GetAllJobSkillId(): readonly number[] {
        return this.jobSkills;
    }

    /** From 0, whatever level the hero has it at; -1 for a skill of another job. */
    GetJobSkillPos(skillId: number): number {
        return this.jobSkills.findIndex(id => s_skill.getSkillType(id) === s_skill.getSkillType(skillId));
    }

    GetJobSkillId(pos: number): number {
        return this.jobSkills[pos] ?? 0;
    }
}
