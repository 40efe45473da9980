import { CARD_ATTR, s_card_skin_skill, SKILL_MAIN_TYPES, TRUP_TYPE2FORM_TYPES } from '#game';
import { cardAttr, cardOf } from './cards';
import { formationOf, troopOf } from './formations';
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

/** For each formation of a player's troop its place in the order of the fights, and whether it is hidden. Many simulated players hide one. */
export const troopOfPlayer = (player: Player, troop: number): { orders: number[]; hides: number[] } =>
    player.role
        ? troopOf(player.role, troop)
        : { orders: [1, 2, 3], hides: TRUP_TYPE2FORM_TYPES[troop]!.map((_, i) => +((player as Person).number % 4 === i)) };

/** The formations of a player's troop in the order in which they fight. */
export function formationsInOrder(player: Player, troop: number): number[] {
    const types = TRUP_TYPE2FORM_TYPES[troop]!,
        { orders } = troopOfPlayer(player, troop);
    return types.map((_, place) => types[orders.indexOf(place + 1)]);
}

const troopWith = (formType: number) => Object.keys(TRUP_TYPE2FORM_TYPES).find(it => TRUP_TYPE2FORM_TYPES[+it]!.includes(formType));

/** The formation that fights in place of one: a player may have changed the order of his troop. */
export function inPlaceOf(player: Player, formType: number): number {
    const troop = troopWith(formType);
    return troop ? formationsInOrder(player, +troop)[TRUP_TYPE2FORM_TYPES[+troop]!.indexOf(formType)] : formType;
}

/** Whether others may not see a formation; only those of troops can be hidden. */
export function isHidden(player: Player, formType: number): boolean {
    const troop = troopWith(formType);
    return !!troop && !!troopOfPlayer(player, +troop).hides[TRUP_TYPE2FORM_TYPES[+troop]!.indexOf(formType)];
}
