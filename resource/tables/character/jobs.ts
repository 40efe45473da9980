/** The hero's skills by their position from 1, the same in all job lines. Each stage of a job unlocks four. */
export const SKILLS_PER_STAGE = 4;

const LIFE = 1,
    ATTACK = 2,
    DEFENCE = 3,
    CRITICAL = 8,
    SPEED = 10;

export type Bonus = [attribute: number, perLevel: number];

const FIRST_PASSIVES: Record<number, Bonus> = { 5: [LIFE, 400], 6: [ATTACK, 40], 7: [SPEED, 4] };
/** From position 9 on all skills are passive, and grow with their stage. */
const LATER_PASSIVES: Bonus[] = [
    [LIFE, 300],
    [ATTACK, 30],
    [DEFENCE, 20],
    [CRITICAL, 10],
];

/** What a passive skill gives; nothing for one that is cast. */
export function passiveAt(position: number): Bonus | undefined {
    if (position <= 2 * SKILLS_PER_STAGE) return FIRST_PASSIVES[position];
    const [attribute, amount] = LATER_PASSIVES[(position - 1) % SKILLS_PER_STAGE];
    return [attribute, amount * Math.floor((position - 1) / SKILLS_PER_STAGE)];
}
