// What the rules of the pets share.
import { CARD_ATTR, CARD_KIND, D_CARD_SKILL_SKILL_MAX } from '#game';
import { grow } from './cardRules';
import { cardAttr, type Card } from './cards';
import type { Connection } from './Connection';

/** As `grow`, for a card that must be a pet. */
export function growPet(c: Connection, uid: number, rule: (pet: Card) => boolean): boolean {
    return grow(c, uid, card => card.mainType === CARD_KIND.mercenary && rule(card));
}

/** What is in each of a pet's skill slots; 0 in the empty ones. */
export function skillsOf(pet: Card): number[] {
    return Array.from({ length: D_CARD_SKILL_SKILL_MAX }, (_, slot) => cardAttr(pet, CARD_ATTR.firstSkill + slot));
}
