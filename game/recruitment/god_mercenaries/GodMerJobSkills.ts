import { GodMerAmulets } from '#game';

/**
 * The hero's job skills. A part of `GodMerMgr`.
 * @stub character
 */
export abstract class GodMerJobSkills extends GodMerAmulets {
    /** The stage of the job transfer, 0 to 10. */
    GetJobSkillQua(): number {
        return 0;
    }
    /** By their position. */
    GetAllJobSkillId(): number[] {
        return [];
    }
    /** From 0. */
    GetJobSkillPos(_skillId: number): number {
        return -1;
    }
    GetJobSkillId(_pos: number): number {
        return 0;
    }
}
