import { CARD_ATTR, s_card_skin_skill } from '#game';
import { cardAttr, cardOf } from './cards';
import type { Connection } from './Connection';
import { roleState } from './state';

/** Uids of the looks that give a formation its skills, by formation type and slot: a skill grows with its look. */
export const skinSkillCards = roleState('skinSkills', () => ({}) as Record<number, number[]>);

export function skinSkillOf(c: Connection, uid: number): number {
    const card = cardOf(c, uid);
    return card ? s_card_skin_skill.Ins.getSkill(card.TypeID, cardAttr(card, CARD_ATTR.rank)) : 0;
}
