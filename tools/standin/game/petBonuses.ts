import { growthAttrs, pointsOf, s_skill, type AttrObj } from '#game';
import { infoOf, type Card } from './cards';

/** The attribute that a skill of suits and alliances raises, by the skill's type. */
const RAISES: Record<number, number> = { 2201: 2, 2202: 3, 2203: 1, 2205: 7 };
const PERCENT_PER_LEVEL = 5;

/** What such skills add to a card's own attributes. */
export function skillBonuses(card: Card, skills: readonly number[]): AttrObj {
    const own = skills.length ? growthAttrs(infoOf(card)) : {},
        bonuses: Record<number, number> = {};
    for (const skill of skills) {
        const type = RAISES[s_skill.getSkillType(skill)];
        if (type)
            bonuses[type] = (bonuses[type] ?? 0) + Math.floor((pointsOf(own[type]) * PERCENT_PER_LEVEL * s_skill.getSkillLev(skill)) / 100);
    }
    return bonuses;
}
