import { JOB_STAGE, s_skill, SKILL_SOUL_POSITIONS, skillsOfStage } from '#game';
import { heroOf } from './cards';
import type { Connection } from './Connection';
import { roleState } from './state';

/** Skills are kept by their slot, so that they outlast a change of job. */
export const jobOf = roleState('job', () => ({
    stage: JOB_STAGE.first as number,
    /** Levels above the first, by slot from 1. */
    raised: {} as Record<number, number>,
    /** The slots of the skills that are cast, in their order. */
    order: [] as number[],
    souls: Array<number>(SKILL_SOUL_POSITIONS).fill(0),
}));

/** All skills of the role's job in the order of their slots; those of stages to come have level 0. */
export function jobSkills(c: Connection): number[] {
    const { stage, raised } = jobOf(c),
        skills: number[] = [];
    for (let at: number = JOB_STAGE.first; at <= JOB_STAGE.last; at++)
        for (const first of skillsOfStage(heroOf(c).TypeID, at))
            skills.push(at > stage ? first - 1 : first + (raised[skills.length + 1] ?? 0));
    return skills;
}

/** The slots of the learned skills that cost mana: in the player's order, new ones last. */
export function castSlots(c: Connection): number[] {
    const cast = jobSkills(c).flatMap((id, i) => (s_skill.Ins.Query(id)?.expend_MP ? i + 1 : []));
    return [...new Set([...jobOf(c).order, ...cast])];
}

export function skillsInOrder(c: Connection): number[] {
    const skills = jobSkills(c);
    return castSlots(c).map(slot => skills[slot - 1]);
}
