/** Battle positions of a formation, and its pets: one fights, the others wait. */
export const MAX_BATTLE_POS = 10;
/** Positions of god mercenaries among them. */
export const MAX_GM_BATTLE_POS = 8;
/** From this quality on a god mercenary is a god king. */
export const GOD_KING_QUALITY = 8;
export const PET_POS_MAX_WAIT_NUM = 4;
export const PET_POS_MAX_NUM = PET_POS_MAX_WAIT_NUM + 1;
export const EXTRA_FORMATION_WAIT_CARD_NUM = PET_POS_MAX_WAIT_NUM; // not in use
/** The positions of the hero and of the pet that fights, and the pet's index in lists of a formation's cards. */
export const HERO_POS = 8;
export const PET_POS = 3;
export const PET_POS_INDEX = PET_POS - 1;
export const PET_LIGHT_ELE = 4;
export const PET_DARK_ELE = 5;
/** Added to a slot of the co-op team, takes the card off it. */
export const COOP_SLOT_OFF = 10;
/** The kinds of cards that a position is for. */
export const POS_KIND = { pet: 0, godMercenary: 1 } as const;
/** State of a battle position or a wait position. */
export const POS_STATE = { none: 0, empty: 1, locked: 2, taken: 3 } as const;
/** State of a card that stands on a battle position; 1 to 5 are the wait positions, 0 is at rest. */
export const CARD_IN_BATTLE = 6;

/** Places of lists for the states of a card: in battle, waiting on position 1 to 5, at rest. */
export function GetBattleStatePri(state: number): number {
    return state >= 1 && state <= 5 ? CARD_IN_BATTLE - state : state;
}
