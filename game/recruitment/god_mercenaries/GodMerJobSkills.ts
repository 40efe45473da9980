import { Observer } from '#core';
import { EVT_RELOGIN } from '#game';

/** The hero's job skills. */
export class GodMerJobSkills {
    private jobStage = 0;
    private jobSkills: number[] = [];

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.setJobSkills(0, []), this);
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

    /** From 0; -1 unless the hero has the skill at just that level. */
    GetJobSkillPos(skillId: number): number {
        return this.jobSkills.indexOf(skillId);
    }

    GetJobSkillId(pos: number): number {
        return this.jobSkills[pos] ?? 0;
    }
}
