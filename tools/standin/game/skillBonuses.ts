import { growthAttrs, pointsOf, s_skill, type AttrObj } from '#game';
import { infoOf, type Card } from './cards';

const [LIFE, ATTACK, DEFENCE, DODGE, CRIT, CRIT_GUARD, SPEED, DAMAGE, GUARD] = [1, 2, 3, 7, 8, 9, 10, 11, 12];
/** These count in hundredths of a percent. */
const RATES = [DAMAGE, GUARD];

/** By a skill's type, the percent that each of its levels gives, and to which attributes. */
// prettier-ignore
const RAISES: Record<number, [percent: number, ...attrs: number[]]> = {
    // Suits and alliances of pets, masters of amulets
    2201: [5, ATTACK], 2202: [5, DEFENCE], 2203: [5, LIFE], 2204: [5, CRIT], 2205: [5, DODGE], 2206: [5, LIFE, ATTACK, DEFENCE],
    // Suits of god mercenaries
    2211: [5, ATTACK], 2212: [5, DEFENCE],
    // Position buffs of god mercenaries
    2213: [5, ATTACK], 2214: [5, DEFENCE], 2215: [5, LIFE], 2216: [5, LIFE, ATTACK, DEFENCE],
    // Attribute skills of amulets
    14002: [2, DAMAGE], 14004: [2, GUARD], 14006: [3, CRIT], 14007: [3, CRIT_GUARD], 14008: [2, SPEED],
    14009: [3, ATTACK], 14010: [3, DEFENCE], 14011: [3, LIFE],
    // Skin skills
    2221: [2, SPEED], 2222: [3, GUARD], 2223: [2, LIFE], 2224: [3, DAMAGE], 2225: [2, ATTACK], 2226: [3, ATTACK],
    2227: [2, DEFENCE], 2228: [3, LIFE], 2229: [3, ATTACK], 2230: [3, SPEED], 2231: [3, DAMAGE], 2232: [3, GUARD],
};

/** What such skills add to a card's own attributes. */
export function skillBonuses(card: Card, skills: readonly number[], own = skills.length ? growthAttrs(infoOf(card)) : {}): AttrObj {
    const bonuses: Record<number, number> = {};
    for (const skill of skills) {
        const [perLevel, ...types] = RAISES[s_skill.getSkillType(skill)] ?? [0],
            percent = perLevel * s_skill.getSkillLev(skill);
        for (const type of types)
            bonuses[type] =
                (bonuses[type] ?? 0) + (RATES.includes(type) ? 100 * percent : Math.floor((pointsOf(own[type]) * percent) / 100));
    }
    return bonuses;
}
