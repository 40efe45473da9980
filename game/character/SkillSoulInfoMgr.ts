import { Ins } from '#core';

/** Soul levels of the hero's skills. @stub character */
export class SkillSoulInfoMgr {
    static get Ins(): SkillSoulInfoMgr {
        return Ins(SkillSoulInfoMgr);
    }

    GetSkillSoulLev(_skillId: number): number {
        return 0;
    }
}
