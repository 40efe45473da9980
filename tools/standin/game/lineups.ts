import { CARD_ATTR, s_card_skin_skill, SKILL_MAIN_TYPES } from '#game';
import { cardAttr, cardOf } from './cards';
import { formationOf } from './formations';
import { cardsOf, type Person } from './people';
import type { Player } from './players';
import { skinSkillCards, skinSkillOf } from './skinSkills';

/** Card types by position and skin skills of anybody's formation. */
export function lineup(player: Player, formType: number): { cards: number[]; skills: number[]; power: number } {
    const { role } = player;
    if (!role) {
        const skills = SKILL_MAIN_TYPES.map(kind => {
            const look = player.looks[kind];
            return look ? s_card_skin_skill.Ins.getSkill(look.card, look.rank) : 0;
        });
        return { cards: cardsOf(player as Person, formType), skills, power: Math.round(player.power / 3) };
    }
    const cards = formationOf(role, formType).cards.map(uid => cardOf(role, uid));
    return {
        cards: cards.map(card => card?.TypeID ?? 0),
        skills: SKILL_MAIN_TYPES.map((_, slot) => skinSkillOf(role, skinSkillCards(role)[formType]?.[slot] ?? 0)),
        power: cards.reduce((sum, card) => sum + (card ? cardAttr(card, CARD_ATTR.power) : 0), 0),
    };
}
